/*
 * Shows a weapon's stats in a grid of two columns whose cells are switched on by weapon category.
 * Setup writes the texts of hidden rows too, then relies on Show to decide which ones the player
 * sees. For explosives, Blast reads the radius and the damage of a lasting zone from the
 * projectile's template. Damage is the one value that can count up, from the number last written.
 */
namespace Game;

/// <summary>The combat values that matter for a weapon's class. Those that a bonus improves are pink.</summary>
public sealed class WeaponStatsVisual : Component
{
    const float CountSeconds = 0.35f, RowHeight = 82, Sides = 36, Gap = 70, UsualBlastRadius = 1;

    static readonly Color raised = Color.Hex(GameUtils.ColorPalette.WeaponStatColor);

    public Label labelDamage = null!;

    public Label labelDamageIncrease = null!;
    public Label labelRange = null!;
    public Label labelRateOfFire = null!;
    public Label labelExplosionRadius = null!;
    public Label labelExplosionDPS = null!;
    public Label labelBulletsPerShot = null!;
    public Label labelAccuracy = null!;
    public Label labelAimTime = null!;
    public Label labelAmmo = null!;
    public Label labelCooldown = null!;
    public Label labelCritChance = null!;
    public Label labelCritDamage = null!;

    /// <summary>
    /// The damage on screen, also in the middle of a count. It starts at 0, so an animated first
    /// Setup counts up from 0.
    /// </summary>
    float lastRealDamage;

    public static readonly Template<WeaponStatsVisual> Template = Recipe.Of<WeaponStatsVisual>((stats, root) =>
    {
        // Room for four rows of two cells. Six stats are always shown, and a category adds one or
        // two more, so at most eight cells are filled.
        root.Pin(Align.Center).Sized(0, 4 * RowHeight + 24).Object.Add<WellFace>();
        var grid = root.Child().Stretch(Sides, Sides);
        var rows = grid.Object.Add<GridLayout>();
        rows.Columns = 2;
        rows.Align = Align.Center;
        rows.Gap = new(Gap, 0);
        // The cell width is fixed by number, so it has to follow the grid. A width of 1070 gives
        // (1070 - 70) / 2 = 500 for each column.
        grid.SizeChanged += () => rows.CellSize = new((grid.Width - Gap) / 2, RowHeight);

        stats.labelDamage = Row("stat_damage");
        // Added to the row of labelDamage, so the gain stands beside the damage and is hidden or
        // shown with that row.
        stats.labelDamageIncrease = stats.labelDamage.Rect.Parent!.Label(TextLook.Number with { Size = 48, Color = Theme.Better });
        stats.labelAmmo = Row("stat_ammo");
        stats.labelRateOfFire = Row("stat_fire_rate");
        stats.labelExplosionRadius = Row("stat_blast_radius");
        stats.labelCooldown = Row("stat_reload");
        stats.labelRange = Row("stat_range");
        stats.labelCritChance = Row("stat_crit_chance");
        stats.labelExplosionDPS = Row("stat_lasting_damage");
        stats.labelBulletsPerShot = Row("stat_bullets");
        stats.labelAccuracy = Row("stat_accuracy");
        stats.labelAimTime = Row("stat_aim_time");
        stats.labelCritDamage = Row("stat_crit_damage");

        // Builds a cell with a row inside it and returns the label for the value. Show depends on
        // this depth of two parents.
        Label Row(string key)
        {
            var row = grid.Child(key).Row(gap: 16).Stretch();
            row.Text(key, TextLook.QuietText with { Size = 51 });
            row.Spring();
            return row.Label(TextLook.Number with { Size = 57, LeastSize = 0 });
        }
    });

