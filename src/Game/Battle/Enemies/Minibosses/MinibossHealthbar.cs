namespace Game;

/// <summary>Shows the health of a miniboss at the top of the window instead of over its head. When it falls, time slows, the camera shows it, and all other enemies fall with it.</summary>
public sealed class MinibossHealthbar : HealthbarBase
{
    /// <summary>Of its fall, in real seconds.</summary>
    const float FallPace = 0.15f, FallHold = 1.25f, FallReturn = 1.5f;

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
        SceneReferences.LevelController?.currentStage?.KillAllAliveEnemies();
        header?.HideHealthbar();
    }
}
