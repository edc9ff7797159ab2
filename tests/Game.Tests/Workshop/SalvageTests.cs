/*
 * Follows weapons through the shredder panel, from choosing them to the materials the player
 * receives. A test puts weapons into the inventory with Add, opens the panel, chooses cells, and
 * confirms with Enter and, for valuable weapons, with the popup ScrapAreYouSure. The static
 * properties look up the running game on each read, so they still work after a test has killed and
 * restarted it. Owned gathers the player's goods in one value that can be compared before and
 * after.
 */
namespace Game.Tests;

/// <summary>The shredder turns weapons into materials.</summary>
public sealed class SalvageTests : SavedGameTests
{
    /// <summary>
    /// A rare weapon with this many upgrades yields rewards that cost gems to keep. The gem test
    /// needs them, since it sets the wallet to one gem below the price.
    /// </summary>
    const int LevelThatGivesPartsAndTools = 25;

    public SalvageTests() => StartInMenu();

    static ItemController Items => ItemController.Instance!;

    static UIDirector Director => SceneReferences.UIDirector!;

    static InventoryScrapPanel Shredder => Director.GetPanel<InventoryScrapPanel>()!;

    /// <summary>
    /// Throws if no message is on screen, so a test that reads it also proves that one was shown.
    /// </summary>
    static string LastMessage => Scenes.Active.FindAll<FloatingErrorText>().Last().label!.Text;

    /// <summary>
    /// A tuple is compared by value, so a test can keep a copy and name only the fields that should
    /// differ, using "with".
    /// </summary>
    static (int Weapons, int Gems, int Tools, int Cash, int Scrap, int Parts, int Tokens) Owned =>
        (Items.inventory.GetWeapons().Count, CurrencyWallet.GetGems(),
        CurrencyWallet.GetWrenches(), CurrencyWallet.GetCash(), CurrencyWallet.GetTotalScrap(), CurrencyWallet.GetData().GetTotalWeaponParts(),
        CurrencyWallet.GetWeaponChestTokens());

    static ItemWeapon Add(Rarity rarity, WeaponId id = WeaponId.MP5, int upgradeLevel = 0)
    {
        var weapon = LootGenerator.CreateItemWeapon(rarity, id, itemLevel: 3);
        weapon.SetUpgradeLevel(upgradeLevel, syncBonuses: true);
        // The weapon is saved at once, so it survives a kill of the game. No event is raised,
        // which is why tests add weapons before they open the panel.
        Items.inventory.AddItemWeapon(weapon, raise: false, save: true);
        return weapon;
    }

    void Open()
    {
        Director.EnterPanel<InventoryScrapPanel>();
        game.Run(1);
    }

    /// <summary>
    /// Throws if the panel has no cell for the weapon.
    /// </summary>
    static ScrapItemCell CellOf(ItemWeapon weapon) => Shredder.Cells.First(cell => cell.Weapon == weapon);

    /// <summary>
    /// The query runs anew each time it is read, so it shows the selection of that moment, in the
    /// order of the cells.
    /// </summary>
    static IEnumerable<ItemWeapon> Chosen => Shredder.Cells.Where(static cell => cell.IsSelected).Select(static cell => cell.Weapon);

    [Fact]
    public void ShreddedWeaponsStayShreddedWhenTheGameIsKilled()
    {
        var (one, other) = (Add(Rarity.COMMON), Add(Rarity.UNCOMMON, WeaponId.AKM));
        Open();
        var before = Owned;
        // Nothing is chosen yet, so Enter must bring only a message and leave all goods as they
        // were.
        game.Press(Key.Enter);
        Assert.Equal((LocalizedUIText.GetString("select_items_to_salvage"), before), (LastMessage, Owned));
        foreach (var weapon in (ItemWeapon[])[one, other]) game.DoubleClick(CellOf(weapon));
        // A double click chooses a weapon and doesn't take the choice back. The uncommon weapon
        // comes first although it was clicked last, because the order is that of the cells.
        Assert.Equal([other, one], Chosen);
        game.Press(Key.Enter);
        game.Run(0.5f);
        Assert.True(Director.IsPopupFirst<ScrapAreYouSure>());             // the uncommon weapon is one of the player's rarest
        Director.GetPopup<ScrapAreYouSure>()!.yesButton.Click();
        // The game gets a single frame after the confirmation. Removal and rewards must both be
        // saved by then, not at the end of an animation.
        game.Frame();
        game.Kill();
        StartInMenu();
        // The two weapons bring 3 + 6 = 9 scrap and one chest token each. The other fields must
        // equal the earlier copy.
        Assert.Equal(before with { Weapons = before.Weapons - 2, Scrap = before.Scrap + 3 + 6, Tokens = before.Tokens + 2 }, Owned);

        // From now on, the player needs no explanation of the shredder.
        WorldController.GetWorldProgress(WorldType.CITY).level = 8;
        Assert.False(ScrapTutorialPopup.ShouldShow());
    }