    /// <summary>
    /// Returns the share of the weapon's damage that players read. It is 1, except for weapons that only leave a zone, such as a puddle.
    /// </summary>
    public static float GetDamageFactor(ItemWeapon weapon) => weapon.GetCategory() == WeaponCategory.EXPLOSIVE
        && Blast.Of(weapon, weapon.GetWeaponData()!) is { OnlyZoneHurts: true, ZoneDamageShare: var share } ? share : 1;

    public void Setup(ItemWeapon weapon, bool animate)
    {
        var data = weapon.GetWeaponData()!;
        var isExplosive = data.category == WeaponCategory.EXPLOSIVE;
        // Other weapons get an empty blast with a zone share of 0, which also keeps the row for
        // lasting damage hidden.
        var blast = isExplosive ? Blast.Of(weapon, data) : default;
        ShowDamage(weapon, GetDamageFactor(weapon), animate);
        Write(labelRange, $"{weapon.GetRange():0.0} m", weapon.HasBonus(BonusType.RANGE));
        Write(labelAmmo, $"{weapon.GetClipSize()}", weapon.HasBonus(BonusType.INCREASED_AMMO));
        Write(labelCooldown, $"{weapon.GetReloadCooldown():0.0} s", weapon.HasBonus(BonusType.DECREASE_COOLDOWN));
        Write(labelCritChance, $"{weapon.GetCritChance() * 100:0.0}%", weapon.HasBonus(BonusType.CRITICAL_CHANCE));
        Write(labelCritDamage, $"x{weapon.GetCritMultiplier():0.0}", weapon.HasBonus(BonusType.CRITICAL_DAMAGE));

        Show(labelRateOfFire, !isExplosive);
        Show(labelExplosionRadius, isExplosive);
        // Shown when a zone hurts in addition to the explosion. If the zone is all that hurts, its
        // share is already in the main damage through GetDamageFactor, and a second row would
        // repeat it.
        Show(labelExplosionDPS, blast.ZoneDamageShare > 0 && !blast.OnlyZoneHurts);
        Show(labelBulletsPerShot, data.category == WeaponCategory.SHOTGUN);
        Show(labelAimTime, data.category == WeaponCategory.SNIPER);
        Show(labelAccuracy, !isExplosive && data.category is not (WeaponCategory.SHOTGUN or WeaponCategory.SNIPER));
        Write(labelExplosionRadius, $"{blast.Radius * weapon.GetExplosionAreaMultiplier():0.0} m", weapon.HasBonus(BonusType.EXPLOSION_AREA));
        Write(labelExplosionDPS, GameUtils.FormatStatValue(weapon.PreviewDamage(0) * blast.ZoneDamageShare), weapon.HasBonus(BonusType.DAMAGE));
        var rate = GameUtils.FormatGroupedNumber((int)MathF.Round(GetShotsPerMinute(weapon, data)));
        Write(labelRateOfFire, $"{rate}/min", weapon.HasBonus(BonusType.FIRE_RATE));
        Write(labelBulletsPerShot, $"{weapon.GetBulletCount()}", weapon.HasBonus(BonusType.BULLETS));
        Write(labelAimTime, $"{data.aimTime:0.00} s", isRaised: false);
        // A spread of 0 or less has no place on the curve here and is shown as a word instead of a
        // number.
        var accuracy = weapon.GetSpreadAngle() is > 0 and var spread ? GameUtils.FormatGroupedNumber(GameUtils.EvaluatePowerCurve(spread))
            : LocalizedUIText.GetString("stat_straight");
        Write(labelAccuracy, accuracy, weapon.HasBonus(BonusType.ACCURACY) || weapon.HasBonus(BonusType.REDUCE_SPREAD));
    }

