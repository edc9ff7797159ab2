/*
 * While switched on, draws its arrows anew in each frame, flat at one height above the ground
 * plane.
 */
namespace Game;

/// <summary>F4 shows enemy patrols, and which door each floor plate opens.</summary>
public sealed class StageLines : Component
{
    const float Height = 0.3f;

    static readonly Color patrol = SignalColors.Agency, plate = Theme.Power;

    bool isOn;

    protected override void Frame()
    {
        if (Input.WentDown(Key.F4)) isOn = !isOn;
        if (!isOn) return;
        foreach (var soldier in Scenes.Active.FindAll<EnemyPatrol>())
        {
            var ways = soldier.actions.Where(static step => step.Action == PatrolAction.Walk).Select(static step => step.Place).ToList();
            // The remainder closes the loop: with three places the arrows run 0-1, 1-2 and 2-0. A
            // single place gives a zero shaft, which DrawArrow draws without a head.
            for (var i = 0; i < ways.Count; i++) Draw(ways[i], ways[(i + 1) % ways.Count], patrol);
        }
        foreach (var button in Scenes.Active.FindAll<PushButton>())
            if (button.target is { } door) Draw(button.Object.Position, door.Object.Position, plate);
    }

    /// <summary>
    /// Both ends get the same height, so the arrow stays level.
    /// </summary>
    static void Draw(Vector3 from, Vector3 to, Color color) => DrawArrow.ForDebug(from.WithY(Height), (to - from).WithY(0), color, headLength: 0.5f);
}
