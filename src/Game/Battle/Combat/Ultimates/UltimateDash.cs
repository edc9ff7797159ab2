/*
 * Runs an ultimate in two phases, which two flags keep apart: active while the player marks
 * points, and isRunning while the agent dashes. OnClick opens the choice, Choose adds points until
 * chargesLeft is 0, and StartDash then queues one RunLeg per point in a tween sequence that closes
 * with EndDash. During the dash the agent is locked to playerLockPos, so moving that object moves
 * the agent. EndDash undoes what both phases switched on, so BreakOff, and TimeIsUp when no point
 * was marked, go straight to it.
 */
namespace Game;

/// <summary>The ultimate "Round Trip": the player marks a zigzag on the ground, and the agent dashes along it through the enemies.</summary>
public sealed class UltimateDash : PlacedUltimate
{
    /// <summary>
    /// Multiplied by GLOBAL_MULTIPLIER, a leg moves for 0.03 s and the next one starts after 0.045
    /// s, so a move and its damage come before the next leg. With three points, the legs start at
    /// 0.09, 0.135 and 0.18 s, and EndDash follows at 0.225 s.
    /// </summary>
    const float INITIAL_DELAY = 0.15f, DASH_DELAY = 0.15f, FLASH_DURATION = 0.05f, MOVE_DURATION = 0.1f;

    /// <summary>Shortens the times above, because the game runs in slow motion during the dash.</summary>
    const float GLOBAL_MULTIPLIER = 0.3f;

    const float LineHeight = 0.08f;
    /// <summary>
    /// Show lifts effects by EffectHeight. LeftBehind and HighArrival in UltimateRecipes lower
    /// their contents by the same 2 m, so these values must change together.
    /// </summary>
    const float Safe = 0.5f, Shake = 0.2f, EffectHeight = 2;
    const float DisguiseTime = 0.1f, TrailFades = 0.5f;

    const float DisguiseStartScale = 0.05f;

    /// <summary>The greatest distance from one point of the path to the next, in metres.</summary>
    public float maxDistance = 10;

    public float damageRadius = 0.1f;

    /// <summary>The damage, as a share of the agent's combat power.</summary>
    public float dmgCPMultiplier = 1;

    public Template? pathMarker;

    public SceneObject altPlayerVisual = null!;
    public SceneObject playerLockPos = null!;
    public Line pathRenderer = null!;
    public Trail trail = null!;
    public DashLegs legs = null!;
    public RangeIndicator rangeIndicator = null!;

    public SceneObject? rotateTransform;
    public SoundEffect? placeMarkerSound;
    public SoundEffect? dashSound;

    readonly List<Vector3> points = [];
    readonly List<SceneObject> pathMarkers = [];
    readonly List<Actor> crossed = [];
    Vector3 startPoint;
    bool isRunning;

    protected override bool IsChoosing => active;

    protected override string Hint => "ultimate_dash_hint";

    protected override Vector3 From => points.Count > 0 ? points[^1] : startPoint;

    protected override void Created()
    {
        base.Created();
        HidePlan();
        altPlayerVisual.Active = trail.Object.Active = false;
        // During the dash the agent follows this object, so the object can't be the agent's child.
        playerLockPos.Parent = null;
    }

    public override void OnClick()
    {
        // TakeMarked comes first because charge is 0 while the player chooses, so CanClick would
        // refuse the click. During the dash active is false and charge can build up again, so
        // isRunning must block a second start.
        if (TakeMarked() || !CanClick() || isRunning) return;
        base.OnClick();
        chargesLeft = charges;
        startPoint = owner.Object.Position;
        points.Clear();
        activateSound?.Play(1);
        rangeIndicator.SetRange(maxDistance);
        ShowPlan();
        BeginChoosing();
    }

    protected override bool TryGetPoint(Vector3 touched, out Vector3 place)
    {
        // Height is ignored, and a touch that is too far away is pulled back along its direction:
        // 14 m away with a maxDistance of 10 gives a point 10 m away.
        var way = (touched - From).WithY(0);
        return IsReachable(From + (way.Length() > maxDistance ? Vector3.Normalize(way) * maxDistance : way), out place);
    }

    protected override void Choose(Vector3 point)
    {
        // A place that can't be reached costs no charge, so the player can choose again.
        if (!TryGetPoint(point, out var place)) return;
        AddPoint(place);
        if (--chargesLeft <= 0) StartDash();
    }

    protected override void TimeIsUp(Vector3? pointedAt)
    {
        if (pointedAt is { } place) AddPoint(place);
        if (points.Count > 0) StartDash();
        else EndDash();
    }

    protected override void BreakOff()
    {
        if (!active && !isRunning) return;
        // The queued legs must stop first, or they would go on moving the agent after EndDash has
        // unlocked it.
        Tween.Kill(this);
        EndDash();
    }

    // ---- Marking the path