    [Fact]
    public void WithoutGemsThePlayerGetsNoPartsOrTools()
    {
        var weapon = Add(Rarity.RARE, upgradeLevel: LevelThatGivesPartsAndTools);
        var yield = ItemController.GetConfig().GetSalvageRewards(weapon);
        Open();
        game.Tap(CellOf(weapon));
        var price = Shredder.rewardList.GetPrice();
        // Each wrench costs 25 gems and each weapon part 50, whatever the weapon yields.
        Assert.Equal(yield.wrenches * 25 + yield.GetTotalWeaponParts() * 50, price);
        // One gem too few must stop the whole exchange, so the weapon stays too.
        CurrencyWallet.SetGems(price - 1);
        var before = Owned;
        Confirm();
        Assert.Equal((LocalizedUIText.GetString("ne_gems_to_keep"), before), (LastMessage, Owned));

        // A tap on a reward with a price gives it up. Once all of these are given up the price is
        // 0, and only the free rewards, such as cash, are paid out.
        foreach (var cell in Shredder.rewardList.Cells.Where(static cell => cell.Price > 0)) game.Tap(cell);
        Assert.Equal(0, Shredder.rewardList.GetPrice());
        Confirm();
        Assert.Equal((before.Weapons - 1, before.Gems, before.Tools, before.Cash + yield.cash, before.Parts),
            (Owned.Weapons, Owned.Gems, Owned.Tools, Owned.Cash, Owned.Parts));
        Assert.Contains(Marrowind.Events,
            static sent => sent.Name == "salvage_item" && sent.Text.Contains("\"upgradeLevel\":25", StringComparison.Ordinal));

        // The second weapon is made like the first, so the yield worked out above holds for it
        // too. The panel is closed and opened again so that it lists the new weapon.
        var next = Add(Rarity.RARE, upgradeLevel: LevelThatGivesPartsAndTools);
        game.Press(Key.Escape);
        game.Run(1);
        Open();
        game.Tap(CellOf(next));
        // The gems match the price exactly, so none are left and the parts arrive. The first
        // weapon added no parts, so the count still starts from the earlier copy.
        CurrencyWallet.SetGems(Shredder.rewardList.GetPrice());
        Confirm();
        Assert.Equal((0, before.Parts + yield.GetTotalWeaponParts()), (Owned.Gems, Owned.Parts));
    }

    /// <summary>
    /// Expects the confirmation popup to open, so it suits only weapons the shredder asks about.
    /// </summary>
    void Confirm()
    {
        game.Press(Key.Enter);
        game.Run(0.5f);
        game.Tap(Director.GetPopup<ScrapAreYouSure>()!.yesButton);
    }

    [Fact]
    public void AfterADoubleClickOnShredTheGameAsksForNoOtherWeapon()
    {
        var weapon = Add(Rarity.COMMON);
        Add(Rarity.UNCOMMON, WeaponId.AKM);
        Open();
        game.Tap(CellOf(weapon));
        // The first click shreds the weapon and leaves nothing chosen. The second must be ignored
        // instead of bringing the message that asks for a choice.
        game.DoubleClick(Shredder.scrapButton);
        Assert.DoesNotContain(weapon, Items.inventory.GetWeapons());
        Assert.Empty(Scenes.Active.FindAll<FloatingErrorText>());
    }

    [Fact]
    public void CarriedAndLockedWeaponsAreNotShredded()
    {
        var (carried, locked) = (Add(Rarity.COMMON, WeaponId.AKM), Add(Rarity.COMMON, WeaponId.UZI));
        // The weapon is carried in loadout 1, and that number is what the message names.
        Items.equipment.EquipWeapon(carried, 1, raise: false);
        locked.locked = true;
        Open();
        game.Tap(CellOf(carried));
        Assert.Equal(LocalizedUIText.GetString("equipped_in_loadouts", "1"), LastMessage);
        game.Tap(CellOf(locked));
        Assert.Equal(LocalizedUIText.GetString("locked_from_salvage"), LastMessage);
        // The checkbox must respect the same limits as a tap, so neither weapon gets chosen.
        Shredder.scrap1Star.IsOn = true;
        Assert.Empty(Chosen);
    }

