/*
 * Plays the opening of a stage, from placing the agent to handing over the controls. Setup has to
 * run first, because it stores the mode, stage and player that the later steps use, and blocks the
 * input. BeginSequence then branches on the mode: the agent is put straight on the spawn point, or
 * is carried in by playerMover, which leads through LiftArrived to StartSequenceDone. A miniboss
 * intro can come in between and delay the return of the input.
 */
namespace Game;

public enum StartMode
{
    /// <summary>The agent already stands in the stage. Used for the first stage of a level.</summary>
    NO_LIFT = 0,

    /// <summary>The agent runs in from outside.</summary>
    LIFT = 1,

    /// <summary>
    /// The agent stands on the spawn point at once. Unlike with NO_LIFT, a miniboss gets no intro.
    /// </summary>
    LIFT_NO_ANIM = 2,
}

/// <summary>Brings the agent into the stage, and introduces the stage's miniboss.</summary>
public sealed class StageStart : Component
{
    /// <summary>
    /// Seconds until the intro gives back camera and input. The miniboss itself stays disabled
    /// longer, until 2.75 seconds.
    /// </summary>
    public const float MINIBOSS_INTRO_TIME = 1.45f;

    /// <summary>Seconds from the start of a stage until the camera comes down and the agent runs in.</summary>
    public const float BeforeArrival = 0.15f;

    /// <summary>
    /// Both in seconds. With LIFT, StartSequenceDone comes 0.15 + 1.1 = 1.25 seconds after
    /// BeginSequence, or after 2.7 if there is a miniboss, whose intro adds 1.45.
    /// </summary>
    const float RunIn = 1.1f, BeforeIntro = 0.5f;

    public SceneObject spawnPoint = null!;

    /// <summary>The place outside the stage from which the agent runs in.</summary>
    public SceneObject playerLiftLocation = null!;

    public SceneObject playerMover = null!;

    StartMode mode;
    Stage stage = null!;
    Player player = null!;
    AnimationController? figure;

    public event Action? OnLiftArrived;
    public event Action? OnStartSequenceDone;

    static CameraController? View => SceneReferences.CameraController;

    public void Setup(StartMode startMode, Stage ofStage, Player forPlayer)
    {
        mode = startMode;
        stage = ofStage;
        player = forPlayer;
        figure = player.GetInChildren<AnimationController>();
        View?.SetAlternativeFollowTarget(null);
        View?.ResetCameraDistance(animate: false);
        PassInput(false);
        ForceFigure(null);
        player.movementController.Unlock();
        player.forcedMovement = false;
        if (mode == StartMode.LIFT) LookFromAbove();
    }

    /// <summary>Puts the camera high above the stage, as at the end of the <see cref="StageJourney"/>.</summary>
    void LookFromAbove()
    {
        View?.SetCameraDistance(StageJourney.Height, animate: false, 0);
        View?.SetAlternativeFollowTarget(spawnPoint);
        View?.InstantFollow();
    }

    public void BeginSequence()
    {
        SceneReferences.Sounds.stageArrive?.Play();
        switch (mode)
        {
            case StartMode.NO_LIFT:
                PlaceAtSpawn();
                if (stage.GetMiniboss() != null) After(BeforeIntro, PlayMinibossIntro);
                else PassInput(true);
                // Raised at once, even when the intro is still to come, so listeners can't take it
                // as a sign that the input is open.
                OnStartSequenceDone?.Invoke();
                break;
            case StartMode.LIFT:
                ComeFromOutside();
                break;
            case StartMode.LIFT_NO_ANIM:
                PlaceAtSpawn();
                PassInput(true);
                OnStartSequenceDone?.Invoke();
                break;
        }
    }

    void PlaceAtSpawn()
    {
        player.Teleport(spawnPoint.Position, continuous: false);
        View?.InstantFollow();
    }

