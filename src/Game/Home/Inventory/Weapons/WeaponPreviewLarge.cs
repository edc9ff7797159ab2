/*
 * Fills the picture and the strip from a weapon and plays the effects of an upgrade. Setup stores
 * the weapon and must run first, because the update and animation methods read it from the field.
 * It leaves the level and power numbers alone: UpdateLevel and UpdateCp write those, directly or
 * through PlayUpgradeAnim. A won star takes a detour: ShowRank holds it back and raises the event,
 * and PlayRankUpAnim then lights it.
 */
namespace Game;

/// <summary>The upper half of a weapon's card. It shows the weapon's rarity, power and stars, and a model that the player can turn.</summary>
public sealed partial class WeaponPreviewLarge : Component
{
    const float BarSeconds = 0.25f;
    const float TurnSeconds = 1.25f, FullTurn = 360;
    const float NumbersDelay = 0.12f, Swell = 0.16f, SwellSeconds = 0.5f;
    const float GlowSeconds = 0.7f, GainSeconds = 0.25f, GainStays = 1.6f, RaysQuiet = 0.09f, RaysLoud = 0.5f, RaysSeconds = 2;

    ItemWeapon weapon = null!;
    /// <summary>
    /// The rank from the last Setup. ShowRank compares it with the new rank, and PlayRankUpAnim
    /// reads it to light the held star.
    /// </summary>
    int shownStars;

    /// <summary>Raised when the weapon has won a star. The listener moves the star into place, then calls <see cref="PlayRankUpAnim"/>.</summary>
    public event Action? OnPlayRankUpAnim;

    /// <param name="fullRefresh">true shows the new values at once, false animates the changes</param>
    public void Setup(ItemWeapon weapon, bool fullRefresh)
    {
        this.weapon = weapon;
        var data = weapon.GetWeaponData()!;
        // An animated refresh skips this, so the weapon keeps the angle to which the player turned
        // it.
        if (fullRefresh)
        {
            Tween.Kill(weaponParent);
            weaponParent.Object.LocalEulerAngles = default;
        }
        weaponFitRect.Show(weapon);
        var equipment = ItemController.Instance!.equipment;
        // The arrows need a second weapon to switch to. With three slots, at most one may be
        // empty, which leaves at least two weapons.
        swapBlock.Active = equipment.IsWeaponInActiveLoadout(weapon) && equipment.GetEmptyWeaponSlotCount() < equipment.GetWeaponSlotCount() - 1;

        weaponName.Text = data.GetWeaponTitle((int)weapon.rarity);
        labelCategory.Text = $"{GameUtils.GetRarityName(weapon.rarity)} • {GameUtils.GetStringForCategory(data.category)}";
        background.Rarity = rarityStars.Rarity = weapon.rarity;
        rarityStars.Lit = weapon.GetLimitBreakCount();
        rarityStars.Rect.Sized(rarityStars.PreferredWidth, 0);
        ShowProgress(animated: !fullRefresh);
        ShowRank(animated: !fullRefresh);
        ShowProspect();
        // Undoes SetupForPurchase, which therefore has to be called after Setup to have an effect.
        progressBlock.Active = true;
        if (fullRefresh) labelCpGain.Rect.Parent!.Object.Active = false;
    }

    public void SetupForPurchase() => progressBlock.Active = false;

    public void UpdateLevel() => labelLevel.Text = $"{weapon.itemLevel}";

    public void UpdateCp(bool animated = false)
    {
        // Measured before Set changes the shown power, or there would be no difference left to
        // show.
        var gained = weapon.GetCombatPower() - labelCp.Value;
        labelCp.Set(weapon.GetCombatPower(), animated);
        if (animated && gained > 0) ShowGain(gained);
    }

    public void SpinWeapon()
    {
        Tween.Kill(weaponParent);
        weaponParent.Object.LocalEulerAngles = default;
        spinnigWeapon.Spin(FullTurn, TurnSeconds);
    }

    public void PlayUpgradeAnim()
    {
        Jolt(Theme.Better);
        // The numbers follow the flash by 0.12 s. The weapon is read when the delay ends, not when
        // the animation starts.
        AfterReal(NumbersDelay, () =>
        {
            UpdateCp(animated: true);
            UpdateLevel();
        });
    }

    public void PlayRankUpAnim()
    {
        // Lights the star that ShowRank held back.
        rankParent.Reached = shownStars;
        Jolt(Theme.Power);
        Tween.Kill(rays);
        rays.Color = Theme.UpgradeTop.WithAlpha(RaysLoud);
        rays.ColorTo(Color.White.WithAlpha(RaysQuiet), RaysSeconds).RealTime();
    }