    [Fact]
    public void ACheckboxChoosesOnlyWeaponsWithoutUpgrades()
    {
        var (one, other, shotgun, improved) = (Add(Rarity.COMMON), Add(Rarity.COMMON, WeaponId.UZI), Add(Rarity.COMMON, WeaponId.The_Model_1887),
            Add(Rarity.COMMON, WeaponId.AKM, upgradeLevel: 2));
        Open();
        // A double click counts as one change here, so the checkbox ends up on.
        game.DoubleClick(Shredder.scrap1Star);
        Assert.Equal(new[] { one, other, shotgun }.ToHashSet(), Chosen.ToHashSet());
        // Taking one weapon out by hand clears the checkbox, but the other two stay chosen.
        game.Tap(CellOf(one));
        Assert.False(Shredder.scrap1Star.IsOn);
        Assert.Equal(2, Chosen.Count());
        Shredder.OnTabClicked(WeaponCategory.SHOTGUN);
        Assert.Equal([shotgun], Chosen);
        // A second click on the same tab lifts the filter, so the cell of the upgraded rifle is
        // shown again.
        Shredder.OnTabClicked(WeaponCategory.SHOTGUN);
        Assert.True(CellOf(improved).Object.Active);
    }

    /// <summary>Upgraded weapons are valuable. So are the player's rarest weapons, if they are at least UNCOMMON.</summary>
    [Theory]
    [InlineData(Rarity.COMMON, 0, Rarity.COMMON, false)]
    [InlineData(Rarity.COMMON, 1, Rarity.COMMON, true)]
    [InlineData(Rarity.UNCOMMON, 0, Rarity.COMMON, true)]
    [InlineData(Rarity.RARE, 0, Rarity.EPIC, false)]
    [InlineData(Rarity.EPIC, 0, Rarity.EPIC, true)]
    public void TheShredderAsksOnlyBeforeItShredsAValuableWeapon(Rarity rarity, int upgradeLevel, Rarity best, bool isAsked)
    {
        var weapon = Add(rarity, upgradeLevel: upgradeLevel);
        // This weapon sets the best rarity the player has, and it counts although it is carried. A
        // RARE weapon beside an EPIC one is shredded without a question, while a single upgrade is
        // enough to make a COMMON one valuable.
        Items.equipment.EquipWeapon(Add(best, WeaponId.AKM), 1, raise: false);
        Open();
        Shredder.OnCellClicked(CellOf(weapon));
        Assert.Equal(isAsked, ScrapAreYouSure.ShouldShow(Shredder.Cells, Shredder.rewardList));
    }

    /// <summary>
    /// The text is read from both ends: a start of "shreds" shreds the weapon first, and an end of
    /// "back" leaves with Escape. "to the gems" has neither, so it leaves through the header and
    /// the card must stay closed.
    /// </summary>
    [Theory]
    [InlineData("back", true)]
    [InlineData("shreds it, back", false)]
    [InlineData("to the gems", false)]
    public void GoingBackReopensTheWeaponsCardIfTheWeaponWasNotShredded(string way, bool reopens)
    {
        var weapon = Add(Rarity.COMMON);
        WorldController.GetWorldProgress(WorldType.CITY).area = 1;
        MenuItemPopup.Open(weapon);
        game.Run(1);
        Director.GetPopup<MenuItemPopup>()!.scrapButton.Click();
        game.Run(1);
        // Coming from its card, the weapon is already chosen, so Enter alone can shred it.
        Assert.Equal([weapon], Chosen);
        if (way.StartsWith("shreds", StringComparison.Ordinal)) game.Press(Key.Enter);
        game.Run(0.5f);
        if (way.EndsWith("back", StringComparison.Ordinal)) game.Press(Key.Escape);
        else Director.GetHeader<HeaderMenuAll>()!.OnGemsClicked();
        game.Run(0.5f);
        Assert.Equal(reopens, Director.IsPopupInQueue<MenuItemPopup>());
        Assert.True(Director.GetPanel<MenuViewer>()!.IsVisible);
    }

    [Fact]
    public void TheShredderTutorialComesBetweenTheEighthAndTenthLevel()
    {
        var progress = WorldController.GetWorldProgress(WorldType.CITY);
        progress.level = 7;
        Assert.False(ScrapTutorialPopup.ShouldShow());
        progress.level = 8;
        Assert.True(ScrapTutorialPopup.ShouldShow());
        progress.level = 10;
        Assert.False(ScrapTutorialPopup.ShouldShow());
        progress.level = 8;
        // Level 8 gave true a moment ago and now gives false. The answer depends on what went
        // before and not only on the level, so the order of these checks matters.
        Assert.False(ScrapTutorialPopup.ShouldShow());
    }
}
