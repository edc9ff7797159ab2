/*
 * Leads a soldier through a repeating list of steps: walking, looking and waiting. Nothing here
 * runs by itself, so Act must be called in each frame of the patrol. It passes the current step to
 * Step, which moves on and clears the step's state once IsDone agrees.
 */
namespace Game;

public sealed class EnemyPatrol : Component
{
    const float LookTurnTime = 0.65f;
    const float ExactLook = 0.9999f;

    /// <summary>The soldier first tries to look exactly at a point. After this many seconds, a rough direction is enough.</summary>
    public float lookPrecisionTime = 2;

    public IReadOnlyList<PatrolStep> actions = [];

    AgentEnemy soldier = null!;
    int index;
    float elapsed;
    Vector3? randomLook;
    Vector3? lastPatrolLocation;

    protected override void Created() => soldier = GetInParents<AgentEnemy>()!;

    /// <summary>Continues the patrol for one frame. A soldier that has left its patrol first walks back.</summary>
    public void Act()
    {
        // The limit is a squared distance, so about 0.7 metres. The place is saved after each
        // patrol frame, so only movement outside the patrol exceeds it.
        if (lastPatrolLocation is { } post && Vector3.DistanceSquared(soldier.Object.Position, post) > 0.5f)
        {
            soldier.SetDestination(post);
            soldier.FaceTheWay();
            return;
        }
        // Wraps the index, and keeps it valid if a shorter list is assigned.
        if (actions.Count > 0) Step(actions[index %= actions.Count]);
        lastPatrolLocation = soldier.Object.Position;
    }

    void Step(PatrolStep step)
    {
        elapsed += Time.Delta;
        // After the limit, the demand falls by 1 a second: with 2 seconds, it is 0.5 at 2.5.
        var precision = elapsed > lookPrecisionTime ? lookPrecisionTime - elapsed + 1 : ExactLook;
        if (!IsDone(step, precision)) return;
        index++;
        elapsed = 0;
        randomLook = null;
    }

    bool IsDone(PatrolStep step, float precision)
    {
        switch (step.Action)
        {
            case PatrolAction.Walk:
                soldier.SetDestination(step.Place);
                soldier.FaceTheWay();
                return soldier.IsCurrentDestinationReached();
            case PatrolAction.Look or PatrolAction.LookAround:
                // The random point is kept until the step ends. A new one in each frame would keep
                // the soldier turning.
                var point = step.Action == PatrolAction.Look ? step.Place : randomLook ??= Object.Position + RandomSource.OnSphere.WithY(0);
                soldier.TurnTo(point, LookTurnTime);
                return soldier.IsLookingAt(point, precision);
            default:
                return elapsed >= step.Seconds;
        }
    }
}
