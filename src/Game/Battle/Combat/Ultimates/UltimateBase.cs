namespace Game;

/// <summary>An agent's ultimate: a strong ability that must charge first. It charges when the agent or an enemy takes damage.</summary>
public abstract class UltimateBase : Component, IUltimate
{
    /// <summary>The ultimate is ready at 1.</summary>
    public float charge;

    public bool active;

    protected Actor owner = null!;
    protected internal int combatPower;

    protected Player Player => (Player)owner;

    protected override void Created()
    {
        owner = GetInParents<Actor>()!;
        combatPower = GameUtils.GetCombatPower();
        owner.OnClampedDamageTaken += Owner_OnClampedDamageTaken;
        owner.OnDied += Owner_OnDied;
        if (SceneReferences.LevelController is not { } level) return;
        level.OnEnemyTakenClampedDamage += LevelController_OnEnemyTakenClampedDamage;
        level.OnStageCompleted += BreakOff;
        level.OnLevelCompleted += BreakOff;
    }

    public float GetCharge() => charge;

    public void SetCharge(float amount) => charge = amount;

    public void AddCharge(float amount)
    {
        if (!active) charge += amount;
    }

    public bool IsCharged() => charge >= 1;

    public float GetChargeProgress() => Math.Clamp(charge, 0, 1);

    public virtual bool CanAct() => owner.alive && SceneReferences.Input is { allowPassInput: true };

    public virtual bool CanClick() => IsCharged() && CanAct();

    public virtual void OnClick()
    {
        if (!CanClick()) return;
        active = true;
        charge = 0;
        Player.SetTargetingActive(true);
        Player.visual.GetInChildren<Animator>()?.Play("Ultimate");
        Muffle(750, dipSeconds: 0.1f, restoreSeconds: 0.75f);
    }

    // ---- What the button shows while the ultimate runs

    public virtual bool ClickableWhenActive() => false;

    /// <summary>Returns how much of the running ultimate is left, from 1 down to 0.</summary>
    public virtual float GetActiveProgress() => 1;

    public virtual string? GetActiveText() => null;

    /// <summary>Returns an instruction that the player sees while the ultimate runs, or null if none is needed.</summary>
    public virtual string? GetInfoText() => null;

    // ---- For the subclasses

    protected virtual void BreakOff() => active = false;

    protected virtual void Owner_OnDied() => BreakOff();

    protected HitInfo GenerateHit(float multiplier) => new()
    {
        damage = (1 + owner.mods.GetValue(ModificationType.DAMAGE_BUFF) / 100) * combatPower * multiplier,
        owner = owner,
    };

    protected static void Muffle(float dip, float dipSeconds, float restoreSeconds) =>
        SceneReferences.Audio?.MuffleDip(dip, dipSeconds, restoreSeconds);

    void Owner_OnClampedDamageTaken(float damage, HitInfo hit, Actor damaged) =>
        AddCharge(Math.Max(0, damage) / owner.maxHealth * Corvane.gameConfig.ultimate_charge_player_health);

    void LevelController_OnEnemyTakenClampedDamage(Enemy enemy, float damage) =>
        AddCharge(GameUtils.GetUltimateChargeForDamage(damage, enemy));
}
