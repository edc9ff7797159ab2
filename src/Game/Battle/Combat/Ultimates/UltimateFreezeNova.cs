/*
 * Grows a radius with the time since the click, and freezes an enemy once when the radius reaches
 * it. OnClick notes the time and empties frozen; Frame then searches round the owner until Radius
 * reaches range, and clears active. Radius alone drives the search, the button's progress and the
 * end.
 */
namespace Game;

/// <summary>Cold Front: a ring spreads from the agent, and freezes the enemies that it reaches.</summary>
public sealed class UltimateFreezeNova : UltimateBase
{
    const float BeyondRange = 0.1f;

    public float range = 10, propagationSpeed = 10;
    public float freezeDuration = 5;
    public RangeIndicator rangeIndicator = null!;
    public Template? novaFX;
    public SoundEffect? freezeSound;

    public SoundEffect? reachedSound;

    readonly List<Actor> near = [], frozen = [];
    float startTime;

    float Radius => (Time.Now - startTime) * propagationSpeed;

    public override float GetActiveProgress() => 1 - Radius / range;

    public override string GetActiveText() => GameUtils.FormatTenths(GetActiveProgress());

    public override void OnClick()
    {
        if (!CanClick()) return;
        base.OnClick();
        frozen.Clear();
        startTime = Time.Now;
        if (novaFX != null)
        {
            var nova = ObjectPool.Get(novaFX);
            (nova.Parent, nova.LocalPosition) = (Object, Vector3.Zero);
        }
        freezeSound?.PlayAt(Object.Position, 1);
    }

    protected override void Started() => rangeIndicator.SetRange(range);

    protected override void Frame()
    {
        rangeIndicator.Object.Active = IsCharged();
        if (!active) return;
        // The search runs before active is cleared, so the last frame still covers the full range.
        // A late frame may have a Radius of 10.4; with a range of 10, the search stops at 10.1.
        GameUtils.FindActorsInSphere(owner.Object.Position, Math.Min(Radius, range + BeyondRange), near);
        foreach (var actor in near)
        {
            if (actor is not Enemy || !owner.CanHit(actor) || frozen.Contains(actor)) continue;
            actor.mods.Add(ModificationType.FROZEN, 1, freezeDuration, owner);
            reachedSound?.PlayAt(actor.Object.Position, 1);
            frozen.Add(actor);
        }
        active = Radius < range;
    }
}
