namespace Game;

/// <summary>The way out: a gate that opens when no enemy is left. Going through the gate completes the stage.</summary>
public sealed class StageFinish : Component, ITouchListener
{
    /// <summary>How far the agent runs after the gate, in metres.</summary>
    const float RunOn = 5;

    /// <summary>How long the agent runs after the gate, in seconds.</summary>
    const float RunsOn = 0.8f;

    const float VictoryDistance = 9.5f, ComesNear = 2, StepOut = 2.6f, StepsOut = 0.9f, StepSpeed = 0.45f;

    /// <summary>Rings spread from the open gate over the stage, up to this many metres.</summary>
    const float RingReach = 40;
    const float RingSeconds = 2.5f, RingPause = 3;

    /// <summary>The greatest opacity of a ring.</summary>
    const float RingSeen = 0.6f;
    const int Rings = 5;

    /// <summary>The arrows lie at least this far from walls and cover, in metres.</summary>
    const float ArrowRoom = 0.7f;

    public StageGate gate = null!;
    public RangeIndicator rangeIndicator = null!;
    public ExitArrows arrows = null!;
    public SoundEffect? elevatorReady;

    /// <summary>Keeps the agent in while the gate is shut.</summary>
    public BoxCollider barrier = null!;

    /// <summary>Completes the stage when the agent enters. Off at first: the agent may already stand here when the stage is loaded.</summary>
    public BoxCollider passage = null!;

    public SceneObject playerPosition = null!;

    public WalkSurface navigation = null!;

    Stage stage = null!;
    bool isOpen;

    public SceneObject GetPlayerPosition() => playerPosition;

    public void Setup(Stage ofStage)
    {
        stage = ofStage;
        navigation.Cut(this, new(Object.Position.ToXZ(), new(StageText.ExitWidth, 1), Object.EulerAngles.Y));
    }

    public void Open()
    {
        if (isOpen) return;
        isOpen = true;
        gate.Open();
        elevatorReady?.Play();
        SceneReferences.Audio?.MuffleDip(2500, Mixer.OpenCutoff, 0.8f, 3.5f);
        barrier.IsEnabled = false;
        passage.IsEnabled = true;
        navigation.Mend(this);
        arrows.Open(FindWay());
        Tween.Sequence(this).Append(Tween.Value(this, 0f, 1f, RingSeconds, SpreadRing).With(Ease.InOutSine)).Wait(RingPause).Repeat(Rings);
    }

    /// <summary>The arrows lead from the player to the gate. If that way is too narrow for them, they lead from the stage's start.</summary>
    WalkPath FindWay()
    {
        var way = new WalkPath();
        if (SceneReferences.Player is not { } player || !navigation.FindPath(player.Object.Position, Object.Position, way, ArrowRoom))
            navigation.FindPath(stage.text.Start, Object.Position, way, ArrowRoom);
        return way;
    }

    void SpreadRing(float spread)
    {
        rangeIndicator.SetRange(RingReach * spread);
        var line = rangeIndicator.GetLineRenderer()!;
        line.Color = line.StartColor.WithAlpha(spread <= 0.1f ? RingSeen * spread * 10 : RingSeen * (1 - spread));
    }

    public void Entered(Collider other)
    {
        if (Player.Of(other) is not { } player) return;
        stage.FinishStage();
        arrows.Close();
        SceneReferences.Sounds.elevatorButton?.Play();
        player.movementController.LockTo(playerPosition, keepOffset: true);
        if (SceneReferences.CameraController is not { } view) return;
        view.SetAlternativeFollowTarget(Object);
        if (SceneReferences.LevelController!.runData.win) ShowWinner(player, view);
        else
        {
            player.visual.TurnTo(Rotations.Yaw(Object.EulerAngles.Y), RunsOn / 4);
            playerPosition.MoveBy(Object.Forward * RunOn, RunsOn).StepTime();
        }
    }

    /// <summary>The agent turns round, walks back into the stage and cheers, while the camera comes near.</summary>
    void ShowWinner(Player player, CameraController view)
    {
        var figure = player.GetInChildren<AnimationController>();
        if (figure != null) (figure.forceSpeed, figure.forcedSpeedValue) = (true, StepSpeed);
        player.visual.TurnTo(Rotations.Yaw(Object.EulerAngles.Y + 180), StepsOut / 2);
        playerPosition.MoveBy(Object.Forward * -StepOut, StepsOut).With(Ease.InOutSine).StepTime().Then(() =>
        {
            if (!figure.Exists()) return;
            figure.forceSpeed = false;
            figure.Cheer();
        });
        view.Object.MoveTo(Object.Position - Object.Forward * StepOut / 2, ComesNear).With(Ease.InOutSine);
        view.SetCameraDistance(VictoryDistance, animate: true, ComesNear);
    }
}

/// <summary>Makes the agent walk on through the open gate by itself.</summary>
public sealed class FinishNavigationTrigger : Component, ITouchListener
{
    const float LabelsFade = 0.15f;

    bool triggered;

    public void Entered(Collider other)
    {
        if (triggered || Player.Of(other) == null || SceneReferences.LevelController is not { stageLoaded: true, currentStage: { } stage }) return;
        if (!stage.IsFinishOpen()) return;
        triggered = true;
        SceneReferences.Input?.NavigateToPosition(stage.GetFinish()!.GetPlayerPosition().Position);
        SceneReferences.WorldCanvas?.Get<CanvasGroup>()?.FadeTo(0, LabelsFade);
    }
}
