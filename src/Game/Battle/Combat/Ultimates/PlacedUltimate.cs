namespace Game;

/// <summary>An ultimate for which the player marks places on the ground. The game runs in slow motion meanwhile.</summary>
public abstract class PlacedUltimate : UltimateBase
{
    const float PaceTime = 0.5f;

    /// <summary>If the player presses the ultimate's key twice by accident, the second press chooses no place yet.</summary>
    const float LeastPlacementTime = 0.25f;

    /// <summary>How fast the player moves the mark with keys, in metres per second. Slow motion does not change this speed.</summary>
    const float MarkSpeed = 14;

    const float MaxGroundDistance = 1;
    const float AgentRadius = 0.35f;

    /// <summary>The player can choose this many places before the ultimate must charge again.</summary>
    public int charges = 3;

    /// <summary>How long the player can take to choose, in real seconds.</summary>
    public float maxPlacementTime = 3;

    /// <summary>The time scale while the player chooses.</summary>
    public float slowmoAmount = 0.2f;

    public Template? fxFrom, fxTo;

    public SceneObject marker = null!;
    public SceneObject markerValid = null!;
    public SceneObject? markerInvalid;

    public FillRangeIndicator? clock;
    public SoundEffect? activateSound;

    protected int chargesLeft;

    readonly WalkPath navPath = new();
    float placementTime;

    /// <summary>The place that the player points at with keys, or null if the player does not use keys.</summary>
    Vector3? steered;

    /// <summary>Where the mouse was when the player last moved the mark with keys.</summary>
    Vector2 pointerAtKey;

    protected abstract bool IsChoosing { get; }

    bool MayChoose => IsChoosing && owner.alive && !GameUtils.IsPaused;

    protected abstract string Hint { get; }

    /// <summary>The mark starts from this place when the player begins to move it with keys.</summary>
    protected virtual Vector3 From => owner.Object.Position;

    protected override void Created()
    {
        base.Created();
        HideMarker();
        if (SceneReferences.Input is not { } input) return;
        input.OnFingerDownWorld += ShowMarker;
        input.OnFingerHoldWorld += ShowMarker;
        input.OnFingerUpWorld += point =>
        {
            if (!MayChoose) return;
            HideMarker();
            Choose(point);
        };
    }

    public override float GetActiveProgress() => 1 - (active ? Math.Clamp(placementTime / maxPlacementTime, 0, 1) : 1);

    public override string GetActiveText() => $"{chargesLeft}/{charges}";

    public override string? GetInfoText() => IsChoosing ? LocalizedUIText.GetString(steered == null ? Hint : "ultimate_keys_hint") : null;

    protected override void Frame()
    {
        if (!MayChoose) return;
        PointByKeys();
        if (steered == null) ShowHovered();
        placementTime += Time.SeenDelta;
        clock?.SetFill(1 - Math.Clamp(placementTime / maxPlacementTime, 0, 1));
        if (placementTime < maxPlacementTime) return;
        var pointedAt = marker.Active && markerValid.Active ? markerValid.Position : (Vector3?)null;
        HideMarker();
        TimeIsUp(pointedAt);
    }

    protected abstract void Choose(Vector3 point);

    /// <param name="pointedAt">null if the player points at no valid place</param>
    protected abstract void TimeIsUp(Vector3? pointedAt);

    protected abstract bool TryGetPoint(Vector3 touched, out Vector3 place);

    /// <param name="place">the walkable place nearest to the touched point</param>
    protected bool IsReachable(Vector3 touched, out Vector3 place)
    {
        place = touched;
        return Navigation.Nearest(owner.Object.Position, MaxGroundDistance, out var start, AgentRadius)
            && Navigation.Nearest(touched, MaxGroundDistance, out place, AgentRadius) && Navigation.FindPath(start, place, navPath, AgentRadius);
    }

    protected void BeginChoosing()
    {
        steered = null;
        SceneReferences.Input?.SetJoystickEnabled(false);
        SceneReferences.TimeScale?.AnimateTo(slowmoAmount, PaceTime, Ease.Linear);
    }

    protected void EndChoosing()
    {
        HideMarker();
        placementTime = 0;
        SceneReferences.Input?.SetJoystickEnabled(true);
        SceneReferences.TimeScale?.AnimateTo(1, PaceTime, Ease.Linear);
    }

    /// <summary>Chooses the marked place, if there is one. Returns false if the player is not choosing now.</summary>
    protected bool TakeMarked()
    {
        if (!IsChoosing) return false;
        if (!marker.Active || placementTime < LeastPlacementTime) return true;
        var place = marker.Position;
        // The next mark starts here, and not at a mouse that the player does not use.
        if (steered != null) steered = place;
        HideMarker();
        Choose(place);
        return true;
    }

    void PointByKeys()
    {
        if (KeyFocus.HasMovedPointer(pointerAtKey)) steered = null;
        if (KeyboardControls.Direction is var push && push == Vector2.Zero) return;
        pointerAtKey = Input.Position;
        var next = (steered ?? From) + push.ToXZ() * (MarkSpeed * Time.RealDelta);
        if (SceneReferences.CameraController?.cam.WorldToViewport(next) is not { X: > 0 and < 1, Y: > 0 and < 1 }) return;
        if (steered == null) HideMarker();
        steered = next;
        if (TryGetPoint(next, out _)) ShowMarker(next);
    }

    void ShowHovered()
    {
        if (Input.Held.Count > 0 || SceneReferences.Input is not { } input) return;
        if (input.FindHovered(out var place)) ShowMarker(place);
        else HideMarker();
    }

    void ShowMarker(Vector3 touched)
    {
        if (!MayChoose) return;
        var isGood = TryGetPoint(touched, out var place);
        marker.Position = isGood ? place : touched;
        marker.Rotation = Quaternion.Identity;
        markerValid.Active = isGood;
        if (markerInvalid != null) markerInvalid.Active = !isGood;
        marker.Active = true;
    }

    void HideMarker() => marker.Active = false;
}
