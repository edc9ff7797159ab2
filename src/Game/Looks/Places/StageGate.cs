/*
 * Builds the barred exit of a stage and plays its opening. Build joins the frame, a padlock, lamps
 * and two red glows under one root and keeps the parts that change later in the component's
 * fields. Open moves and recolours those same parts, so it needs a gate that came from Build.
 */
namespace Game;

/// <summary>The look of a stage's exit: a locked grille, which rises when the exit opens.</summary>
public sealed class StageGate : Component
{
    const float RiseHeight = 2.6f;

    static readonly Vector3 lockPlace = new(0, 1.3f, -0.12f), lockFallsTo = new(0.5f, 0.2f, -0.7f);
    static readonly Color shut = Color.Hex("#FF5A3A");

    SceneObject? grille;
    SceneObject padlock = null!;
    Drawable lamps = null!;
    readonly List<Effect> lights = [];
    Color signal;

    public static SceneObject Build(WorldType world)
    {
        var root = GameModels.Build(PlaceModels.Get(world, "Gate"), outline: 0.8f);
        var gate = root.Add<StageGate>();
        // This is null if the model has no part of this name. Open then skips the rise, but still
        // drops the padlock and changes the lights.
        gate.grille = root.Find("grille");
        gate.signal = PlaceLook.Of(world).signal;
        gate.padlock = GameModels.Build("gatelock", outline: 0.8f);
        (gate.padlock.Parent, gate.padlock.LocalPosition) = (root, lockPlace);
        var lamps = GameModels.Build("gatelamps", outline: 0.8f);
        lamps.Parent = root;
        gate.lamps = lamps.Get<Drawable>()!;
        gate.lamps.Look.Tint = shut;
        for (var side = -1; side <= 1; side += 2)
        {
            var light = root.Mark(EffectKind.Glow, 0.8f, Color.Hex("#FF5030") * 0.7f, new(1.35f * side, 3.15f, 0));
            light.LightReach = 2.6f;
            gate.lights.Add(light);
        }
        return root;
    }

    public void Open()
    {
        // Two sequences run side by side: the grille dips 6 cm and then rises, while the padlock
        // jumps off, turns and finally shrinks to nothing.
        if (grille.Exists()) Tween.Sequence(this)
            .Append(grille.MoveLocalTo(new(0, -0.06f, 0), 0.12f))
            .Append(grille.MoveLocalTo(new(0, RiseHeight, 0), 0.7f).With(Ease.OutBounce));
        Tween.Sequence(this)
            .Append(padlock.JumpLocalTo(lockFallsTo, 0.4f, 0.5f))
            .Join(padlock.TurnLocalTo(new(80, 0, -60), 0.5f))
            .Append(padlock.ScaleTo(0, 0.3f).After(0.4f));
        lamps.Look.Tint = signal;
        foreach (var light in lights) light.Color = signal * 0.8f;
        Object.Mark(EffectKind.GroundLight, 2.4f, signal * 0.35f, new(0, 0, -0.6f)).Object.Wake();
    }
}
