/*
 * Decides whether a hit on the agent counts, how much it hurts, and what follows a death or a
 * revival. Hit first turns away hits that must not count, then lets the base class handle the rest
 * and compares alive before and after, so that only the hit that kills is reported. The handlers
 * at the end add the camera shake, vibration and slow motion, and Started subscribes them.
 */
namespace Game;

public sealed partial class Player
{
    /// <summary>An agent with more than this share of the full health survives any single hit.</summary>
    const float LastStand = 0.2f;
    const float LeastPush = 0.01f;

    float invulnerableUntil = -1;

    public Enemy? FelledBy { get; private set; }

    /// <summary>Returns the killer's greeting, such as "Kind regards, Barber", or "" if no named enemy killed the agent.</summary>
    public string GetRegards() => FelledBy?.GetTitle() is { Length: > 0 } name ? LocalizedUIText.GetString("kind_regards", name) : "";

    public bool IsAcceptingHealthPickups() => health + incomingHealing < maxHealth;

    public void SetTimedInvulnerability(float duration, bool shorten)
    {
        var until = Time.Now + duration;
        // Without shorten the later end wins: at time 5, a duration of 2 leaves an end of 10 as it
        // is, while shorten moves it to 7.
        invulnerableUntil = shorten ? until : Math.Max(until, invulnerableUntil);
    }

    /// <summary>
    /// A level that has no current stage counts as between stages too. Without a level the answer
    /// is false, so hits count.
    /// </summary>
    static bool IsBetweenStages =>
        SceneReferences.LevelController is { } level && level.currentStage?.state is not (StageState.STARTED or StageState.FAILED);

    public override bool Hit(HitInfo hit)
    {
        // Nothing hurts the agent between stages, because the game offers no revival there.
        if (IsBetweenStages) return false;
        if (Corvane.gameConfig.player_invulnerable_enemies_dead == 1
            && SceneReferences.LevelController?.currentStage is { } stage && stage.AreAllEnemiesDead()) return false;
        if (invulnerableUntil >= Time.Now) return false;
        var wasAlive = alive;
        var isTaken = base.Hit(hit);
        if (wasAlive && !alive) ReportDeath(hit);
        // The base class has handled the hit by now, so this modifier only drops the push and
        // makes the result false.
        if (mods.Has(ModificationType.INVULNRABLE)) return false;
        if (hit.pushForce.LengthSquared() > LeastPush) movementController.Push(hit.pushForce);
        return isTaken;
    }

    public override float CalculateDamage(HitInfo hit)
    {
        hit.damage = agent.ApplyDamageReduction(hit.damage);
        var damage = base.CalculateDamage(hit);
        // With health 50 of 100 and damage 60, the result is 50 * 0.8 = 40. With health 20 of 100
        // the share isn't above LastStand, so the damage stays whole and can kill.
        return damage >= health && health / maxHealth > LastStand ? health * (1 - LastStand) : damage;
    }

    public override void Revive()
    {
        ResetHealth();
        // An agent that is still alive only gets its health back. The steps below undo a death.
        if (alive) return;
        base.Revive();
        visual.GetInChildren<Ragdoll>()?.SetInactive();
        alive = true;
        FelledBy = null;
        if (hitbox.Exists()) hitbox.Active = true;
        mods.Add(ModificationType.INVULNRABLE, 1, Corvane.gameConfig.revive_invulnrability_time, this);
        SetupWeaponInitialStates();
        attackRangeVisual?.Show();
    }

    void ResetHealth()
    {
        health = maxHealth;
        RaiseHealthChanged();
    }

    void ReportDeath(HitInfo hit)
    {
        FelledBy = hit.owner as Enemy;
        var killer = FelledBy?.type ?? EnemyType.None;
        if (SceneReferences.LevelController is not { } level)
            AnalyticsEvents.SendEvent_death("NO_CONTEXT", "", killer, agent.agentId, cp: 0, rcp: 0, seconds: 0);
        else
            AnalyticsEvents.SendEvent_death(level.GetCurrentAnalyticsContext(), level.data.currentStageId.ToString(), killer,
                agent.agentId, level.data.tracking.playerCP, level.data.tracking.recommendedCP,
                seconds: (int)(Clock.UnixSeconds - level.runData.startTimestamp));
    }

    void Player_OnHit(HitInfo hit)
    {
        SceneReferences.CameraController?.Shake(HitShake);
        HapticFeedback.Play(1);
    }

    void Player_OnDied()
    {
        SceneReferences.TimeScale?.AnimateHold(DeathTimeScale, DeathHold, DeathReturn, Ease.InExpo);
        attackRangeVisual?.Hide(withAnimation: true);
        if (fallFX != null) ObjectPool.Show(fallFX, Object.Position);
    }
}
