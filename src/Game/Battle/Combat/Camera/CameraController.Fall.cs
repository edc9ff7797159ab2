namespace Game;

public sealed partial class CameraController
{
    /// <summary>Real seconds of the camera's visit to a fallen miniboss: the way there, the stay and the way back.</summary>
    const float GoesThere = 0.3f, StaysThere = 1.6f, ComesBack = 0.9f;

    /// <summary>The camera's distance during the visit, as a share of the usual distance.</summary>
    const float Nearer = 0.66f;

    /// <summary>How far the camera is on its way from the agent to the miniboss, 0 to 1.</summary>
    float away;

    /// <summary>Where the camera would be without the visit.</summary>
    Vector3 followed;
    Tween visit;

    /// <summary>The place of a fallen fighter that the camera shows. Scenery in front of this place becomes transparent.</summary>
    public Vector3? Shown { get; set; }

    /// <summary>Moves the camera to the place where a miniboss falls, and back to the agent.</summary>
    public void ShowFall(Vector3 place)
    {
        EndVisit();
        Shown = place;
        visit = Tween.Sequence(this)
            .Append(Tween.Value(this, 0f, 1f, GoesThere, share => away = share).With(Ease.OutCubic)).Wait(StaysThere)
            .Append(Tween.Value(this, 1f, 0f, ComesBack, share => away = share).With(Ease.InOutSine)).Then(EndVisit).RealTime();
    }

    void VisitFall()
    {
        if (Shown is not { } fall || !visit.IsAlive) return;
        followed = Object.Position;
        // Only the camera's parent moves here, because shaking moves the camera itself.
        Object.Position = Vector3.Lerp(followed, fall + RoomOverHead * Nearer + (followed - cam.Object.Position) * (1 - Nearer), away);
    }

    void EndVisit()
    {
        visit.Kill();
        (away, Shown) = (0, null);
    }
}
