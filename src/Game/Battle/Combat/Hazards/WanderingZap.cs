namespace Game;

/// <summary>A spark that a fighter releases. It zigzags over the ground.</summary>
[AddOn]
public sealed class WanderingZap : GroundLightning
{
    const float FadeTime = 0.25f;
    const float WanderSpeed = 15;
    const float HighestClimb = 1.6f;

    protected override Actor? Culprit => owner;

    /// <param name="towards">the direction in which the spark runs; a longer vector makes the spark faster</param>
    public void Setup(Actor owner, Vector3 position, Vector3 towards)
    {
        Setup(owner, owner.attackModule!.weaponInfo!, position, 0);
        Begin(position, towards);
    }

    protected override void Enabled() => Object.LocalScale = Vector3.One;

    protected override void Move()
    {
        var place = Object.Position + (direction * speed + RandomSource.OnSphere with { Y = 0 } * WanderSpeed) * Time.Delta;
        var ground = GameUtils.GetGroundPointFromAbove(place);
        // The spark does not climb the walls round the stage, because some of them are invisible.
        if (ground.Y < HighestClimb) Object.Position = ground;
    }

    protected override void TurnOff() => Vanish(FadeTime);
}
