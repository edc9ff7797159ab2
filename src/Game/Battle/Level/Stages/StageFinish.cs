namespace Game;

/// <summary>The exit of a stage: a gate that opens after the fight. The stage is complete when the agent goes through.</summary>
public sealed class StageFinish : Component, ITouchListener
{
    const float RunDistance = 5;
    const float RunSeconds = 0.8f;

    const float VictoryCameraDistance = 9.5f, ZoomSeconds = 2, ReturnDistance = 2.6f, ReturnSeconds = 0.9f, ReturnSpeed = 0.45f;
    const float DronesBehind = 1.2f;

    /// <summary>The free circle round the winner, in metres. It is large because some things still fly.</summary>
    const float RoomForWinner = 4;

    const float RingRadius = 40;
    const float RingSeconds = 2.5f, RingPause = 3;
    const float RingOpacity = 0.6f;
    const int RingCount = 5;

    const float ArrowClearance = 0.7f;
    const float MostDetour = 1.25f;

    public StageGate gate = null!;
    public RangeIndicator rangeIndicator = null!;
    public ExitArrows arrows = null!;
    public SoundEffect? elevatorReady;

    public BoxCollider barrier = null!;

    /// <summary>The trigger that completes the stage.</summary>
    public BoxCollider passage = null!;

    public SceneObject playerPosition = null!;

    public WalkSurface navigation = null!;

    readonly WalkPath roomy = new(), shortest = new();
    Stage stage = null!;
    bool isOpen;

    public SceneObject GetPlayerPosition() => playerPosition;

    /// <summary>Until the gate opens, nothing can walk or land behind it.</summary>
    public void Setup(Stage ofStage)
    {
        const float behind = StageRecipe.GroundBehindGate;
        stage = ofStage;
        navigation.Cut(this, new(Object.TransformPoint(new(0, 0, behind / 2)).ToXZ(), new(StageText.ExitWidth, behind + 1), Object.EulerAngles.Y));
    }

    public void Open()
    {
        if (isOpen) return;
        isOpen = true;
        gate.Open();
        elevatorReady?.Play();
        SceneReferences.Audio?.MuffleDip(2500, 0.8f, 3.5f);
        barrier.IsEnabled = false;
        passage.IsEnabled = true;
        navigation.Mend(this);
        arrows.Open(FindArrowPath);
        Tween.Sequence(this).Append(Tween.Value(this, 0f, 1f, RingSeconds, SpreadRing).With(Ease.InOutSine)).Wait(RingPause).Repeat(RingCount);
    }

    /// <summary>Returns the path of the arrows that lead the player to the gate: the one with more room, if it is not much longer.</summary>
    WalkPath FindArrowPath()
    {
        var from = SceneReferences.Player?.Object.Position ?? stage.text.Start;
        navigation.FindPath(from, Object.Position, shortest, InputController.Shoulders);
        return navigation.FindPath(from, Object.Position, roomy, ArrowClearance) && roomy.Length <= MostDetour * shortest.Length ? roomy : shortest;
    }

    void SpreadRing(float spread)
    {
        rangeIndicator.SetRange(RingRadius * spread);
        var line = rangeIndicator.GetLineRenderer()!;
        line.Color = line.StartColor.WithAlpha(spread <= 0.1f ? RingOpacity * spread * 10 : RingOpacity * (1 - spread));
    }

    /// <summary>The agent goes through the gate. A fallen agent does so after its revival.</summary>
    public void Stayed(Collider other)
    {
        if (stage.state != StageState.STARTED || Player.Of(other) is not { } player) return;
        stage.FinishStage();
        FloatingTexts.Hide();
        arrows.Close();
        SceneReferences.Sounds.elevatorButton?.Play();
        player.movementController.LockTo(playerPosition, keepOffset: true);
        if (SceneReferences.CameraController is not { } view) return;
        view.SetAlternativeFollowTarget(Object);
        if (SceneReferences.LevelController!.runData.win) ShowWinner(player, view);
        else
        {
            player.visual.TurnTo(Rotations.Yaw(Object.EulerAngles.Y), RunSeconds / 4);
            playerPosition.MoveBy(Object.Forward * RunDistance, RunSeconds).StepTime();
        }
    }

    /// <summary>The agent comes back through the gate and cheers towards the player.</summary>
    void ShowWinner(Player player, CameraController view)
    {
        var figure = player.GetInChildren<AnimationController>();
        if (figure != null) (figure.forceSpeed, figure.forcedSpeedValue) = (true, ReturnSpeed);
        player.visual.TurnTo(Rotations.Yaw(Object.EulerAngles.Y + 180), ReturnSeconds / 2);
        MakeRoom(player.Object.Position - Object.Forward * ReturnDistance);
        playerPosition.MoveBy(Object.Forward * -ReturnDistance, ReturnSeconds).With(Ease.InOutSine).StepTime().Then(() =>
        {
            if (!figure.Exists()) return;
            figure.forceSpeed = false;
            figure.Cheer();
            player.visual.TurnTo(Rotations.Yaw(180), ReturnSeconds / 4);
        });
        // The drones fly behind the agent, so that they don't cover its face.
        player.GetInChildren<PlayerDroneLocation>()?.Object.MoveBy(Vector3.UnitZ * DronesBehind, ReturnSeconds);
        view.Object.MoveTo(Object.Position - Object.Forward * ReturnDistance / 2, ZoomSeconds).With(Ease.InOutSine);
        view.SetCameraDistance(VictoryCameraDistance, animate: true, ZoomSeconds);
    }

    /// <summary>Lets bodies, wrecks, fires and the things that enemies have lost vanish at once where the winner will cheer.</summary>
    static void MakeRoom(Vector3 winner)
    {
        foreach (var body in Scenes.Active.FindAll<HatAndRing>())
            if (IsNear(body.Hips)) body.Leave();
        SceneObject[] lost = [.. SceneReferences.Effects!.Children, .. Scenes.Active.FindAll<RollingRing>().Select(static ring => ring.Object),
            .. Scenes.Active.FindAll<DamageEntity>().Select(static danger => danger.Object),
            .. Scenes.Active.FindAll<Machine>().SelectMany(static machine => machine.Wreck)];
        foreach (var thing in lost)
            if (IsNear(thing)) thing.Active = false;

        bool IsNear(SceneObject thing) => Vector2.Distance(thing.Position.ToXZ(), winner.ToXZ()) < RoomForWinner;
    }
}

/// <summary>The area in front of the gate. When the agent enters it and the gate is open, the agent walks through the gate by itself.</summary>
public sealed class FinishNavigationTrigger : Component, ITouchListener
{
    bool triggered;

    public void Entered(Collider other)
    {
        if (triggered || Player.Of(other) == null || SceneReferences.LevelController is not { stageLoaded: true, currentStage: { } stage }) return;
        // After the last stage, the agent comes back through the gate. Then it cheers, and does not go again.
        if (!stage.IsFinishOpen() || stage.state != StageState.STARTED) return;
        triggered = true;
        SceneReferences.Input?.NavigateToPosition(stage.GetFinish()!.GetPlayerPosition().Position);
        FloatingTexts.Hide();
    }
}
