/*
 * Runs the choice of weapons to shred and shows what they would yield. `Show` creates the cells
 * with `RefreshCells`, then `SelectCategory` filters them. Tabs, checkmarks and cell clicks all
 * change the selection of the cells and end in `UpdateReward`, which adds up the yield and
 * refreshes the texts and the button. The selection is kept in the cells themselves, so `Selected`
 * is worked out anew at each use.
 */
namespace Game;

/// <summary>The shredder: unused weapons go in, and materials to improve other weapons come out.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class InventoryScrapPanel : DoorPanel
{
    const string Source = "salvage";
    const float CellsApart = 0.02f, TabFrom = 0.6f, TabSeconds = 0.2f;

    /// <summary>
    /// Holds a cell for each weapon, also for those that the filter hides.
    /// </summary>
    readonly List<ScrapItemCell> itemCells = [];

    /// <summary>The category of the weapons that are shown, or UNSET for all weapons.</summary>
    WeaponCategory selectedCategory = WeaponCategory.UNSET;

    /// <summary>
    /// The weapon whose card opens when the player goes back. Cleared when the panel closes or the
    /// weapon is shredded.
    /// </summary>
    ItemWeapon? openAfterClose;

    /// <summary>
    /// Null if there is no roof stage, so each use has to allow for that.
    /// </summary>
    PaperShredder? shredder;

    static ItemController Items => ItemController.Instance!;

    protected override SoundEffect? OpenSound => Sounds.scrapOpen;

    public IReadOnlyList<ScrapItemCell> Cells => itemCells;

    IEnumerable<ScrapItemCell> Selected => itemCells.Where(static cell => cell.IsSelected);

    /// <summary>
    /// Opens the shredder with this weapon selected. If the player presses the back button without shredding the weapon,
    /// its card opens again.
    /// </summary>
    public static void OpenFor(ItemWeapon weapon)
    {
        var director = SceneReferences.UIDirector!;
        // The panel has to be entered first, because its `Show` creates the cells that are
        // searched below.
        director.EnterPanel<InventoryScrapPanel>();
        var panel = director.GetPanel<InventoryScrapPanel>()!;
        panel.openAfterClose = weapon;
        if (panel.itemCells.Find(cell => cell.Weapon == weapon) is not { } cell) return;
        panel.OnCellClicked(cell);
        panel.scroll.Show(cell.Rect);
    }

    /// <summary>
    /// A choice in the reward list can change the price without changing the selected weapons, so
    /// only the button needs an update.
    /// </summary>
    protected override void OnSetup() => rewardList.OnChosen += UpdateScrapButton;

    public override void Show(bool withAnimation)
    {
        Corvane.trackScreen("salvage");
        base.Show(withAnimation);
        SceneReferences.PortraitView?.Show(ShredderFeet, ShredderHeight);
        shredder = SceneReferences.RoofStage?.Show(PaperShredder.Template);
        // Quietly, because the handler of a checkmark would change the selection and play a sound.
        foreach (var checkmark in checkmarks) checkmark.SetQuietly(false);
        // The cells must exist before `SelectCategory` filters them. The shredder is fetched even
        // earlier, because the update of the rewards feeds it.
        RefreshCells();
        SelectCategory(WeaponCategory.UNSET);
        scroll.VerticalPosition = 1;
    }

    public override void OnExitButton()
    {
        // Copied first, because closing the panel clears the field in `OnClosed`.
        var weapon = openAfterClose;
        base.OnExitButton();
        if (weapon != null) MenuItemPopup.Open(weapon);
    }

    protected override void OnClosed() => openAfterClose = null;

    // ---- The weapons

    /// <summary>Shows all the player's weapons. Those that can't be shredded come last.</summary>
    void RefreshCells()
    {
        // False sorts before true: first come free weapons, then locked ones, then equipped ones.
        // Within each group the rarest and strongest lead.
        var weapons = Items.inventory.GetWeapons().OrderBy(Items.equipment.IsItemWeaponEquipped).ThenBy(static weapon => weapon.locked)
            .ThenByDescending(static weapon => weapon.rarity).ThenByDescending(static weapon => weapon.GetCombatPower())
            .ThenByDescending(static weapon => weapon.itemLevel).ToList();
        itemCells.Clear();
        cellParent.ShowCells(weapons, ScrapItemCell.Template, (cell, weapon) =>
        {
            cell.owner = this;
            cell.Setup(weapon);
            itemCells.Add(cell);
        });
    }

    public void OnTabClicked(WeaponCategory category)
    {
        Sounds.scrapSelectItem?.Play();
        // A click on the open tab removes the filter.
        SelectCategory(category == selectedCategory ? WeaponCategory.UNSET : category);
    }

    /// <summary>
    /// Shows the weapons of a category and brings the selection into line with it. Also called
    /// after shredding, with the same category, to set up the new cells.
    /// </summary>
    void SelectCategory(WeaponCategory category)
    {
        selectedCategory = category;
        foreach (var (tab, ofCategory) in tabButtons) ShowTab(tab, ofCategory == category);
        var delay = 0f;
        foreach (var cell in itemCells)
        {
            cell.Object.Active = category == WeaponCategory.UNSET || cell.Weapon.GetCategory() == category;
            // A hidden weapon loses its selection, so that the player can't shred something that
            // isn't on the screen.
            if (!cell.Object.Active) cell.SetSelected(false, animate: false);
            else cell.PlayAppearAnimation(delay += CellsApart);
        }
        // Weapons that have just become visible must also follow the checkmarks that are on.
        for (var rarity = Rarity.COMMON; (int)rarity < checkmarks.Count; rarity++)
            if (checkmarks[(int)rarity].IsOn) SelectActiveCellsOfRarity(rarity, selected: true, animate: false);
        UpdateReward();
    }

    void ShowTab(Button tab, bool isOpen)
    {
        var face = tab.Get<ButtonFace>()!;
        // The look still tells whether the tab was open before, so this test must come before the
        // look is set. Only a tab that has just opened springs from 0.6 to its full height.
        if (isOpen && face.Look != ButtonLook.Plain)
        {
            tab.Object.LocalScale = new(1, TabFrom, 1);
            tab.Rect.ScaleTo(1, TabSeconds).With(Ease.OutBack).RealTime();
        }
        face.Look = isOpen ? ButtonLook.Plain : ButtonLook.Quiet;
        tab.GetInChildren<Image>()!.Color = isOpen ? Color.White : Theme.Quiet;
    }

    public void OnCheckmark1(bool isOn) => OnCheckmark(Rarity.COMMON, isOn);

    public void OnCheckmark2(bool isOn) => OnCheckmark(Rarity.UNCOMMON, isOn);

    public void OnCheckmark3(bool isOn) => OnCheckmark(Rarity.EXCEPTIONAL, isOn);

    void OnCheckmark(Rarity rarity, bool isOn)
    {
        SelectActiveCellsOfRarity(rarity, isOn, animate: true);
        UpdateReward();
        Sounds.starSelect?.Play();
    }

    /// <summary>Selects or deselects all visible weapons of a rarity, except locked and upgraded ones.</summary>
    void SelectActiveCellsOfRarity(Rarity rarity, bool selected, bool animate)
    {
        // The exceptions hold for deselecting too: an upgraded weapon that the player chose by
        // hand stays selected when the checkmark is cleared.
        foreach (var cell in itemCells)
            if (cell.Object.Active && !cell.IsLocked && cell.Weapon.rarity == rarity && cell.Weapon.UpgradeLevel() <= 0)
                cell.SetSelected(selected, animate);
    }

    /// <summary>
    /// Switches one weapon on or off by hand. The checkmark is changed quietly, because its handler
    /// would deselect the other weapons of that rarity as well.
    /// </summary>
    public void OnCellClicked(ScrapItemCell cell)
    {
        cell.SetSelected(!cell.IsSelected, animate: false);
        Sounds.scrapSelectItem?.Play();
        // Clears the checkmark of the weapon's rarity.
        if (!cell.IsSelected && cell.Weapon.UpgradeLevel() <= 1) checkmarks.ElementAtOrDefault((int)cell.Weapon.rarity)?.SetQuietly(false);
        // Comes before `UpdateReward`, which leaves the shredder alone if its weapon is selected.
        // Otherwise the first selected weapon could appear instead of the clicked one.
        if (cell.IsSelected) shredder?.Feed(cell.Weapon);
        UpdateReward();
    }

    // ---- The rewards

    void UpdateReward()
    {
        FloatingErrorText.Clear(this);
        var sum = new CurrencyData();
        foreach (var cell in Selected) sum.Add(ItemController.GetConfig().GetSalvageRewards(cell.Weapon));
        rewardList.Setup(sum);
        // After shredding, this text may still be waiting or growing. A stopped animation could
        // leave it at a partial size, so the scale is set back to 1.
        Tween.Kill(salvagedResources.Object);
        salvagedResources.Object.LocalScale = new(1);
        noItemsText.Object.Active = !itemCells.Exists(static cell => cell.Object.Active);
        salvagedResources.Object.Active = sum.IsEmpty();
        flavorLabel.Text = DescribeUse(sum);
        for (var rarity = 0; rarity < rarityCountLabels.Count; rarity++)
        {
            var count = Selected.Count(cell => (int)cell.Weapon.rarity == rarity);
            rarityCountLabels[rarity].Text = count == 0 ? "" : $"{count}";
        }
        // If the weapon in the shredder is no longer selected, the first selected one replaces it.
        // With no selection, it is fed null.
        if (!Selected.Any(cell => cell.Weapon == shredder?.Food)) shredder?.Feed(Selected.FirstOrDefault()?.Weapon);
        UpdateScrapButton();
    }

    /// <summary>Tells the player which equipped weapon the scrap can improve. If there are several, the text names the strongest.</summary>
    static string DescribeUse(CurrencyData rewards)
    {
        if (rewards.IsEmpty()) return "";
        // Only weapons whose category gets something from the rewards count. If none does, `MaxBy`
        // gives null and the general text is used.
        var better = Items.equipment.GetActiveLoadoutWithData().weapons.Where(weapon => rewards.Get(weapon.GetCategory()) > 0)
            .MaxBy(static weapon => weapon.GetCombatPower());
        return better == null ? LocalizedUIText.GetString("scrap_is_for_its_class")
            : LocalizedUIText.GetString("scrap_is_good_for", better.GetWeaponData()!.GetWeaponTitle((int)better.rarity));
    }

    void UpdateScrapButton()
    {
        // The price comes from the reward list, so `UpdateReward` sets up that list first. Three
        // weapons without a price give the "shred_n" text with 3, the `Go` look and no price
        // block.
        var (count, price) = (Selected.Count(), rewardList.GetPrice());
        scrapButton.SetLook(rewardList.GetRewards().IsEmpty() ? ButtonLook.Off : price > 0 ? ButtonLook.Gems : ButtonLook.Go);
        scrapLabel.Text = count == 0 ? LocalizedUIText.GetString("shred") : LocalizedUIText.GetString("shred_n", count);
        salvagePriceBlock.Object.Active = price > 0;
        scrapPriceLabel.Text = $"{price}";
    }
}
