using System.Collections.Concurrent;

namespace Game;

/// <summary>How far an agent is trained is told in the colours of rarity: each bracket of levels has that of its number.</summary>
public static class AgentRarityElements
{
    static readonly ConcurrentDictionary<Rarity, Template> idleParticles = new();

    /// <summary>Lights that rise around who stands there; none for beginners.</summary>
    public static Template? GetIdleParticlesForRarity(Rarity rarity) => rarity <= Rarity.COMMON ? null
        : idleParticles.GetOrAdd(rarity, static rarity => new($"Agent glow {rarity}", () => BuildGlow(Database.GetRarityReference().GetColor(rarity))));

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
}
