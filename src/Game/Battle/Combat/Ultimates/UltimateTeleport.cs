namespace Game;

/// <summary>
/// Back in a Minute: the agent folds up like a deckchair, and unfolds at another place. For each jump, the player presses the button
/// and chooses a place. The agent can jump several times before the ultimate must charge again.
/// </summary>
public sealed class UltimateTeleport : PlacedUltimate
{
    const float FoldingTime = 0.3f, UnfoldingTime = 0.25f;
    static readonly Vector3 foldedScale = new(1.1f, 0.08f, 0.6f);

    public SoundEffect? teleportSound;

    bool choosing;
    bool isFolding;

    protected override bool IsChoosing => choosing;

    protected override string Hint => "ultimate_teleport_hint";

    public override bool ClickableWhenActive() => true;

    public override void OnClick()
    {
        if (TakeMarked() || !CanAct() || isFolding) return;
        if (chargesLeft < 1)
        {
            if (!IsCharged()) return;
            base.OnClick();
            activateSound?.Play(1);
            chargesLeft = charges;
        }
        choosing = true;
        BeginChoosing();
    }

    protected override bool TryGetPoint(Vector3 touched, out Vector3 place) => IsReachable(touched, out place);

    protected override void TimeIsUp(Vector3? pointedAt)
    {
        Choose(pointedAt ?? owner.Object.Position);
        // If the agent can't reach the chosen place, the agent jumps on the spot.
        if (choosing) JumpTo(owner.Object.Position);
    }

    protected override void Choose(Vector3 point)
    {
        if (TryGetPoint(point, out var place)) JumpTo(place);
    }

    /// <summary>Called when the stage ends or the agent dies. The player keeps the jumps that are left.</summary>
    protected override void BreakOff()
    {
        if (choosing) EndChoosing();
        choosing = isFolding = false;
    }

    void JumpTo(Vector3 place)
    {
        (choosing, isFolding) = (false, true);
        if (--chargesLeft <= 0) active = false;
        var way = (place - owner.Object.Position).WithY(0);
        if (fxTo != null) ObjectPool.Show(fxTo, place);
        if (fxFrom != null) ObjectPool.Show(fxFrom, owner.Object.Position);
        Player.visual.ScaleTo(foldedScale, FoldingTime).With(Ease.InBack).PlayTime();
        After(FoldingTime, () => Arrive(place, way)).PlayTime();
    }

    void Arrive(Vector3 place, Vector3 way)
    {
        EndChoosing();
        Player.visual.ScaleTo(1, UnfoldingTime).With(Ease.OutBack).PlayTime();
        if (!isFolding) return;
        isFolding = false;
        owner.Teleport(place, continuous: false);
        SceneReferences.CameraController?.InstantFollow();
        if (way != Vector3.Zero) Player.visual.Rotation = Rotations.Look(way);
        owner.attackModule!.Stop();
        teleportSound?.Play(1);
        Muffle(150, dipSeconds: 0.1f, restoreSeconds: 0.5f);
        if (Player.GetActiveAgent().GetData() is { ability: AgentAbility.SurprisesOnReload } agent) Player.ProcGadgetAbility(agent);
    }
}
