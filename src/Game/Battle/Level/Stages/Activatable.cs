/*
 * Opens and shuts doors and keeps the walkable ground in step with them. SetActivatedAction opens
 * a door at once, but on release it only starts a delay. Frame does what has to wait: it blocks
 * the ground beside an open door and shuts the door, each only when no living fighter is in the
 * way. The subclasses supply the shut pose and the movement.
 */
namespace Game;

/// <summary>A door that is open while its plate in the floor is pressed, and for some seconds longer.</summary>
public abstract class Activatable : Component
{
    // In metres.
    const float RoomWhenShut = 0.7f, RoomWhenOpen = 0.3f;

    const float StaysOpen = 5;

    public float openTime = 0.5f;
    public float closeTime = 0.5f;

    public SceneObject? target;

    /// <summary>The ground under the door when it is shut, and when it has slid open. <c>Open</c> is null for doors that turn.</summary>
    public (WalkSurface Surface, StageArea Shut, StageArea? Open)? way;

    bool blocksLater, shutsLater;
    float shutsAt;

    protected SceneObject Moving => target ?? Object;

    protected override void Created() => Block(way?.Shut);

    /// <summary>
    /// A release at 10 s lets the door shut from 15 s on. Pressing again before that clears
    /// shutsLater, so the door stays open.
    /// </summary>
    public void SetActivatedAction(bool activated)
    {
        (shutsLater, shutsAt) = (!activated, Time.Now + StaysOpen);
        if (!activated) return;
        blocksLater = true;
        Block(null);
        Tween.Kill(Moving);
        Move(activated: true, openTime);
    }

    protected override void Frame()
    {
        // The door may slide onto ground where somebody stands, so that ground is cut only once it
        // is free.
        if (blocksLater && way?.Open is { } aside && !IsTaken(aside, RoomWhenOpen))
        {
            blocksLater = false;
            Block(aside);
        }
        // Tested again in each frame, so a fighter in the doorway holds the door open beyond the
        // delay.
        if (!shutsLater || Time.Now < shutsAt || way is { } known && IsTaken(known.Shut, RoomWhenShut)) return;
        blocksLater = shutsLater = false;
        Block(way?.Shut);
        Tween.Kill(Moving);
        Move(activated: false, closeTime);
    }

    void Block(StageArea? ground)
    {
        if (ground is { } area) way?.Surface.Cut(this, new(area.Centre.ToXZ(), area.Size));
        else way?.Surface.Mend(this);
    }

    static bool IsTaken(StageArea ground, float room)
    {
        if (SceneReferences.LevelController?.currentStage is not { } stage) return false;
        foreach (var enemy in stage.enemies)
            if (enemy.Exists() && enemy.alive && IsIn(enemy)) return true;
        return SceneReferences.Player is { } player && IsIn(player);

        bool IsIn(Component fighter)
        {
            var place = fighter.Object.Position - stage.Object.Position;
            // The distance is 0 inside the area. A fighter 0.5 m away stops the door from shutting
            // (0.7) but not the cut beside it (0.3).
            return Vector3.Distance(ground.Clamp(place), place) < room;
        }
    }

    protected abstract void Move(bool activated, float seconds);
}

/// <summary>A door that slides.</summary>
public sealed class ActivatableMover : Activatable
{
    /// <summary>
    /// The start is the shut pose and the goal the open one, both relative to the parent of Moving.
    /// </summary>
    public Vector3 startingPosition, goalPosition;

    protected override void Created()
    {
        base.Created();
        Moving.LocalPosition = startingPosition;
    }

    protected override void Move(bool activated, float seconds) =>
        Moving.MoveLocalTo(activated ? goalPosition : startingPosition, seconds).With(Ease.OutQuad).StepTime();
}

/// <summary>A door that turns.</summary>
public sealed class ActivatableRotator : Activatable
{
    public Vector3 startingRotation, goalRotation;

    protected override void Created()
    {
        base.Created();
        Moving.LocalEulerAngles = startingRotation;
    }

    protected override void Move(bool activated, float seconds) =>
        Moving.TurnLocalTo(activated ? goalRotation : startingRotation, seconds).With(Ease.OutQuad).StepTime();
}
