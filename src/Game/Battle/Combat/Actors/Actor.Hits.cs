/*
 * Takes a hit from its arrival to its consequences. Hit lets handlers, invulnerability and dodging
 * stop it, then TakeDamage works out the damage, spends shields before health, settles death and
 * applies the lasting effects. The HitInfo is changed on the way, so later steps and listeners see
 * the final damage. The steps share health, shield, alive and mods, and their order matters:
 * effects and OnHit come after death is settled and can tell a killing hit by alive. Apart from
 * this path, Mods_OnModApplied switches off the hitbox's colliders during invulnerability.
 */
namespace Game;

public abstract partial class Actor
{
    const float BodyHitSpread = 0.2f;
    /// <summary>
    /// A hit thaws a frozen actor only after the freeze has run this long, so quick follow-up hits
    /// don't end it at once.
    /// </summary>
    const float LeastFreezeTime = 0.5f;
    const float BonusEffectTime = 3;
    const float ChanceStunTime = 2;

    /// <summary>
    /// Returns false if a handler, invulnerability or a dodge stopped the hit. True does not mean
    /// lost health: it is also returned when a shield took everything or the debug rules protect
    /// the actor.
    /// </summary>
    public virtual bool Hit(HitInfo hit)
    {
        // The first handler that returns true ends the hit, and later handlers don't see it.
        // Handlers must not change the list while it is being walked, or the loop throws.
        foreach (var handler in preHitHandlers)
            if (handler.HandlePreHit(this, hit)) return false;

        // Runs before the checks for invulnerability and dodging, so the attacker's improvements
        // also hear of hits that then do nothing.
        hit.owner?.improvements.OnTargetHit(hit, this);
        if (mods.Has(ModificationType.INVULNRABLE)) return false;
        if (Dodges(hit))
        {
            SceneReferences.DamageNumbers?.SpawnText(Object, LocalizedUIText.GetString("dodge"));
            return false;
        }

        // Read before the damage, which may use up the shield. A hit of 20 on a shield of 5 still
        // sounds like a hit on a shield.
        var isShielded = shield + mods.GetShieldTotal() > 0;
        if (alive && !IsDebugInvulnerable()) TakeDamage(hit);
        else if (!alive && absorbingBullets)
        {
            // Called only for its changes to the hit, so that the number shown is the final one.
            // The dead actor loses nothing.
            CalculateDamage(hit);
            SceneReferences.DamageNumbers?.ShowDamageNumbers(Object, hit, this, false);
        }

        // Raised after TakeDamage, so for a killing hit OnDied comes first. Ragdoll needs this
        // order: the body is limp by then and the same hit can push it.
        OnHit?.Invoke(hit);
        sfxHurt?.PlayAt(Object.Position, 1);
        if (bodyHitFX != null && hit.direction.Length() > 0.1f)
        {
            SpawnBodyHitEffect(hit.direction);
            SoundOf(hit, isShielded)?.PlayAt(Object.Position, 1);
        }
        return true;
    }

    /// <summary>
    /// Applies all bonuses and resistances to a hit, and returns its damage. A second call for the same hit would apply them again.
    /// </summary>
    public virtual float CalculateDamage(HitInfo hit)
    {
        // The attacker's bonuses come first, so the target's resistances below act on the raised
        // damage. Hits without an owner skip them.
        if (hit.owner is { } attacker)
        {
            attacker.improvements.ModifyDamageDealt(hit, this);
            attacker.improvements.RollExplosiveInstaKill(ref hit.isLethal, hit, this);
        }
        improvements.ModifyDamageTaken(hit);
        // This value is in percent, the resistances below are fractions. With 25 here and a
        // resistance of 0.25, 100 damage becomes 125 and then 93.75.
        hit.damage *= 1 + mods.GetValue(ModificationType.TAKE_INCREASED_DAMAGE) / 100;
        hit.damage *= 1 - mods.GetValue(ModificationType.RESIST_DAMAGE);
        if (hit.damageKind == DamageKind.Explosive) hit.damage *= 1 - mods.GetValue(ModificationType.RESIST_EXPLOSIVES);
        if (hit.weaponData?.IsSingleShotCategory() ?? false)
            hit.damage *= 1 + mods.GetValue(ModificationType.INC_DAMAGE_FROM_AUTOMATICS);
        // Stays last so that no resistance lowers the lethal amount.
        if (hit.isLethal) hit.damage = GetLethalDamage(hit.damage);
        return hit.GetTotalDamage();
    }

