namespace Game;

/// <summary>A column of lightning that appears near the aimed point and moves across it.</summary>
[AddOn]
public sealed class VerticalBeam : GroundLightning
{
    public float startDistance = 5;

    /// <summary>How many seconds the column takes to appear. Only then does it start to do damage.</summary>
    public float turnOnDuration = 0.5f;

    /// <summary>How many seconds the column takes to vanish. It does no damage while it vanishes.</summary>
    public float turnOffDuration = 0.5f;

    public bool moveDuringTurnOn = true;

    /// <summary>The visible column, which trembles.</summary>
    public SceneObject? cylinderParent;
    public float cylinderJitter = 0.1f;

    public SoundEffect? beamSound;

    GroundMark? mark;

    protected override float HurtsAfter => turnOnDuration;

    protected override void Created()
    {
        base.Created();
        mark = GetInChildren<GroundMark>(inactiveToo: true);
    }

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        var start = aimPosition + (RandomSource.InsideCircle * startDistance).ToXZ();
        Begin(start, start.To(aimPosition));
        Object.LocalScale = Vector3.UnitY;
        Object.ScaleTo(1, turnOnDuration);
        Widen(0, 1, turnOnDuration);
        mark?.Begin(turnOnDuration);
        if (cylinderParent == null) return;
        Tween.Kill(cylinderParent);
        cylinderParent.LocalScale = new(1, 0, 1);
        cylinderParent.ScaleTo(1, turnOnDuration);
    }

    protected override void Move()
    {
        if (moveDuringTurnOn || elapsed >= turnOnDuration) Object.Position += direction * (speed * Time.Delta);
        Object.Position = GameUtils.GetGroundPointFromAbove(Object.Position);
        if (cylinderParent != null)
            cylinderParent.LocalPosition = (RandomSource.InsideCircle * cylinderJitter).ToXZ(cylinderParent.LocalPosition.Y);
    }

    protected override void DamageTick()
    {
        base.DamageTick();
        beamSound?.Play(1);
    }

    protected override void TurnOff()
    {
        cylinderParent?.ScaleTo(Vector3.UnitY, turnOffDuration);
        Vanish(turnOffDuration);
    }
}
