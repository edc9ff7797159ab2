/*
 * Mirrors the actor's health in a bar in the header and turns the actor's death into the end of
 * the fight. A health change writes the lost share at once, and the late frame then draws the
 * white share after it. Without that header nothing is drawn, yet the slow motion and the other
 * enemies' deaths still happen.
 */
namespace Game;

/// <summary>Shows the health of a miniboss in the header. When the miniboss dies, time slows down and all other enemies die too.</summary>
public sealed class MinibossHealthbar : HealthbarBase
{
    const float SlowTimeScale = 0.15f, SlowHold = 1.25f, SlowReturn = 1.5f;
    const float FallDelayPerMetre = 0.09f;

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
        if (!BattleRules.Current.minibossAnimSkip)
        {
            SceneReferences.TimeScale?.AnimateHold(SlowTimeScale, SlowHold, SlowReturn, Ease.InExpo);
            SceneReferences.CameraController?.ShowFall(actor.Object.Position);
        }
        if (SceneReferences.LevelController?.currentStage is { } stage)
        {
            // The delays must be set before the kill below, since this loop passes over enemies
            // that are no longer alive. An enemy 10 metres away falls 0.9 seconds late.
            foreach (var other in stage.enemies)
                if (other.alive && other.GetInChildren<Ragdoll>() is { } body)
                    body.FallsLate = Vector3.Distance(other.Object.Position, actor.Object.Position) * FallDelayPerMetre;
            stage.KillAllAliveEnemies();
        }
        header?.HideHealthbar();
    }
}
