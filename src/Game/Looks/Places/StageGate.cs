namespace Game;

/// <summary>
/// The look of a stage's exit: a grille between two posts with red lamps. When the exit opens, the grille rises and the lamps change their
/// colour.
/// </summary>
public sealed class StageGate : Component
{
    const float Height = 2.6f;              // metres that the grille rises

    SceneObject? grille;
    readonly List<Effect> lamps = [];
    Color signal;

    /// <summary>Builds the gate, asleep. Its front faces the stage.</summary>
    public static SceneObject Build(WorldType world)
    {
        var root = GameModels.Build(PlaceModels.Get(world, "Gate"), outline: 0.8f);
        var gate = root.Add<StageGate>();
        gate.grille = root.Find("grille");
        gate.signal = PlaceLook.Of(world).signal;
        for (var side = -1; side <= 1; side += 2)
        {
            var lamp = root.Mark(EffectKind.Glow, 0.8f, Color.Hex("#FF5030") * 0.7f, new(1.35f * side, 3.15f, 0));
            lamp.LightReach = 2.6f;
            gate.lamps.Add(lamp);
        }
        return root;
    }

    public void Open()
    {
        if (grille.Exists()) Tween.Sequence(this)
            .Append(grille.MoveLocalTo(new(0, -0.06f, 0), 0.12f))
            .Append(grille.MoveLocalTo(new(0, Height, 0), 0.7f).With(Ease.OutBounce));
        foreach (var lamp in lamps) lamp.Color = signal * 0.8f;
        Object.Mark(EffectKind.GroundLight, 2.4f, signal * 0.35f, new(0, 0, -0.6f)).Object.Wake();
    }
}
