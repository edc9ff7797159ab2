namespace Game;

/// <summary>Widens the picture to show a distant miniboss and, in an upright window, enemies that attack the agent.</summary>
public sealed partial class CameraController
{
    /// <summary>The field of view of the widest picture.</summary>
    const float WidestView = 48;

    /// <summary>The time constant of the widening, in seconds.</summary>
    const float Widening = 0.5f;

    /// <summary>The picture does not widen for enemies that are farther than this many metres from the agent.</summary>
    const float FarthestShown = 14;

    /// <summary>The picture begins to widen when a miniboss is this many metres from the agent along the z axis.</summary>
    const float WidensFrom = 6;

    /// <summary>The picture is widest when a miniboss is this many metres from the agent along the z axis.</summary>
    const float WidestFrom = 11.5f;

    /// <summary>From 0, the usual picture, to 1, the widest.</summary>
    float widened;

    void Widen(Player player, bool instant)
    {
        var wanted = 0f;
        if (!alternativeTarget.Exists() && SceneReferences.LevelController?.currentStage is { } stage)
        {
            if (stage.HasLivingMiniboss) wanted = WidenForMiniboss(stage.GetMiniboss()!.Object.Position - player.Object.Position);
            // Only an upright window is too narrow for enemies at the agent's side.
            if (cam.Aspect < 1) wanted = MathF.Max(wanted, WidenForAttackers(stage, player));
        }
        widened = float.Lerp(widened, wanted, instant ? 1 : 1 - MathF.Exp(-Time.Delta / Widening));
        cam.FieldOfView = float.Lerp(BattleCamera.FieldOfView, WidestView, widened);
    }

    static float WidenForMiniboss(Vector3 way)
    {
        var apart = MathF.Abs(way.Z);
        return apart < FarthestShown ? apart.RemapClamped(WidensFrom, WidestFrom, 0, 1) : 0;
    }

    float WidenForAttackers(Stage stage, Player player)
    {
        var aside = 0f;
        foreach (var enemy in stage.enemies)
        {
            if (!enemy.Exists() || !enemy.alive || enemy.attackTarget != player) continue;
            var way = enemy.Object.Position - player.Object.Position;
            if (way.Length() < FarthestShown) aside = MathF.Max(aside, MathF.Abs(way.X));
        }
        // The camera looks at a point halfway between the agent and the enemy.
        var wanted = (aside + Beside + 1) / 2 / GetCameraDistance();
        return wanted.RemapClamped(SideOf(BattleCamera.FieldOfView), SideOf(WidestView), 0, 1);
    }

    /// <summary>Half the picture's width at a distance of 1 metre, in a narrow window.</summary>
    static float SideOf(float fieldOfView) => MathF.Tan(float.DegreesToRadians(fieldOfView) / 2) * BattleCamera.LeastAspect;
}
