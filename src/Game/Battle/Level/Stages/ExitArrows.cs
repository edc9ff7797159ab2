using System.Numerics;

namespace Game;

/// <summary>Three arrows on the ground in front of the open gate. If the player must walk around something, more arrows show the way.</summary>
public sealed class ExitArrows : Component
{
    const int Count = 3, MostMore = 14;

    const float Detour = 1.25f;

    const float MoreApart = 2, FromStart = 1.5f;
    const float Height = 0.12f, FirstPlace = -3.6f, Apart = 0.9f;
    const float ComesIn = 0.15f, Step = 0.2f, Pop = 1.15f;
    const float LitGlow = 0.9f, DimGlow = 0.15f;

    /// <summary>The last arrow in this list is the nearest to the gate.</summary>
    readonly List<Drawable> arrows = [];
    Tween lights;

    /// <summary>Builds the arrows, which stay hidden until <see cref="Open"/>. The caller must make them children of the stage's exit.</summary>
    public static ExitArrows Build(Color signal)
    {
        var arrows = new SceneObject("Arrows").Add<ExitArrows>();
        for (var i = 0; i < Count; i++) arrows.Add(i, signal).LocalPosition = new(0, Height, FirstPlace + i * Apart);
        return arrows;
    }

    SceneObject Add(int index, Color signal)
    {
        var arrow = GameModels.Build("ExitArrow");
        arrow.Parent = Object;
        arrow.LocalScale = default;
        var drawable = arrow.Get<Drawable>()!;
        drawable.Look.Tint = signal;
        arrows.Insert(index, drawable);
        return arrow;
    }

    public void Open(WalkPath way)
    {
        // An agent between a wall and a chest may have no complete way. Then the arrows stay in front of the gate.
        if (way.Corners.Count > 1 && way.Status == PathStatus.Complete) Follow(way);
        for (var i = 0; i < arrows.Count; i++) arrows[i].Object.ScaleTo(1, ComesIn).After(0.05f * i);
        lights = Tween.Sequence(this);
        for (var i = 0; i < arrows.Count; i++)
        {
            var lit = i;
            lights.Call(() => LightUp(lit)).Wait(Step);
        }
        lights.Repeat().After(0.25f).RealTime();
    }

    void Follow(WalkPath way)
    {
        for (var i = 0; i < Count; i++) Place(arrows[i].Object, way.Corners, -FirstPlace - i * Apart);
        if (way.Corners.Count > 2 && way.Length > Detour * Vector3.Distance(way.Corners[0], way.Corners[^1])) LeadRound(way);
    }

    void LeadRound(WalkPath way)
    {
        var (signal, length) = (arrows[0].Look.Tint, way.Length + FirstPlace - FromStart);
        var apart = MathF.Max(MoreApart, length / MostMore);
        for (var beforeFirst = apart; beforeFirst <= length; beforeFirst += apart)
            Place(Add(0, signal), way.Corners, beforeFirst - FirstPlace);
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

    public void Close()
    {
        lights.Kill();
        for (var i = 0; i < arrows.Count; i++)
        {
            Tween.Kill(arrows[i].Object);
            arrows[i].Object.ScaleTo(0, ComesIn).After(0.05f * (arrows.Count - 1 - i));
        }
    }

    void LightUp(int lit)
    {
        for (var i = 0; i < arrows.Count; i++) arrows[i].Look.Glow = i == lit ? LitGlow : DimGlow;
        arrows[lit].Object.LocalScale = new(Pop);
        arrows[lit].Object.ScaleTo(1, Step).With(Ease.InBack);
    }
}
