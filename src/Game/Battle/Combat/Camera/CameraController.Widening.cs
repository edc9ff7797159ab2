namespace Game;

// Widens the picture to show a distant miniboss, a distant target and, in an upright window, enemies that attack the agent.
public sealed partial class CameraController
{
    const float WidestFieldOfView = 48;

    // The picture narrows slowly. Otherwise it would pump at every step aside, because a distant target widens it only while the agent stands still.
    const float WidenTime = 0.5f, NarrowTime = 3;

    /// <summary>Enemies farther away than this do not widen the picture.</summary>
    const float FarthestShown = 14;

    const float MinibossWidensFrom = 6;
    const float MinibossWidestFrom = 11.5f;

    const float TargetWidensFrom = 9, TargetWidestFrom = 14;

    /// <summary>An enemy below the agent widens the picture earlier, because the agent stays below the texts at the top.</summary>
    const float RoomForTexts = 2;

    /// <summary>How far the picture is widened: from 0, the usual view, to 1, the widest.</summary>
    float widened;

    void Widen(Player player, bool showsTarget, bool instant)
    {
        var wanted = 0f;
        if (!alternativeTarget.Exists() && SceneReferences.LevelController?.currentStage is { } stage)
        {
            if (stage.HasLivingMiniboss) wanted = WidenForMiniboss(stage.GetMiniboss()!.Object.Position - player.Object.Position);
            if (showsTarget) wanted = MathF.Max(wanted, WidenForTarget(player.attackTarget!.Object.Position - player.Object.Position));
            if (cam.Aspect < 1) wanted = MathF.Max(wanted, WidenForAttackers(stage, player));
        }
        widened = float.Lerp(widened, wanted, instant ? 1 : 1 - MathF.Exp(-Time.Delta / (wanted > widened ? WidenTime : NarrowTime)));
        cam.FieldOfView = float.Lerp(BattleCamera.FieldOfView, WidestFieldOfView, widened);
    }

    static float WidenForMiniboss(Vector3 way)
    {
        var apart = GetNeededRoom(way);
        return apart < FarthestShown ? apart.RemapClamped(MinibossWidensFrom, MinibossWidestFrom, 0, 1) : 0;
    }

    static float WidenForTarget(Vector3 way) => GetNeededRoom(way).RemapClamped(TargetWidensFrom, TargetWidestFrom, 0, 1);

    static float GetNeededRoom(Vector3 way) => MathF.Max(way.Z, RoomForTexts - way.Z);

    float WidenForAttackers(Stage stage, Player player)
    {
        var aside = 0f;
        foreach (var enemy in stage.enemies)
        {
            if (!enemy.Exists() || !enemy.alive || enemy.attackTarget != player) continue;
            var way = enemy.Object.Position - player.Object.Position;
            if (way.Length() < FarthestShown) aside = MathF.Max(aside, MathF.Abs(way.X));
        }
        // The camera looks halfway between the agent and the enemy.
        var halfWidth = (aside + RoomAtSides * 2) / 2 / GetCameraDistance();
        return halfWidth.RemapClamped(HalfWidthPerMetre(BattleCamera.FieldOfView), HalfWidthPerMetre(WidestFieldOfView), 0, 1);
    }

    static float HalfWidthPerMetre(float fieldOfView) => MathF.Tan(float.DegreesToRadians(fieldOfView) / 2) * BattleCamera.LeastAspect;
}