    /// <summary>
    /// With health 40 and shield 10 this is 51. The damage worked out so far is ignored here, but
    /// an override can use it.
    /// </summary>
    public virtual float GetLethalDamage(float damage) => health + shield + 1;

    /// <summary>
    /// The check of alive lets OnDied be raised only once per death, and alive is cleared first so
    /// that listeners already see a dead actor.
    /// </summary>
    public virtual void LostAllHealth()
    {
        if (!alive) return;
        alive = false;
        SetAbsorbingBullets(true);
        Scene.After(AbsorbingTimeAfterDeath, () =>
        {
            // By now the actor may have been removed or revived. A living one must keep its
            // hitbox.
            if (this.Exists() && !alive) SetAbsorbingBullets(false);
        });
        OnDied?.Invoke();
        gotKilled?.Play(1);
        if (killedSfxDip)
            SceneReferences.Audio?.UiMuffleDip(dip: 1200, dipSeconds: 0.15f, restoreSeconds: 1.75f, hold: 0);
    }

    public bool IsDebugInvulnerable() =>
        this is Player ? BattleRules.Current.playerInvulnerable : BattleRules.Current.enemiesInvulnerable;

    /// <summary>
    /// Damage over time and explosions can't be dodged, and a stunned or frozen actor can't dodge.
    /// Otherwise each chance is rolled separately until one succeeds: 0.2 and 0.1 together give
    /// 0.28. ROLL_DODGE fails against snipers but works on hits without weapon data.
    /// </summary>
    bool Dodges(HitInfo hit)
    {
        if (hit.isDamageOverTime || hit.damageKind == DamageKind.Explosive || IsParalyzed()) return false;
        return Rolls(mods.GetValue(ModificationType.DODGE))
            || hit.weaponData?.category != WeaponCategory.SNIPER && Rolls(mods.GetValue(ModificationType.ROLL_DODGE))
            || hit.damageKind == DamageKind.Projectile && Rolls(improvements.GetProjectileDodgeChance())
            || Rolls(improvements.GetDodgeChance());
    }

    /// <summary>
    /// The chance is a fraction, so percentages must be divided by 100 first.
    /// </summary>
    static bool Rolls(float chance) => chance > 0 && RandomSource.Value < chance;

    void TakeDamage(HitInfo hit)
    {
        var damage = CalculateDamage(hit);
        // Must come before the health changes, since it limits the damage to the health left: 50
        // damage at health 30 reports 30.
        if (damage > 0) OnClampedDamageTaken?.Invoke(Math.Min(damage, health), hit, this);
        var change = -damage;
        AbsorbDamage(ref change);
        health = Math.Max(0, health + change);
        OnHealthChanged?.Invoke(change);
        SceneReferences.DamageNumbers?.ShowDamageNumbers(Object, hit, this, true);
        if (health <= 0)
        {
            // Comes before ApplyOnHitEffects, which chooses between effects on a survivor and
            // rewards for a kill by alive.
            LostAllHealth();
            hit.owner?.improvements.OnTargetKilled(hit, this);
        }
        ApplyOnHitEffects(hit);
    }

    /// <summary>Lets the shields take the damage, temporary shields first. The rest stays in <paramref name="change"/>.</summary>
    void AbsorbDamage(ref float change)
    {
        if (change > 0) return;
        mods.AbsorbDamage(ref change);
        // The shield may go below zero for a moment, and that deficit is what health must bear:
        // damage 30 on shield 20 gives -10, so change becomes -10 and shield 0. Rounding also
        // applies without a shield, so 12.4 costs 12 health.
        shield += MathF.Round(change);
        change = Math.Min(0, shield);
        shield = Math.Max(0, shield);
    }