    void AddPoint(Vector3 place)
    {
        points.Add(place);
        if (pathMarker != null) pathMarkers.Add(ObjectPool.Show(pathMarker, place));
        ShowPlan();
        placeMarkerSound?.Play(1);
        Muffle(150, dipSeconds: 0.1f, restoreSeconds: 0.25f);
    }

    void ShowPlan()
    {
        rangeIndicator.Object.Position = From;
        pathRenderer.SetPoints([.. points.Prepend(startPoint).Select(static point => point + Vector3.UnitY * LineHeight)]);
        pathRenderer.Object.Active = rangeIndicator.Object.Active = true;
    }

    void HidePlan()
    {
        pathRenderer.Object.Active = rangeIndicator.Object.Active = false;
        foreach (var mark in pathMarkers) mark.Active = false;
        pathMarkers.Clear();
    }

    // ---- The dash

    void StartDash()
    {
        active = false;
        isRunning = true;
        HidePlan();
        (trail.Object.Active, trail.IsEmitting) = (true, true);
        trail.Clear();
        Player.visual.Active = false;
        (altPlayerVisual.Active, altPlayerVisual.LocalScale) = (true, new(DisguiseStartScale));
        altPlayerVisual.ScaleTo(1, DisguiseTime).With(Ease.OutQuad).PlayTime();
        Muffle(150, dipSeconds: 0.1f, restoreSeconds: 1.25f);

        playerLockPos.Position = owner.Object.Position;
        Player.movementController.LockTo(playerLockPos, keepOffset: false);
        var run = Tween.Sequence(this).Wait(INITIAL_DELAY * GLOBAL_MULTIPLIER);
        var from = owner.Object.Position;
        foreach (var to in points)
        {
            // The lambda below needs its own copy of from, because from changes before the leg
            // runs.
            var (start, isLast) = (from, to == points[^1]);
            run.Wait(DASH_DELAY * GLOBAL_MULTIPLIER).Call(() => RunLeg(start, to, isLast));
            from = to;
        }
        run.Wait(DASH_DELAY * GLOBAL_MULTIPLIER).Call(EndDash);
        Player.SetTimedInvulnerability(Safe, shorten: false);
    }

    void RunLeg(Vector3 from, Vector3 to, bool isLast)
    {
        dashSound?.Play(1);
        UltimateUI.Shown?.Flash(FLASH_DURATION * GLOBAL_MULTIPLIER);
        playerLockPos.MoveTo(to, MOVE_DURATION * GLOBAL_MULTIPLIER).With(Ease.Linear).StepTime();
        // A leg of no length gives no direction to look in, so the agent keeps its rotation.
        if ((to - from).WithY(0) is var way && way != Vector3.Zero)
        {
            Player.visual.Rotation = Rotations.Look(way);
            if (rotateTransform != null) rotateTransform.Rotation = Player.visual.Rotation;
        }
        owner.attackModule!.Stop();
        Show(fxFrom, from);
        legs.Add(from, to);
        After(MOVE_DURATION * GLOBAL_MULTIPLIER, () =>
        {
            owner.Teleport(to, continuous: true);
            DamageAlongLeg(from, to);
            if (isLast) Show(fxTo, to);
        });
    }

    /// <summary>
    /// Hits the actors within damageRadius of the leg, measured at the height of the owner's target
    /// point. Earlier legs are not remembered, so an enemy that two legs cross is hit twice.
    /// </summary>
    void DamageAlongLeg(Vector3 from, Vector3 to)
    {
        var height = Vector3.UnitY * owner.targetPoint.LocalPosition.Y;
        GameUtils.FindActorsAlong(from + height, to + height, damageRadius, crossed);
        foreach (var actor in crossed)
        {
            if (!owner.CanHit(actor)) continue;
            var hit = GenerateHit(dmgCPMultiplier);
            hit.direction = from.To(to);
            hit.ragdollPushForce = hit.direction;
            actor.Hit(hit);
        }
    }

    void EndDash()
    {
        active = isRunning = false;
        chargesLeft = 0;
        HidePlan();
        Player.visual.Active = true;
        altPlayerVisual.Active = false;
        Player.movementController.Unlock();
        SceneReferences.CameraController?.SetAlternativeFollowTarget(null);
        EndChoosing();
        owner.attackModule!.Stop();
        trail.IsEmitting = false;
        // The trail stays on for 0.5 s to fade out. The flag is read only then, so a new dash that
        // has begun in the meantime keeps its trail.
        After(TrailFades, () => trail.Object.Active = isRunning);
        Player.SetTimedInvulnerability(Safe, shorten: false);
    }

    static void Show(Template? effect, Vector3 place)
    {
        if (effect != null) ObjectPool.Show(effect, place + Vector3.UnitY * EffectHeight);
        SceneReferences.CameraController?.Shake(Shake);
    }
}
