/*
 * Replaces the usual things on the roof with scales that hold a weapon and a cat. Weigh hides
 * those things, builds the scales and starts two tweens: one lets the scales grow, the other calls
 * Lean to swing the beam. PutAway destroys the scales and shows the usual things again.
 */
namespace Game;

/// <summary>A joke on the office roof: while the player compares weapons, scales weigh one of the weapons against a cat.</summary>
public sealed class WeighingScales : Component
{
    const float Size = 0.78f, ArmLength = 1, Detail = 1.5f, AppearSeconds = 0.35f, SwingSeconds = 1.4f, Tilt = 12, WeaponSize = 1.15f;

    static readonly Vector3 onPan = new(0, -0.72f, 0), onFloorOfPan = new(0, -0.96f, 0);

    /// <summary>
    /// The elastic ease overshoots, so the beam swings around its final angle before it rests.
    /// </summary>
    static readonly Ease swing = Ease.OutElastic.Swing(1.2f, 0.35f);

    public List<SceneObject> usual = [];

    SceneObject? scales, beam;
    SceneObject[] pans = [];

    public void Weigh(ItemWeapon weapon)
    {
        // Removes the scales of an earlier call, which would otherwise stay in the scene.
        PutAway();
        foreach (var thing in usual) thing.Active = false;
        scales = GameModels.Build("Scales", Detail);
        beam = scales.Find("beam")!;
        pans = [GameModels.Build("ScalesPan", Detail), GameModels.Build("ScalesPan", Detail)];
        foreach (var pan in pans) pan.Parent = scales;
        var shown = WeaponLooks.Build(weapon.GetWeaponData()!.look, weapon.rarity, Detail);
        shown.Parent = pans[0];
        shown.LocalPosition = onPan;
        shown.LocalEulerAngles = new(0, 90, 0);
        shown.LocalScale = new(WeaponSize);
        var cat = GameModels.Build("Cat", Detail);
        (cat.Parent, cat.LocalPosition) = (pans[1], onFloorOfPan);
        scales.Parent = Object;
        scales.Wake();
        // The weapon hangs on the side of positive x, so a heavy one gets the negative angle: at
        // -12 degrees its pan sinks by about 0.21 and the cat rises. Other weapons are outweighed
        // by the cat.
        var isHeavy = weapon.GetCategory() is WeaponCategory.SNIPER or WeaponCategory.EXPLOSIVE or WeaponCategory.LIGHT_MACHINE_GUN;
        scales.LocalScale = default;
        scales.ScaleTo(Size, AppearSeconds).With(Ease.OutBack);
        Tween.Value(owner: scales, 0f, isHeavy ? -Tilt : Tilt, SwingSeconds, Lean).After(AppearSeconds).With(swing);
        // The swing starts only after the scales have appeared, so the pans must be put at the
        // ends of the level beam now.
        Lean(0);
    }

    public void PutAway()
    {
        scales?.Destroy();
        scales = null;
        foreach (var thing in usual) thing.Active = true;
    }

    /// <summary>Tilts the beam, but keeps the pans level.</summary>
    void Lean(float degrees)
    {
        // The beam is turned first, because the pans' places are computed from its rotation. The
        // pans are children of the scales, not of the beam, so they don't turn with it.
        beam!.LocalEulerAngles = new(0, 0, degrees);
        for (var side = 0; side < pans.Length; side++)
            pans[side].LocalPosition = beam.LocalPosition + Vector3.Transform(new(side == 0 ? ArmLength : -ArmLength, 0, 0), beam.LocalRotation);
    }
}