    void ComeFromOutside()
    {
        player.forcedMovement = true;
        ForceFigure(speed: 0);
        player.Teleport(playerLiftLocation.Position, continuous: false);
        playerMover.Position = playerLiftLocation.Position;
        // From here the mover carries the agent, so it was first put on the agent's own place.
        player.movementController.LockTo(playerMover, keepOffset: false);
        player.visual.LocalRotation = Quaternion.Identity;
        After(BeforeArrival, LiftArrived);
    }

    public void LiftArrived()
    {
        OnLiftArrived?.Invoke();
        View?.ResetCameraDistance(animate: true);
        ForceFigure(speed: 1);
        // The run moves playerMover, not the agent, who is locked to it. What follows waits for
        // the end of this tween, so here the intro starts only after the run.
        playerMover.MoveTo(spawnPoint.Position, RunIn).With(Ease.OutSine).StepTime().OwnedBy(this).Then(() =>
        {
            if (stage.GetMiniboss() == null) StartSequenceDone();
            else
            {
                ForceFigure(speed: 0);
                PlayMinibossIntro();
                After(MINIBOSS_INTRO_TIME, StartSequenceDone);
            }
        });
    }

    public void StartSequenceDone()
    {
        PassInput(true);
        player.forcedMovement = false;
        ForceFigure(null);
        View?.SetAlternativeFollowTarget(null);
        player.movementController.Unlock();
        // Takes over the joystick's present state, so that input begun during the sequence counts
        // at once. Without a joystick it is false.
        player.inputActive = SceneReferences.Joystick?.inputStarted ?? false;
        OnStartSequenceDone?.Invoke();
    }

    public void PlayMinibossIntro()
    {
        var header = SceneReferences.UIDirector?.GetHeader<HeaderMiniboss>();
        if (BattleRules.Current.minibossAnimSkip)
        {
            View?.SetAlternativeFollowTarget(null);
            PassInput(true);
            header?.InstantIn();
            return;
        }
        // The stage must have a miniboss here. Both callers ask GetMiniboss before, and a new
        // caller has to do the same.
        var enemy = stage.GetMiniboss()!.Get<Enemy>()!;
        View?.FollowMiniboss();
        enemy.IsEnabled = false;
        enemy.Object.EulerAngles = new(0, 180, 0);
        if (enemy.Get<Entrance>() is { } entrance) entrance.Play();
        else enemy.GetInChildren<AnimationController>()?.ShowcaseReload();
        header?.AnimateIn();
        if (View is { } view)
        {
            var height = enemy.Get<Crown>()!.Height;
            Tween.Value(this, 0f, 1f, 0.5f, share => view.FaceMiniboss(height, share)).With(Ease.InOutSine);
            Tween.Value(this, 1f, 0f, 0.5f, share => view.FaceMiniboss(height, share)).With(Ease.InOutSine).After(MINIBOSS_INTRO_TIME);
        }
        After(0.45f, static () => SceneReferences.TimeScale?.AnimateHold(0.2f, 2.2f, 0.3f));
        After(MINIBOSS_INTRO_TIME, () =>
        {
            View?.SetAlternativeFollowTarget(null);
            PassInput(true);
        });
        // The input is back after 1.45 seconds but the enemy is enabled after 2.75, which leaves
        // the player a head start of 1.3 seconds.
        After(2.75f, () => enemy.IsEnabled = true);
    }

    protected override void Destroyed()
    {
        // If this component goes away during the run, StartSequenceDone may not come, and the
        // agent would stay in forced movement.
        if (player.Exists()) player.forcedMovement = false;
    }

    static void PassInput(bool passes)
    {
        if (SceneReferences.Input is { } input) input.allowPassInput = passes;
    }

    /// <summary>Animates the agent as if running at this speed. With null, the animation follows the agent's real movement again.</summary>
    void ForceFigure(float? speed)
    {
        if (figure == null) return;
        (figure.forceSpeed, figure.forcedSpeedValue) = (speed != null, speed ?? 0);
        (figure.forceGrounded, figure.forcedGroundedValue) = (speed != null, true);
    }
}
