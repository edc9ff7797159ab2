using System.Numerics;

namespace Game;

/// <summary>Three arrows on the ground in front of the open gate. If the player must walk around something, more arrows show the way.</summary>
public sealed class ExitArrows : Component
{
    const int Count = 3, Most = 18, StepsPerWay = 4;

    const float Detour = 1.25f;

    const float Height = 0.12f, FromGate = 1.8f, Apart = 0.9f, MoreApart = 2.5f, FromAgent = 1.5f;
    const float ComesIn = 0.15f, Step = 0.2f, Pop = 1.15f;
    const float LitGlow = 0.9f, DimGlow = 0.15f;

    /// <summary>The first arrow in this list is the nearest to the gate.</summary>
    readonly List<Drawable> arrows = [];
    Func<WalkPath> findWay = null!;
    Tween lights;
    int shown = Count, lit;
    bool isDetour;

    /// <summary>Builds the arrows, which stay hidden until <see cref="Open"/>. The caller must make them children of the stage's exit.</summary>
    public static ExitArrows Build(Color signal)
    {
        var arrows = new SceneObject("Arrows").Add<ExitArrows>();
        for (var i = 0; i < Most; i++)
        {
            var arrow = GameModels.Build("ExitArrow");
            (arrow.Parent, arrow.LocalPosition, arrow.LocalScale) = (arrows.Object, new(0, Height, -GetDistance(i)), default);
            arrow.Active = i < Count;
            arrows.arrows.Add(arrow.Get<Drawable>()!);
            arrows.arrows[i].Look.Tint = signal;
        }
        return arrows;
    }

    /// <param name="findWay">finds the way from the agent to the gate</param>
    public void Open(Func<WalkPath> findWay)
    {
        this.findWay = findWay;
        Follow(findWay());
        for (var i = 0; i < Most; i++) arrows[i].Object.ScaleTo(1, ComesIn).After(0.05f * i);
        lights = Tween.Sequence(this).Call(LightUpNext).Wait(Step).Repeat().After(0.25f).PlayTime();
    }

    public void Close()
    {
        lights.Kill();
        for (var i = 0; i < shown; i++)
        {
            Tween.Kill(arrows[i].Object);
            arrows[i].Object.ScaleTo(0, ComesIn).After(0.05f * i);
        }
    }

    static float GetDistance(int arrow) => FromGate + Math.Min(arrow, Count - 1) * Apart + Math.Max(arrow - Count + 1, 0) * MoreApart;

    /// <summary>A light runs over the arrows to the gate, again and again. Meanwhile the arrows move when the agent has taken another way.</summary>
    void LightUpNext()
    {
        arrows[lit].Look.Glow = DimGlow;
        if (lit % StepsPerWay == 0) Follow(findWay());
        lit = (lit == 0 ? shown : Math.Min(lit, shown)) - 1;
        arrows[lit].Look.Glow = LitGlow;
        arrows[lit].Object.LocalScale = new(Pop);
        arrows[lit].Object.ScaleTo(1, Step).With(Ease.InBack);
    }

    void Follow(WalkPath way)
    {
        // An agent between a wall and a chest may have no complete way. Then the arrows stay where they are.
        if (way.Corners.Count < 2 || way.Status != PathStatus.Complete) return;
        isDetour |= way.Corners.Count > 2 && way.Length > Detour * Vector3.Distance(way.Corners[0], way.Corners[^1]);
        shown = Count;
        while (isDetour && shown < Most && GetDistance(shown) < way.Length - FromAgent) shown++;
        for (var i = 0; i < Most; i++)
        {
            arrows[i].Object.Active = i < shown;
            if (i < shown) Place(arrows[i].Object, way.Corners, GetDistance(i));
        }
    }

    static void Place(SceneObject arrow, IReadOnlyList<Vector3> way, float beforeGate)
    {
        for (var i = way.Count - 1; i > 0; i--)
        {
            var (from, to) = (way[i - 1], way[i]);
            var length = Vector3.Distance(from, to);
            if (length > 0 && (beforeGate <= length || i == 1))
            {
                arrow.Position = to + (from - to) * (beforeGate / length) + new Vector3(0, Height, 0);
                arrow.Rotation = Rotations.Look(to - from);
                return;
            }
            beforeGate -= length;
        }
    }
}