    void ApplyOnHitEffects(HitInfo hit)
    {
        if (hit.itemWeapon is { } weapon)
        {
            if (alive) ApplyWeaponBonuses(weapon, hit);
            else if (weapon.GetBonusValue(BonusType.MOD_DAMAGE_BUFF_ON_KILL) is > 0 and var buff)
                hit.owner?.mods.Add(ModificationType.DAMAGE_BUFF, buff, BonusEffectTime, hit.owner);
        }
        if (mods.Has(ModificationType.FROZEN) && mods.GetData(ModificationType.FROZEN).HasRunFor(LeastFreezeTime))
            mods.End(ModificationType.FROZEN);
        improvements.ApplyModsAfterHitTaken(hit, hit.owner);
        // Improvements of the target have already reacted, with or without an attacker. The rest
        // needs one.
        if (hit.owner is not { } attacker) return;
        attacker.improvements.ApplyModsAfterHitting(hit, this);
        if (!alive) attacker.improvements.ApplyModsAfterKill(hit, this);
    }

    void ApplyWeaponBonuses(ItemWeapon weapon, HitInfo hit)
    {
        // Adds the modification with the bonus value as its strength, for BonusEffectTime. Bonuses
        // of zero or less add nothing.
        void Suffer(BonusType bonus, ModificationType type)
        {
            if (weapon.GetBonusValue(bonus) is > 0 and var value) mods.Add(type, value, BonusEffectTime, hit.owner);
        }

        Suffer(BonusType.MOD_TAKE_INCREASED_DAMAGE_AFTER_HIT, ModificationType.TAKE_INCREASED_DAMAGE);
        // Here the bonus value is the duration, not the strength.
        if (weapon.GetBonusValue(BonusType.MOD_STUNS) is > 0 and var stunned)
            mods.Add(ModificationType.STUNNED, 1, stunned, hit.owner);
        if (weapon.RollStunGrenade(hit.chanceMultiplier)) mods.Add(ModificationType.STUNNED, 1, BonusEffectTime, hit.owner);
        Suffer(BonusType.MOD_BLEED_LIGHT, ModificationType.BLEED_MAX_HP);
        Suffer(BonusType.MOD_BLEED_HEAVY, ModificationType.BLEED_MAX_HP);
        Suffer(BonusType.MOD_POISON, ModificationType.POISON);
        Suffer(BonusType.MOD_SLOW, ModificationType.MOVESPEED_LOSS);
        if (weapon.GetBonusValue(BonusType.MOD_CHILL) is > 0 and var chill)
        {
            // With each hit, the target loses a part of its remaining speed.
            var cold = mods.GetValue(ModificationType.CHILL);
            // With chill 20 the value goes from 0 to 20, then to 20 + 0.2 * 80 = 36, so repeated
            // hits add less and less.
            mods.Add(ModificationType.CHILL, cold + chill / 100 * (100 - cold), BonusEffectTime, hit.owner);
        }
        if (Rolls(weapon.GetBonusValue(BonusType.MOD_CHANCE_STUNS) / 100))
            mods.Add(ModificationType.STUNNED, 1, ChanceStunTime, hit.owner);
    }

    void SpawnBodyHitEffect(Vector3 direction)
    {
        var place = targetPoint.Position + RandomSource.InsideSphere * BodyHitSpread;
        ObjectPool.Show(bodyHitFX!, place, Rotations.Look(direction));
    }

    /// <summary>
    /// A shield outranks a critical hit, and only a plain hit uses the actor's own sound, which may
    /// be missing.
    /// </summary>
    SoundEffect? SoundOf(HitInfo hit, bool isShielded) =>
        isShielded ? SceneReferences.Sounds.hitShield : hit.isCrit ? SceneReferences.Sounds.hitCritical : sfxBodyHit;

    void Mods_OnModApplied(ModificationData applied)
    {
        if (applied.mod != ModificationType.INVULNRABLE || !hitbox.Exists()) return;
        var colliders = hitbox.AllInChildren<Collider>();
        // Stops the delay of an earlier invulnerability, which would switch the colliders on too
        // soon. If 3 seconds are renewed after 2, they return at 5, not at 3.
        Tween.Kill(hitbox);
        foreach (var collider in colliders) collider.IsEnabled = false;
        Tween.Delay(hitbox, applied.duration, () =>
        {
            foreach (var collider in colliders) collider.IsEnabled = true;
        }).PlayTime();
    }
}
