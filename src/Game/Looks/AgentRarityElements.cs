/*
 * Hands out templates for the effects around an agent: a rising glow while idle, and bursts for
 * upgrades, new ranks and learnt abilities. The public methods choose a name, a colour and a
 * builder, and Get looks up that name and colour in one shared cache. A template that isn't cached
 * yet is created there, with a function that runs the builder. BuildGlow makes the idle effect and
 * BuildBurst makes the others, scaled by its reach.
 */
using System.Collections.Concurrent;

namespace Game;

/// <summary>Effects around an agent. As the agent's level rises, they get the colours of higher rarities.</summary>
public static class AgentRarityElements
{
    /// <summary>The opacity of the flashes and sparks.</summary>
    const float Cover = 0.85f;

    /// <summary>
    /// The key holds the colour, not the rarity, so rarities with equal colours share a template.
    /// </summary>
    static readonly ConcurrentDictionary<(string, Color), Template> effects = new();

    /// <summary>
    /// Returns null for common agents, so callers must be ready for no effect at all.
    /// </summary>
    public static Template? GetIdleParticlesForRarity(Rarity rarity) =>
        rarity <= Rarity.COMMON ? null : Get("Agent glow", ColorOf(rarity), BuildGlow);

    public static Template GetUpgradeParticlesForRarity(Rarity rarity) =>
        Get("Agent upgrade", ColorOf(rarity), static color => BuildBurst(color, reach: 1));

    /// <summary>Returns the effect that celebrates a new agent. It also plays when an agent reaches a level with a new colour.</summary>
    public static Template GetRankUpEffectForRarity(Rarity rarity) =>
        Get("Agent rank up", ColorOf(rarity), static color => BuildBurst(color, reach: 2));

    public static Template GetLearntEffect(bool isUltimate) => isUltimate
        ? Get("Ultimate learnt", SignalColors.Agency, static color => BuildBurst(color, reach: 2))
        : Get("Enhancement learnt", SignalColors.Agency, static color => BuildBurst(color, reach: 1));

    static Color ColorOf(Rarity rarity) => Database.GetRarityReference().GetColor(rarity);

    /// <summary>
    /// The builder isn't part of the key: the first one used with a name and colour stays. An
    /// effect with another builder or reach therefore needs its own name.
    /// </summary>
    static Template Get(string name, Color color, Func<Color, SceneObject> build) =>
        effects.GetOrAdd((name, color), static (key, build) => new(key.Item1, () => build(key.Item2)), build);

    static SceneObject BuildGlow(Color color)
    {
        var root = new SceneObject();
        var rising = root.Add<Particles>();
        rising.IsLocal = true;
        rising.Style = new()
        {
            Kind = EffectKind.Glow, FromRing = true, Radius = 0.5f, Burst = 8, Rate = 14, Life = new(1.8f, 3), Speed = new(0.02f, 0.08f),
            Size = new(0.05f, 0.09f), Grows = 0.5f, Gravity = -0.4f, Color = color * 1.4f, OrColor = Color.Lerp(color, Color.White, 0.5f),
        };
        return root;
    }

    /// <param name="reach">a factor for the size and the duration</param>
    static SceneObject BuildBurst(Color color, float reach)
    {
        var root = new SceneObject();
        // The reach changes the final sizes and the times, but not the starting sizes. The wave
        // grows from 0.5 to 1.8 in 0.4 seconds at reach 1, and to 3.6 in 0.8 seconds at reach 2.
        Add(EffectKind.GroundLight, from: 0.8f, to: 1.6f * reach, seconds: 0.45f * reach);
        Add(EffectKind.Wave, from: 0.5f, to: 1.8f * reach, seconds: 0.4f * reach);
        Add(EffectKind.Glow, from: 0.5f, to: 1.1f * reach, seconds: 0.3f * reach).lightReach = 2 * reach;
        var sparks = root.Add<Particles>();
        (sparks.IsLocal, sparks.WhenEnded) = (true, WhenParticlesEnd.Destroy);
        // The reach also raises the number of sparks: a burst of 26 becomes 52 at reach 2, and the
        // rate rises from 40 to 80.
        sparks.Style = new()
        {
            Kind = EffectKind.Shot, FromRing = true, Radius = 0.62f, Burst = (int)(26 * reach), Rate = 40 * reach, Seconds = 0.35f * reach,
            Life = new(0.45f, 0.9f), Speed = new(0.1f, 0.4f), Size = new(0.02f, 0.045f), Gravity = -7, Stretch = 0.07f, Cover = Cover,
            Color = color * 1.5f, OrColor = Color.Lerp(color, Color.White, 0.6f),
        };
        return root;

        Flash Add(EffectKind kind, float from, float to, float seconds)
        {
            var flash = root.Add<Flash>();
            flash.kind = kind;
            flash.color = color;
            flash.from = from;
            flash.to = to;
            flash.seconds = seconds;
            flash.cover = Cover;
            return flash;
        }
    }
}
