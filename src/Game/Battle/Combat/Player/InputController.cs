namespace Game;

/// <summary>Passes the player's input to the agent. At the exit of a stage, it makes the agent walk on by itself.</summary>
public sealed class InputController : Component
{
    /// <summary>How much room the agent needs on each side, in metres.</summary>
    public const float Shoulders = 0.4f;

    const float ArrivedWithin = 0.5f, CornerWithin = 0.15f, OnGround = 0.1f;
    const float RestsAfter = 0.15f;

    /// <summary>Raised when the player touches or clicks the stage. The argument is the touched point on the ground or on a wall.</summary>
    public event Action<Vector3>? OnFingerDownWorld;
    public event Action<Vector3>? OnFingerHoldWorld;
    public event Action<Vector3>? OnFingerUpWorld;

    public bool autoNavigate;

    /// <summary>True once the agent stands in a stage, until the agent goes through its gate. False while a miniboss is introduced.</summary>
    public bool allowPassInput;

    readonly HashSet<int> fingersOnStage = [];

    Player player = null!;
    Vector3 navigationTarget;
    readonly WalkPath path = new();
    int corner;
    float lastPush;

    static JoystickController? Joystick => SceneReferences.Joystick;

    protected override void Started()
    {
        player = SceneReferences.Player!;
        player.OnDied += StopNavigating;
        player.OnTeleported += Player_OnTeleported;
        if (Joystick is { } joystick)
        {
            joystick.OnJoystickActive += JoystickController_OnJoystickActive;
            joystick.OnInputStart += JoystickController_OnInputStart;
            joystick.OnInputFinish += JoystickController_OnInputFinish;
        }
        if (SceneReferences.LevelController is not { } level) return;
        level.OnStageCompleted += LevelController_OnStageCompleted;
        level.OnLevelCompleted += LevelController_OnStageCompleted;
        level.OnStageLoaded += PrepareForStage;
    }

    public void NavigateToPosition(Vector3 position)
    {
        autoNavigate = true;
        navigationTarget = position;
        FindWay();
    }

    public void SetJoystickEnabled(bool usable)
    {
        if (Joystick is { } joystick) joystick.Object.Active = usable;
    }

    public bool FindHovered(out Vector3 place)
    {
        place = default;
        return Input.Held.Count == 0 && Input.Position != Vector2.Zero && InterfaceEvents.ElementAt(Input.Position) == null
            && FindPointedAt(Input.Position, out place);
    }

    /// <summary>Finds the ground that the player sees there, or otherwise the thing that stands there.</summary>
    static bool FindPointedAt(Vector2 screen, out Vector3 place)
    {
        place = default;
        if (SceneReferences.CameraController?.cam is not { } camera) return false;
        var ray = camera.RayThrough(screen);
        place = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
        // The ray alone would hit the front wall, which is higher than it looks.
        return Navigation.Nearest(place, OnGround, out _) || GameUtils.RaycastEnvironment(ray, out place);
    }

    protected override void Frame() => TellFingers();

    /// <summary>Leads the agent along its path. In a long frame, the agent would run past the corners.</summary>
    protected override void FixedStep()
    {
        if (!autoNavigate) return;
        var place = player.Object.Position.ToXZ();
        if (Vector2.Distance(navigationTarget.ToXZ(), place) < ArrivedWithin)
        {
            autoNavigate = false;
            player.movementController.SetInput(Vector2.Zero);
            return;
        }
        while (corner < path.Corners.Count && Vector2.Distance(path.Corners[corner].ToXZ(), place) < CornerWithin) corner++;
        var way = (corner < path.Corners.Count ? path.Corners[corner] : navigationTarget).ToXZ() - place;
        player.movementController.SetInput(Vector2.Normalize(way));
        player.input = Vector2.Zero;
    }

    void JoystickController_OnJoystickActive(Vector2 push)
    {
        // A held joystick would only cover the miniboss that is introduced, or the page after the agent's fall.
        if (!allowPassInput || !player.alive) Joystick?.JoystickBackground.Object.Active = false;
        if (autoNavigate || !allowPassInput) return;
        // The same keys choose a button of the pause menu.
        if (GameUtils.IsPaused) push = Vector2.Zero;
        if (push != Vector2.Zero) lastPush = Time.Now;
        else if (Time.Now > lastPush + RestsAfter)
        {
            Rest();
            return;
        }
        if (!player.inputActive) JoystickController_OnInputStart();
        player.input = ToCameraSpace(push);
        player.movementController.SetInput(push);
    }

    /// <summary>Stops the agent, because agents shoot only while they stand still.</summary>
    void Rest()
    {
        player.inputActive = false;
        player.movementController.SetInput(Vector2.Zero);
    }

    void JoystickController_OnInputStart()
    {
        lastPush = Time.Now;
        if (allowPassInput) player.inputActive = true;
    }

    void JoystickController_OnInputFinish() => player.inputActive = false;

    void LevelController_OnStageCompleted()
    {
        StopNavigating();
        allowPassInput = player.inputActive = false;
        player.movementController.SetInput(Vector2.Zero);
    }

    void PrepareForStage()
    {
        StopNavigating();
        player.inputActive = Joystick?.inputStarted ?? false;
    }

    void StopNavigating() => autoNavigate = false;

    /// <summary>An ultimate has carried the agent away from its path.</summary>
    void Player_OnTeleported(bool continuous) => FindWay();

    void FindWay()
    {
        Navigation.FindPath(player.Object.Position, navigationTarget, path, Shoulders);
        corner = 0;
    }

    static Vector2 ToCameraSpace(Vector2 push) =>
        push.Rotate(-(SceneReferences.CameraController?.cam.Object.EulerAngles.Y ?? 0));

    void TellFingers()
    {
        foreach (var pointer in Input.Pointers)
            switch (pointer.Phase)
            {
                case PointerPhase.Down when InterfaceEvents.ElementAt(pointer.Position) == null:
                    fingersOnStage.Add(pointer.Pointer);
                    Tell(OnFingerDownWorld, pointer.Position);
                    break;
                case PointerPhase.Up when fingersOnStage.Remove(pointer.Pointer):
                    Tell(OnFingerUpWorld, pointer.Position);
                    break;
                case PointerPhase.Cancel:
                    fingersOnStage.Remove(pointer.Pointer);
                    break;
            }
        foreach (var held in Input.Held)
            if (fingersOnStage.Contains(held.Pointer)) Tell(OnFingerHoldWorld, held.Position);
    }

    static void Tell(Action<Vector3>? listeners, Vector2 screen)
    {
        if (listeners != null && FindPointedAt(screen, out var place)) listeners(place);
    }
}
