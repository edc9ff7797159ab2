namespace Game;

/// <summary>
/// Shows the health of a miniboss at the top of the window. When the miniboss falls, time slows down and all other enemies fall too.
/// </summary>
public sealed class MinibossHealthbar : HealthbarBase
{
    /// <summary>The pace of time when a miniboss falls.</summary>
    const float FallPace = 0.15f;

    /// <summary>How many real seconds the slow motion lasts when a miniboss falls.</summary>
    const float FallHold = 1.25f;

    /// <summary>How many real seconds the return to normal speed takes.</summary>
    const float FallReturn = 1.5f;

    /// <summary>The nearest enemies fall first. Each metre from the miniboss delays an enemy's fall by this many real seconds.</summary>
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