    void Jolt(Color light)
    {
        // The punch scales the tilted parent, so it does not disturb a turn of weaponParent. The
        // scale is reset first, because a punch that was stopped halfway would leave the weapon
        // too large or too small.
        var body = weaponParent.Parent!.Object;
        Tween.Kill(body, glowImage);
        body.LocalScale = new(1);
        body.PunchScale(new(Swell), SwellSeconds, swingsPerSecond: 5).RealTime();
        glowImage.Color = light;
        glowImage.FadeTo(0, GlowSeconds).RealTime();
    }

    void ShowProgress(bool animated)
    {
        // The bar ends one level below the nearest maximum. With a maximum of 10, level 3 shows 3
        // of 9 and fills a third, and level 9 counts as full. Level 0 with an end of 0 is full
        // too, so the division below is not reached.
        var (level, end) = (weapon.GetRegularLevel(), weapon.GetNearestMaxUpgrade() - 1);
        var isFull = weapon.IsMaxUpgraded() || level >= end;
        labelLevelProgress.Text = isFull ? LocalizedUIText.GetString("max_upgrade") : LocalizedUIText.GetString("step_n_of", level, end);
        (fillLevelProgress.Top, fillLevelProgress.Foot) = isFull ? (Theme.DoneTop, Theme.DoneFoot) : (Theme.UpgradeTop, Theme.UpgradeFoot);
        var share = isFull ? 1 : (float)level / end;
        Tween.Kill(fillLevelProgress);
        if (animated) fillLevelProgress.FillTo(share, BarSeconds).With(Ease.InOutQuad).RealTime();
        else fillLevelProgress.FillAmount = share;
    }

    void ShowRank(bool animated)
    {
        // The new rank is stored before the event is raised, because the listener may call
        // PlayRankUpAnim at once. Until that call, the row shows the old number of stars.
        var (before, now) = (shownStars, weapon.GetRank());
        shownStars = now;
        rankParent.Count = weapon.GetLimitBreakCount();
        var isWon = animated && now > before;
        rankParent.Reached = isWon ? before : now;
        if (isWon) OnPlayRankUpAnim?.Invoke();
    }

    /// <summary>Shows the power that a new weapon can reach, because without upgrades it looks weak beside the player's other weapons.</summary>
    void ShowProspect()
    {
        var isNew = weapon.UpgradeLevel() == 0 && weapon.CanUpgrade();
        labelProspect.Rect.Parent!.Object.Active = isNew;
        MakeRoom(forProspect: isNew);
        if (!isNew) return;
        // A rival without upgrades would be compared at the level that the weapon already has, so
        // the power at full upgrade is shown in that case.
        if (ItemController.Instance!.equipment.GetRival(weapon) is { } rival && rival.UpgradeLevel() > 0)
            labelProspect.Text = Compare(weapon, rival);
        else
        {
            // The levels are raised on a clone, so the player's own weapon stays as it is.
            var best = weapon.Clone();
            best.SetUpgradeLevel(best.GetMaxUpgradeLevel(), syncBonuses: true);
            labelProspect.Text = LocalizedUIText.GetString("power_with_all_upgrades", GameUtils.FormatGroupedNumber(best.GetCombatPower()));
        }
        labelProspect.AtMost(ProspectWidth);
    }

    /// <summary>Returns a text with the power that the weapon would have at the rival's upgrade level.</summary>
    /// <param name="rival">the carried weapon that would be replaced</param>
    static string Compare(ItemWeapon weapon, ItemWeapon rival) =>
        LocalizedUIText.GetString("power_like", rival.GetWeaponData()!.GetWeaponTitle((int)rival.rarity),
            GameUtils.FormatGroupedNumber(weapon.GetCombatPowerLike(rival)));

    void ShowGain(int gained)
    {
        labelCpGain.Text = $"+{GameUtils.FormatGroupedNumber(gained)}";
        var pill = labelCpGain.Rect.Parent!;
        pill.Object.Active = true;
        // A second gain restarts the pill from zero size. It is visible for about 2.1 s: 0.25 s to
        // grow, 1.6 s to stay and 0.25 s to shrink.
        Tween.Kill(pill);
        pill.Object.LocalScale = default;
        Tween.Sequence(owner: pill).Append(pill.ScaleTo(1, GainSeconds).With(Ease.OutBack)).Wait(GainStays)
            .Append(pill.ScaleTo(0, GainSeconds).With(Ease.InBack)).RealTime();
    }
}
