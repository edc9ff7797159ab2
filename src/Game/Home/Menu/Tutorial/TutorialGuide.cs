namespace Game;

/// <summary>
/// Leads a new player through the menu to the first chest, a second weapon and the next level, and later to the first upgrade. Each frame it looks
/// for the next element to press.
/// </summary>
public sealed class TutorialGuide : Component
{
    GuidingLight light = null!;
    UIDirector director = null!;
    MenuViewer menu = null!;
    bool isLeading;

    static ChestController Chests => SceneReferences.ChestController!;

    static ItemController Items => ItemController.Instance!;

    MenuViewStartGame Home => menu.GetView<MenuViewStartGame>()!;

    MenuViewInventory Kit => menu.GetView<MenuViewInventory>()!;

    bool IsAt(MenuTile.MenuTileType view) => menu.GetCurrentView()?.Tile == view;

    static MenuTile.MenuTileType ViewOf(TutorialStep step) =>
        step is TutorialStep.CHEST_TUTORIAL or TutorialStep.GOTO_STARTVIEW or TutorialStep.START_GAME
            ? MenuTile.MenuTileType.START_GAME : MenuTile.MenuTileType.INVENTORY;

    protected override void Started()
    {
        director = Get<UIDirector>()!;
        menu = director.GetPanel<MenuViewer>()!;
        light = GuidingLight.AddTo(director);
        Home.startButton.Clicked += OnStartButtonClicked;
    }

    protected override void LateFrame()
    {
        if (menu.GetCurrentView() == null || !isLeading && !TutorialFlow.IsLeading()) return;
        if (IsUpgradeLessonUseless(TutorialFlow.GetStep())) TutorialFlow.CompleteUpgradeTutorial();
        while (TutorialFlow.IsLeading() && IsDone(TutorialFlow.GetStep())) Advance();

        var step = TutorialFlow.GetStep();
        isLeading = TutorialFlow.IsLeading();
        menu.SetScrollEnabled(!isLeading);
        director.GetPopup<MenuItemPopup>()!.exitAllowed = step != TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM;
        if (!isLeading || !menu.IsVisible || !TryLead(step)) light.Release();
    }

    // ---- What has been done

    bool IsDone(TutorialStep step) => step switch
    {
        TutorialStep.CHEST_TUTORIAL => !Chests.IsChestOfQualityOwned(ChestQuality.TUTORIAL_CHEST) && director.GetOpenPopupCount() == 0,
        // CanUnequip is true if the agent carries several weapons.
        TutorialStep.EQUIP_TUTORIAL => FindSpareWeapon() == null || Items.equipment.CanUnequip(),
        TutorialStep.START_GAME => false,
        TutorialStep.UPGRADE_TUTORIAL_OPEN_ITEM => director.IsPopupFirst<MenuItemPopup>(),
        TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM => FindUzi()!.UpgradeLevel() > 0,
        _ => IsAt(ViewOf(step)) && director.GetOpenPopupCount() == 0,
    };

    static bool IsUpgradeLessonUseless(TutorialStep step) => step switch
    {
        TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY or TutorialStep.UPGRADE_TUTORIAL_OPEN_ITEM =>
            FindUzi() is not { } uzi || uzi.UpgradeLevel() > 0 || !uzi.HasUpgradeRequirements(),
        TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM => FindUzi() is not { } uzi || uzi.UpgradeLevel() == 0 && !uzi.HasUpgradeRequirements(),
        _ => false,
    };

    /// <summary>
    /// Begins the next step and usually saves the progress. Opening the kit or a weapon's card is not saved, because both are closed again after
    /// a restart.
    /// </summary>
    static void Advance() => TutorialFlow.NextStep(save: TutorialFlow.GetStep()
        is not (TutorialStep.GOTO_INVENTORY or TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY or TutorialStep.UPGRADE_TUTORIAL_OPEN_ITEM));

