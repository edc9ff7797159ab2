/*
 * Begins folded and works as a turret only after activationDuration seconds. Created shrinks and
 * lowers the rotating part, Started calls Activate, and the delayed OnFinishedActivating sets the
 * flag that lets Frame reach the base class.
 */
namespace Game;

/// <summary>A suitcase that unfolds into a turret.</summary>
public sealed class EngineerTurret : ShootingTurret
{
    const float LidOpens = -112, NeckFolds = 0.3f;

    public float activationDuration = 2;

    SceneObject spawnPoint = null!;
    bool isUnfolding, activated;

    public override SceneObject GetBulletSpawnTransform(int shotIndex) => spawnPoint;

    protected override void Created()
    {
        base.Created();
        spawnPoint = machine.EndOf(rotatingPart);
        spawnPoint.LocalPosition = spawnPoint.LocalPosition with { Y = 0.52f };
        (rotatingPart.LocalScale, rotatingPart.LocalPosition) = (new(NeckFolds), rotatingPart.LocalPosition - new Vector3(0, 0.3f, 0));
    }

    protected override void Started()
    {
        base.Started();
        attackModule!.OnFire += () => Recoil(rotatingPart, 0.04f, 0.15f);
        Activate();
    }

    public override bool Hit(HitInfo hit) => IsEnabled && base.Hit(hit);

    protected override void Frame()
    {
        if (activated) base.Frame();
    }

    public void Activate()
    {
        if (isUnfolding) return;
        isUnfolding = true;
        // With a duration of 2, the lid opens from 0 to 0.8 seconds, the neck rises from 0.6 to
        // 1.3 and grows from 1.2 to 1.9.
        machine.Part(Machine.Lid).TurnLocalTo(new(LidOpens, 0, 0), activationDuration * 0.4f).With(Ease.OutBack);
        // This gives back the 0.3 that Created took off, so the two numbers must change together.
        rotatingPart.MoveLocalBy(new(0, 0.3f, 0), activationDuration * 0.35f).With(Ease.OutQuad).After(activationDuration * 0.3f);
        rotatingPart.ScaleTo(1, activationDuration * 0.35f).With(Ease.OutBack).After(activationDuration * 0.6f);
        Tween.Delay(this, activationDuration, OnFinishedActivating);
    }

    public void OnFinishedActivating() => activated = true;
}