    void ShowDamage(ItemWeapon weapon, float damageFactor, bool animate)
    {
        var damage = weapon.PreviewDamage(0) * damageFactor;
        labelDamageIncrease.Object.Active = weapon.CanUpgrade();
        // Both damages are scaled by the same factor before they are subtracted. With 100 now, 110
        // after the upgrade and a factor of 0.5, the label shows +5.
        labelDamageIncrease.Text = $"+{GameUtils.FormatStatValue(weapon.PreviewDamage(1) * damageFactor - damage)}";
        labelDamage.Color = weapon.HasBonus(BonusType.DAMAGE) ? raised : Color.White;
        // Stopped in both cases, because a running count would overwrite a damage that is written
        // at once.
        Tween.Kill(this);
        if (animate) Tween.Value(owner: this, lastRealDamage, damage, CountSeconds, WriteDamage).RealTime();
        else WriteDamage(damage);
    }

    void WriteDamage(float damage)
    {
        lastRealDamage = damage;
        labelDamage.Text = GameUtils.FormatStatValue(damage);
    }

    /// <summary>Returns the rate of fire, without pauses for reloading.</summary>
    static float GetShotsPerMinute(ItemWeapon weapon, WeaponData data)
    {
        // Single shots need just the interval: 0.5 s between shots gives 120 per minute.
        if (!data.burst) return 60 / weapon.GetShotInterval();
        var (pauseBetweenBursts, pauseWithinBurst) = (weapon.GetShotInterval(), data.burstCooldown);
        // A burst of n bullets has n - 1 pauses inside it and one after it. Three bullets with 0.1
        // s within and 0.8 s between bursts take 1 s, which gives 180 per minute.
        return 60 * data.burstBullets / (pauseBetweenBursts + pauseWithinBurst * (data.burstBullets - 1));
    }

    static void Write(Label label, string text, bool isRaised) =>
        (label.Text, label.Color) = (text, isRaised ? raised : Color.White);

    /// <summary>
    /// Switches off the whole cell, two levels above the label, so that the name of the stat
    /// disappears along with its value.
    /// </summary>
    static void Show(Label label, bool isShown) => label.Rect.Parent!.Parent!.Object.Active = isShown;

    /// <summary>A shot's explosion. Some explosions leave a zone that does damage for some time, such as a puddle or a fire.</summary>
    readonly record struct Blast(float Radius, float ZoneDamageShare, bool OnlyZoneHurts)
    {
        /// <summary>
        /// Reads the explosion from the samples of the weapon's templates, which depend on its
        /// rarity. GetDamageFactor and Setup both use it, so the main damage and the zone row
        /// follow the same numbers.
        /// </summary>
        public static Blast Of(ItemWeapon weapon, WeaponData data)
        {
            var thrown = data.GetProjectileTemplate(weapon.rarity).Sample;
            // If the projectile splits, the pieces are what explode, so their template goes first.
            // Without a splitter or a template for the pieces, the projectile itself is used.
            var shot = thrown.Get<DamageEntitySplitter>()?.entityTemplate?.Sample ?? thrown.Get<WeaponDamageEntity>();
            var zone = shot?.afterHit?.Sample.Get<WeaponDamagingZone>();
            // The zone's share is its damage per hit times its number of hits. A multiplier of 0.2
            // over 5 s with a hit each 0.5 s gives 0.2 * 10 = 2. A zone that lives shorter than
            // one interval still counts as one hit.
            var zoneDamageShare = zone == null ? 0 : zone.weaponDamageMultiplier * MathF.Max(1, zone.stayAliveTime / zone.damageInterval);
            // A grenade that does no damage itself takes the radius of its zone, so that case has
            // to stand before the general grenade. Any other shot, or none at all, gets the usual
            // radius of 1.
            return shot switch
            {
                Grenade { dontDamage: true } when zone != null => new(zone.radius, zoneDamageShare, OnlyZoneHurts: true),
                Grenade grenade => new(grenade.radius, zoneDamageShare, OnlyZoneHurts: false),
                ExplosiveProjectile shell => new(shell.radius, zoneDamageShare, OnlyZoneHurts: false),
                _ => new(UsualBlastRadius, zoneDamageShare, OnlyZoneHurts: false),
            };
        }
    }
}
