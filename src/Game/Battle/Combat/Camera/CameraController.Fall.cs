namespace Game;

// When a miniboss dies, the camera moves to the miniboss for a moment, and then back to the agent.
public sealed partial class CameraController
{
    const float ThereTime = 0.3f, StayTime = 1.6f, BackTime = 0.9f;
    const float DistanceShare = 0.66f;

    /// <summary>How far the camera has moved from the agent towards a dead miniboss: 0 at the agent, 1 at the miniboss.</summary>
    float away;

    /// <summary>Where the camera would be if it did not show a dead miniboss.</summary>
    Vector3 followed;
    Tween visit;

    /// <summary>Where a fighter has fallen. Scenery in front of this place becomes transparent.</summary>
    public Vector3? Shown { get; set; }

    public void ShowFall(Vector3 place)
    {
        if (away == 0) followed = Object.Position;
        EndVisit();
        Shown = place;
        visit = Tween.Sequence(this)
            .Append(Tween.Value(this, 0f, 1f, ThereTime, share => away = share).With(Ease.OutCubic)).Wait(StayTime)
            .Append(Tween.Value(this, 1f, 0f, BackTime, share => away = share).With(Ease.InOutSine)).Then(EndVisit).PlayTime();
    }

    void VisitFall()
    {
        if (Shown is not { } fall || !visit.IsAlive) return;
        followed = Object.Position;
        // Move the camera's parent, `Object`, because a shake may be moving the camera itself.
        // The camera comes closer than usual, so that the miniboss looks larger.
        Object.Position = Vector3.Lerp(followed, fall + RoomOverHead * DistanceShare + (followed - cam.Object.Position) * (1 - DistanceShare), away);
    }

    public void EndVisit()
    {
        visit.Kill();
        (away, Shown) = (0, null);
    }
}
