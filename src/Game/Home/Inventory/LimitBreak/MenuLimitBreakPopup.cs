/*
 * Shows what a limit break costs and gains, and carries it out. SetupForItem has to run before
 * Show, which brings in the cells made there. A press goes through OnLimitBreakButton, which
 * either explains the refusal or starts the animation and changes the data at once. The animation
 * only reveals a result that is already saved.
 */
namespace Game;

/// <summary>Lets the player break a weapon's limit, so that the weapon can be upgraded further. This costs weapon parts.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class MenuLimitBreakPopup : CardPopup
{
    const string Source = "weapon limitbreak";
    const float FirstPartAfter = 0.1f, PartsApart = 0.05f;

    const int LevelsPerStep = 10;

    ItemWeapon weapon = null!;
    /// <summary>
    /// Null if the config has no limit break for the weapon. The popup then shows no price, and
    /// CanLimitBreak is false.
    /// </summary>
    GameUtils.WeaponPart[]? requirements;
    float damageBefore;

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    /// <summary>
    /// Runs again at each use and skips inactive cells, so it follows the latest price.
    /// </summary>
    IEnumerable<LimitBreakMaterialRequirementCell> RequirementCells =>
        requirementsParent.Object.Children.Where(static cell => cell.Active).Select(static cell => cell.Get<LimitBreakMaterialRequirementCell>()!);

    public void SetupForItem(ItemWeapon weapon)
    {
        this.weapon = weapon;
        weaponFitRect.Show(weapon);
        background.Rarity = weapon.rarity;
        var category = weapon.GetCategory();
        requirements = ItemController.GetConfig().GetLimitBreakRequirement(weapon)?.parts?.Select(part => part.ToWeaponPart(category)).ToArray();
        requirementsParent.ShowCells(requirements ?? [], LimitBreakMaterialRequirementCell.Template, static (cell, part) => cell.Setup(part));
        limitBreakButton.SetLook(CanLimitBreak() ? ButtonLook.Go : ButtonLook.Off);

        // The old damage is kept, because the count after the limit break starts from it.
        WriteDamage(damageBefore = GetDamage(0));
        // Previews one more upgrade, which is what BreakLimit adds.
        damageIncrease.Text = $"+{GameUtils.FormatStatValue(GetDamage(1) - damageBefore)}";
        damageIncrease.Object.Active = true;
        bonuses.Show(weapon.bonuses ?? [], LimitBreakBonusElement.Template, static (cell, bonus) => cell.Setup(bonus));
        // Whole division by 10, less one. A weapon at level 20 of 40 has 3 steps and is at step 1,
        // counted from 0.
        ShowProgress(weapon.GetMaxUpgradeLevel() / LevelsPerStep - 1, weapon.UpgradeLevel() / LevelsPerStep - 1);
    }

    /// <summary>
    /// BreakLimit relies on the null check here. Free upgrades in the debug menu waive the parts,
    /// but not the need to be at a limit.
    /// </summary>
    public bool CanLimitBreak() => requirements != null && weapon.IsLimitBreakNext()
        && (weapon.HasUpgradeRequirements() || DebugMenuUI.AreUpgradesFree);

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        ResetView();
        director.EnterHeader<HeaderMenuAll>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);
        Sounds.limitBreakOpen?.Play();
        var delay = FirstPartAfter;
        // The delay grows before it is used, so the cells appear after 0.15, 0.2 and 0.25 seconds,
        // and so on.
        foreach (var cell in RequirementCells) cell.Show(delay += PartsApart);
    }

    /// <summary>Closes the popup, but not during the animation.</summary>
    public override void OnCloseButton()
    {
        if (closeButton.Interactable) base.OnCloseButton();
    }

    public void OnLimitBreakButton()
    {
        // The button can be pressed even with the look Off, so a refused press arrives here and
        // gets a reason.
        if (!CanLimitBreak())
        {
            Sounds.limitNoMaterials?.Play();
            FloatingErrorText.Show(weaponFitRect, LocalizedUIText.GetString("ne_weapon_parts"));
            foreach (var cell in RequirementCells)
                if (!cell.EnoughMats()) cell.HighlightAnimation();
            return;
        }
        // Comes first, so that the icons are taken from the cells before BreakLimit changes the
        // data and informs listeners.
        PlayLimitBreakAnimation();
        BreakLimit();
    }

    /// <summary>Takes the weapon parts and breaks the limit in the same frame, so that both are saved together.</summary>
    void BreakLimit()
    {
        foreach (var part in requirements!)
            LootElement.Remove(new() { type = LootType.WEAPON_PARTS, wpIdentifier = part.identifier, amount = part.amount, source = Source });
        // The parts are taken as usual and then returned, so free upgrades run through the same
        // steps.
        if (DebugMenuUI.AreUpgradesFree) DebugMenuUI.GiveBack(requirements);
        // Both events go out before the level rises, so they are given the weapon as it was.
        Marrowind.SendEvent("limitbreak_weapon", weapon.GetAnalyticsContext().Json());
        AnalyticsEvents.SendEvent_weapon_break_limit(weapon);
        weapon.AddUpgradeLevels(1);
        weapon.IncrementBonusLimitBreaks();
        var items = ItemController.Instance!;
        items.inventory.Save();
        // Listeners hear of the change only after it has been saved.
        items.ForceEmitAll();
    }

    float GetDamage(int moreUpgrades) => weapon.PreviewShotDamage(moreUpgrades) * WeaponStatsVisual.GetDamageFactor(weapon);

    void WriteDamage(float damage) => damageNext.Text = GameUtils.FormatStatValue(damage);

    void ShowProgress(int steps, int current)
    {
        // A highest level of 10 gives 0 steps, and the bar is hidden.
        progressParent.Object.Active = steps > 0;
        progressParent.Count = steps;
        progressParent.Current = current;
        progressParent.Passed = 0;
    }
}