    void OnStartButtonClicked()
    {
        if (TutorialFlow.GetStep() == TutorialStep.START_GAME) TutorialFlow.NextStep(save: true);
    }

    // ---- What comes next

    /// <summary>Shows the player what to press next.</summary>
    /// <returns>false if the player is free to press any button</returns>
    bool TryLead(TutorialStep step)
    {
        if (director.GetOpenPopupCount() > 0) return TryLeadInPopup(step);
        if (!IsAt(ViewOf(step))) light.LeadTo(menu.tileLayout.GetTile(ViewOf(step))!.Rect);
        else if (step == TutorialStep.CHEST_TUTORIAL) LeadToChest();
        else if (step == TutorialStep.START_GAME) light.LeadTo(Home.startButton.Rect);
        else if (step == TutorialStep.EQUIP_TUTORIAL) LeadToWeapon(FindSpareWeapon()!, Kit.menuSelectedItem.buttonEquip);
        else LeadToWeapon(FindUzi()!, Kit.menuSelectedItem.buttonInfo);
        return true;
    }

    bool TryLeadInPopup(TutorialStep step)
    {
        if (step == TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM && director.IsPopupFirst<MenuItemPopup>())
        {
            light.LeadTo(director.GetPopup<MenuItemPopup>()!.bottomVisuals.upgradeButton.Rect, darkens: false);
            return true;
        }
        if (step != TutorialStep.CHEST_TUTORIAL || !director.IsPopupFirst<ChestInfoPopup>()) return false;
        var chest = director.GetPopup<ChestInfoPopup>()!;
        var next = chest.buttonOpen.Object.Active ? chest.buttonOpen : chest.buttonStart.Object.Active ? chest.buttonStart : null;
        if (next != null) light.LeadTo(next.Rect, wayBack: chest.closeButton.Rect, darkens: false);
        return next != null;
    }

    void LeadToChest()
    {
        var cell = Home.chestCells.Find(static cell => cell.data?.quality == ChestQuality.TUTORIAL_CHEST);
        if (cell is { buttonMe.Interactable: true } && cell.state != ChestRewardCell.CellState.UNLOCKING) light.LeadTo(cell.Rect);
        // The player has to wait for the chest.
        else light.LeadTo(null, with: cell?.Rect);
    }

    void LeadToWeapon(ItemWeapon weapon, Button button)
    {
        var chosen = Kit.menuSelectedItem;
        if (chosen.IsOpen() && button.Object.ActiveInTree)
        {
            chosen.ShowOnly(button);
            light.LeadTo(button.Rect, with: chosen.view);
            return;
        }
        if (!Items.equipment.IsWeaponInActiveLoadout(weapon)) ShowInBag(weapon);
        light.LeadTo(Kit.GetCellTransformFor(weapon)?.Get<Rect>());
    }

    void ShowInBag(ItemWeapon weapon)
    {
        var bag = Kit.inventoryDisplay;
        if (bag.GetOpenTab() is not InventoryDisplayTabWeapons) bag.OpenTab<InventoryDisplayTabWeapons>();
        if (Kit.GetCellTransformFor(weapon) is { } cell) bag.scroll.Show(cell.Get<Rect>()!);
    }

    /// <summary>Finds a weapon of a kind that the agent does not carry yet. An agent can't carry two weapons of the same kind.</summary>
    static ItemWeapon? FindSpareWeapon() =>
        Items.inventory.GetWeapons().Find(static weapon => !Items.equipment.IsWeaponSameIDEquipped(weapon.weaponID));

    /// <summary>The weapon that the player learns to upgrade.</summary>
    static ItemWeapon? FindUzi()
    {
        var all = Items.inventory.GetAllWeaponsWithId(WeaponId.UZI);
        return all.Find(static weapon => weapon.UpgradeLevel() > 0) ?? all.Find(Items.equipment.IsItemWeaponEquipped) ?? all.FirstOrDefault();
    }
}
