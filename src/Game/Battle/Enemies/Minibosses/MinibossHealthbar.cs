namespace Game;

/// <summary>
/// Shows the health of a miniboss at the top of the window instead of over its head. When the miniboss falls, time slows, the camera shows
/// it, and all other enemies fall after it.
/// </summary>
public sealed class MinibossHealthbar : HealthbarBase
{
    /// <summary>Slow motion at the fall of a miniboss: its pace, and the real seconds for which it lasts and in which it ends.</summary>
    const float FallPace = 0.15f, FallHold = 1.25f, FallReturn = 1.5f;

    /// <summary>The other enemies fall one after the other, the nearest first: real seconds for each metre.</summary>
    const float FallsOn = 0.09f;

    HeaderMiniboss? header;

    protected override void Created()
    {
        base.Created();
        header = SceneReferences.UIDirector?.GetHeader<HeaderMiniboss>();
    }

    protected override void OnActorHealthChanged(float change)
    {
        if (header == null) return;
        header.bar.fill = 1 - actor.health / actor.maxHealth;
        Unsettle();
    }

    protected override void LateFrame()
    {
        if (header == null) return;
        header.bar.whiteFill = Follow(header.bar.fill, header.bar.whiteFill);
        header.bar.isShielded = actor.mods.Has(ModificationType.INVULNRABLE);
    }

    protected override void OnDeath()
    {
        if (SceneReferences.DebugUI is not { data.minibossAnimSkip: true })
        {
            SceneReferences.TimeScale?.AnimateHold(FallPace, FallHold, FallReturn, Ease.InExpo);
            SceneReferences.CameraController?.ShowFall(actor.Object.Position);
        }
        if (SceneReferences.LevelController?.currentStage is { } stage)
        {
            foreach (var other in stage.enemies)
                if (other.alive && other.GetInChildren<Ragdoll>() is { } body)
                    body.FallsLate = Vector3.Distance(other.Object.Position, actor.Object.Position) * FallsOn;
            stage.KillAllAliveEnemies();
        }
        header?.HideHealthbar();
    }
}
