/*
 * Plays the weapon card and the limit break popup with simulated presses and checks what they
 * take, show and save. The constructor starts the game in the menu, then Open usually equips a
 * weapon, fills the wallet and shows the card. A test takes a snapshot with Look, sends input,
 * lets game time pass with Run and compares a second snapshot. The popups and controllers are
 * looked up anew at each use, because one test kills the game and starts it again.
 */
namespace Game.Tests;

public sealed class WeaponPopupTests : SavedGameTests
{
    /// <summary>A weapon with this upgrade level gets a regular upgrade next.</summary>
    const int Regular = 7;

    /// <summary>A weapon with this upgrade level gets a star next.</summary>
    const int StarIsDue = 21;

    /// <summary>A weapon with this upgrade level gets a limit break next.</summary>
    const int LimitIsDue = 32;

    /// <summary>
    /// Null until Open or a test assigns it, so a test that reads it has to do that first.
    /// </summary>
    ItemWeapon weapon = null!;

    public WeaponPopupTests() => StartInMenu();

    static ItemController Items => ItemController.Instance!;

    static MenuItemPopup Card => SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!;

    static MenuLimitBreakPopup Breaker => SceneReferences.UIDirector!.GetPopup<MenuLimitBreakPopup>()!;

    /// <summary>
    /// Takes the weapon's level and everything an upgrade could cost as one tuple, so a single
    /// comparison also catches a currency that should have stayed the same. Parts are summed over
    /// the whole list, and a missing list counts as 0.
    /// </summary>
    static (int Cash, int Tools, int Scrap, int Parts, int Level) Look(ItemWeapon weapon) => (CurrencyWallet.GetCash(), CurrencyWallet.GetWrenches(),
        CurrencyWallet.Get(weapon.GetCategory()), CurrencyWallet.GetWeaponPartsList()?.Sum(part => part.amount) ?? 0, weapon.UpgradeLevel());

    /// <summary>
    /// Cash and tools are set to the given amounts, but scrap and parts are added to what the
    /// wallet already holds. Passing 0 for those two therefore adds nothing rather than clearing
    /// them.
    /// </summary>
    void Open(int upgradeLevel, int cash = 1_000_000, int tools = 1000, int scrap = 1000, int parts = 5)
    {
        weapon = LootGenerator.CreateItemWeapon(Rarity.EPIC, WeaponId.MP5, itemLevel: 3);
        weapon.SetUpgradeLevel(upgradeLevel, syncBonuses: true);
        Items.inventory.AddItemWeapon(weapon, raise: true, save: true);
        Items.equipment.EquipWeapon(weapon, 0, raise: true);
        CurrencyWallet.SetCash(cash);
        CurrencyWallet.SetWrenches(tools);
        CurrencyWallet.Add(weapon.GetCategory(), scrap, raiseEvent: false);
        // Each part identifier of the weapon's category gets this amount, so the sum in Look can
        // be higher than the argument.
        foreach (var part in GameUtils.GetWeaponPartIdentifiers(weapon.GetCategory(), Rarity.UNSET, 0))
            CurrencyWallet.Add(part, parts, raiseEvent: false);
        // The changes to scrap and parts above raise no event, so this one call announces them
        // together.
        CurrencyWallet.Save(raiseEvent: true);
        MenuItemPopup.Open(weapon);
        // Gives the popup time to open before a test presses anything.
        game.Run(1.3f);
    }

    /// <summary>
    /// Two clicks and Enter arrive before a single frame, and another tap follows 0.1 seconds
    /// later. Together they may buy just one step, so level 7 ends at 8 and level 21 at 22, with
    /// one price taken.
    /// </summary>
    [Theory]
    [InlineData(Regular)]
    [InlineData(StarIsDue)]
    public void QuickPressesBuyOneUpgradeAndSaveIt(int upgradeLevel)
    {
        Open(upgradeLevel);
        // Price and wallet have to be read before the presses, since the purchase changes the
        // weapon's level and the wallet.
        var (price, before) = (weapon.GetStepPrice(), Look(weapon));
        var button = upgradeLevel == StarIsDue ? Card.bottomVisuals.rankUpButton : Card.bottomVisuals.upgradeButton;

        // No frame runs between these posts, so the game meets all five events at once.
        Input.Post(new PointerEvent(PointerPhase.Down, PointerEvent.Mouse, button.Rect.ToScreen()));
        Input.Post(new PointerEvent(PointerPhase.Up, PointerEvent.Mouse, button.Rect.ToScreen()));
        Input.Post(new PointerEvent(PointerPhase.Down, PointerEvent.Mouse, button.Rect.ToScreen()));
        Input.Post(new PointerEvent(PointerPhase.Up, PointerEvent.Mouse, button.Rect.ToScreen()));
        Input.Post(new KeyEvent(Key.Enter, IsDown: true));
        game.Frame();
        game.Run(0.1f);
        game.Tap(button);

        var after = Look(weapon);
        // The parts must stay as they were, because neither a regular upgrade nor a star costs
        // any.
        Assert.Equal((before.Cash - price.cashPrice, before.Tools - price.wrenchPrice, before.Scrap - price.scrapPrice, before.Parts,
            upgradeLevel + 1), after);
        // The purchase has to reach storage within this short time, since Kill follows directly.
        game.Run(0.2f);
        game.Kill();
        StartInMenu();
        // The field still refers to the object from before the restart, so the loaded weapon is
        // found by its uuid.
        var saved = Items.inventory.GetItemWeaponForUUID(weapon.uuid)!;
        Assert.Equal(after, Look(saved));
        MenuItemPopup.Open(saved);
        Card.OnLockButton();
        // Storage is read with no frame in between, so the lock must be saved during the call
        // itself.
        Assert.True(GameStorage.LoadOrNew<Inventory.Data>().weapons!.Single(kept => kept.uuid == weapon.uuid).locked);
    }

    /// <summary>
    /// The second weapon sits in slot 1 and the MP5 in slot 0, so the right arrow leads from one to
    /// the other. After the swap there must be exactly one upgrade event, and it must name the MP5.
    /// </summary>
    [Fact]
    public void AnUpgradeIsReportedWhenThePlayerGoesOnToTheNextWeapon()
    {
        var other = LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.UZI, itemLevel: 1);
        Items.inventory.AddItemWeapon(other, raise: true, save: true);
        Items.equipment.EquipWeapon(other, 1, raise: true);
        Open(Regular);
        game.Tap(Card.bottomVisuals.upgradeButton);
        game.Run(1);
        Card.OnSwapButtonRight();
        Assert.Equal(other, Card.data);
        Assert.Equal([$"{WeaponId.MP5}"], CorvaneEvents.Events.Where(static sent => sent.Name == "weapon_upgrade").Select(static sent => sent.Extra));
    }

    /// <summary>
    /// Starts one level below the limit break: the first payment goes from 31 to 32, Enter then
    /// opens the limit break popup, and the second payment goes to 33 and takes two parts.
    /// </summary>
    [Fact]
    public void AnUpgradeAndALimitBreakNeedNoMouse()
    {
        Open(LimitIsDue - 1);
        game.PayWithKeys();
        game.Run(2);
        Assert.True(weapon.IsLimitBreakNext());
        // Kept from before the limit break, which has to raise the first bonus.
        var bonus = weapon.GetBonusValue(weapon.bonuses![0].type);
        game.Press(Key.Enter);
        game.Run(1.3f);
        Assert.True(Breaker.IsInteractable);
        var parts = Look(weapon).Parts;
        game.PayWithKeys();
        Assert.Equal((LimitIsDue + 1, parts - 2), (weapon.UpgradeLevel(), Look(weapon).Parts));
        Assert.True(weapon.GetBonusValue(weapon.bonuses[0].type) > bonus);

        game.Point(PointerPhase.Down, Breaker.closeButton.Rect.ToScreen());         // the popup can't be closed during its animation
        game.Point(PointerPhase.Up, Breaker.closeButton.Rect.ToScreen());
        Assert.True(Breaker.IsVisible);
        // Long enough for the animation to end, after which Enter closes the popup and the card
        // takes input again.
        game.Run(4);
        game.Press(Key.Enter);
        game.Run(1);
        Assert.True(Card.IsInteractable && !Breaker.IsVisible);
        Assert.Equal((2, 0), (Card.weaponPreview.rankParent.Count, Card.weaponPreview.rankParent.Reached));
    }

    /// <summary>
    /// The two rows without scrap differ only in the selected level, which changes the message from
    /// a plain refusal to advice on salvaging. If tools and scrap are both missing, one general
    /// reason replaces the separate ones.
    /// </summary>
    [Theory]
    [InlineData(Regular, 0, 1000, 1000, "ne_cash")]
    [InlineData(Regular, 1_000_000, 1000, 0, "ne_scrap")]
    [InlineData(Regular, 1_000_000, 1000, 0, "salvage_n_get_more_scrap", 4)]
    [InlineData(StarIsDue, 1_000_000, 0, 1000, "ne_wrenches")]
    [InlineData(StarIsDue, 1_000_000, 0, 0, "ne_resources")]
    public void ARefusedUpgradeSaysWhyAndTakesNothing(int upgradeLevel, int cash, int tools, int scrap, string reason, int level = 1)
    {
        WorldController.SelectLevel(level);
        Open(upgradeLevel, cash, tools, scrap);
        var before = Look(weapon);
        game.PayWithKeys();
        Assert.Equal(before, Look(weapon));
        // Fails on two messages as well as on none, so a refusal may be shown only once.
        var message = Assert.Single(Scenes.Active.FindAll<FloatingErrorText>());
        Assert.Equal(LocalizedUIText.GetString(reason, GameUtils.GetStringForCategory(weapon.GetCategory())), message.label!.Text);
    }

    /// <summary>
    /// Enter on the card still opens the limit break popup without parts; the refusal comes only on
    /// paying there, and the level stays at 32.
    /// </summary>
    [Fact]
    public void ALimitBreakNeedsWeaponParts()
    {
        Open(LimitIsDue, parts: 0);
        game.Press(Key.Enter);
        game.Run(1.3f);
        game.PayWithKeys();
        Assert.Equal(LimitIsDue, weapon.UpgradeLevel());
        Assert.Equal(LocalizedUIText.GetString("ne_weapon_parts"), Assert.Single(Scenes.Active.FindAll<FloatingErrorText>()).label!.Text);
    }

    /// <summary>
    /// Compares the displayed texts, so rounding and format have to agree as well as the number.
    /// The weapon is shown without being added to the inventory.
    /// </summary>
    [Theory]
    [InlineData(WeaponId.MP5)]
    [InlineData(WeaponId.Throwable_MolotovCocktail)]
    public void TheCardAndTheLimitBreakShowTheSameDamage(WeaponId id)
    {
        MenuItemPopup.Open(weapon = LootGenerator.CreateItemWeapon(Rarity.EPIC, id, itemLevel: 3));
        game.Run(1.3f);
        Breaker.SetupForItem(weapon);
        Assert.Equal(Card.weaponStats.labelDamage.Text, Breaker.damageNext.Text);
    }

    /// <summary>
    /// Follows one number through three places: the preview before the upgrade, the card after it,
    /// and the weapon the player holds in the level.
    /// </summary>
    [Fact]
    public void TheCardShowsTheNumbersThatTheWeaponHasInAFight()
    {
        Open(Regular);
        var promised = weapon.PreviewDamage(1);
        game.PayWithKeys();
        game.Run(2);
        // Read while the menu is still open, to be compared with the held weapon once the level
        // has started.
        var (damage, power, level) = (Card.weaponStats.labelDamage.Text, Card.weaponPreview.labelCp.Value, Card.weaponPreview.labelLevel.Text);
        Assert.Equal(GameUtils.FormatStatValue(promised), damage);

        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.EnterLevel();
        var held = SceneReferences.Player!.attackModule!.weaponInfo!.weapon!;
        Assert.Equal(weapon.uuid, held.uuid);
        Assert.Equal((damage, power, level),
            (GameUtils.FormatStatValue(held.GetDamage().damage), held.GetCombatPower(), held.itemLevel.ToString()));
    }

    /// <summary>
    /// Only visible rows count: eight for the guns here and seven for the grenade.
    /// </summary>
    [Theory]
    [InlineData(WeaponId.AKM, "stat_accuracy")]
    [InlineData(WeaponId.The_Model_1887, "stat_bullets")]
    [InlineData(WeaponId.SpringfieldM14, "stat_aim_time")]
    [InlineData(WeaponId.Throwable_Grenade, "stat_blast_radius", 7)]
    public void TheRowsOnTheCardDependOnTheWeaponClass(WeaponId id, string row, int count = 8)
    {
        var rows = ReadRows(id, BonusType.RANGE);
        Assert.Equal(count, rows.Count);
        Assert.Contains(row, rows.Keys);
    }

    [Fact]
    public void TheValuesOnTheCardIncludeTheWeaponsBonus()
    {
        // Shots per minute are 60 divided by the cooldown, raised by the 25 percent bonus. A
        // cooldown of 0.1 seconds would give 600 * 1.25 = 750/min.
        Assert.Equal($"{60 / Database.GetWeaponForId(WeaponId.AKM)!.shotCooldown * 1.25f:0}/min",
            ReadRows(WeaponId.AKM, BonusType.FIRE_RATE)["stat_fire_rate"]);
        // The base radius comes from the projectile's own component, so a radius of 2 would be
        // shown as 2.5 m.
        var radius = Database.GetWeaponForId(WeaponId.Plasma)!.GetProjectileTemplate(Rarity.COMMON).Sample.Get<ExplosiveProjectile>()!.radius;
        Assert.Equal($"{radius * 1.25f:0.0} m", ReadRows(WeaponId.Plasma, BonusType.EXPLOSION_AREA)["stat_blast_radius"]);
        Assert.Equal(LocalizedUIText.GetString("stat_straight"), ReadRows(WeaponId.SCI_FI_LaserGun, BonusType.RANGE)["stat_accuracy"]);
    }

    /// <summary>Opens the card of a weapon with a 25 percent bonus. Returns the card's values by text key.</summary>
    Dictionary<string, string> ReadRows(WeaponId id, BonusType bonus)
    {
        var copy = LootGenerator.CreateItemWeapon(Rarity.COMMON, id, itemLevel: 1);
        // Overwrites the weapon's first bonus, so the result doesn't depend on what the generator
        // rolled.
        copy.bonuses![0].type = bonus;
        copy.bonuses[0].SetForcedValue(25);
        MenuItemPopup.Open(copy);
        // Climbs three parents from the damage label to the object that holds all rows. A row's
        // name is its key and its second label the value, so two visible rows with the same name
        // would throw.
        return Card.weaponStats.labelDamage.Rect.Parent!.Parent!.Parent!.Object.Children.Where(row => row.Active)
            .ToDictionary(row => row.Name, row => row.AllInChildren<Label>()[1].Text);
    }

    /// <summary>
    /// With 99 of each currency the price of 100 is just out of reach, and with 100 it is just met.
    /// The callback counts purchases, so the extra Enter after the successful one must not raise
    /// the count to 2.
    /// </summary>
    [Theory]
    [InlineData(PriceCurrency.GEMS, "ne_gems")]
    [InlineData(PriceCurrency.CASH, "ne_cash")]
    public void APurchaseNeedsEnoughMoneyAndHappensOnce(PriceCurrency currency, string reason)
    {
        CurrencyWallet.SetCash(99);
        CurrencyWallet.SetGems(99);
        var bought = 0;
        MenuItemPopup.OpenForPurchase(LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.AKM, 4), new(currency, 100, () => bought++));
        game.Run(1.3f);
        game.PayWithKeys();
        Assert.Equal(0, bought);
        Assert.Equal(LocalizedUIText.GetString(reason), Assert.Single(Scenes.Active.FindAll<FloatingErrorText>()).label!.Text);
        CurrencyWallet.SetCash(100);
        CurrencyWallet.SetGems(100);
        // Lets the double press time run out, so that the refused presses don't affect the next
        // ones.
        game.Run(DoublePress.Seconds);
        game.PayWithKeys();
        game.Press(Key.Enter);
        Assert.Equal((1, false), (bought, Card.IsVisible));
    }

    /// <summary>
    /// The pointer rests on the padlock throughout. Hovering shows the hint, and the click hides it
    /// although the pointer hasn't moved, while its text already changes to the opposite action.
    /// </summary>
    [Fact]
    public void AClickOnThePadlockShowsOnTheWeaponsCellAndHidesTheHint()
    {
        var menu = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!;
        menu.EnterView<MenuViewInventory>(animated: false);
        Open(Regular);
        var mark = menu.GetView<MenuViewInventory>()!.GetCellTransformFor(weapon)!.GetInChildren<UIItemWeapon>()!.lockIcon.Object;
        var hint = Card.lockButton.Get<ButtonHint>()!.words;
        game.Point(PointerPhase.Move, Card.lockButton.Rect.ToScreen());
        game.Run(0.5f);
        Assert.Equal((false, true, LocalizedUIText.GetString("prevent_shredding")), (mark.Active, hint.Object.ActiveInTree, hint.Text));
        game.Tap(Card.lockButton);
        game.Run(0.5f);
        Assert.Equal((true, false, LocalizedUIText.GetString("allow_shredding")), (mark.Active, hint.Object.ActiveInTree, hint.Text));
    }

    /// <summary>
    /// Only slot 2 is filled, and the weapon on the card is in no slot. The arrows must still move
    /// between these two: left to the other, left back to the first, right to the other again.
    /// </summary>
    [Fact]
    public void TheArrowsOfTheCardSkipEmptyWeaponSlots()
    {
        Open(Regular);
        var other = LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.AKM, 1);
        Items.inventory.AddItemWeapon(other, raise: true, save: true);
        Items.equipment.UnequipAllWeapons(raise: false);
        Items.equipment.EquipWeapon(other, 2, raise: false);
        MenuItemPopup.Open(weapon);
        game.Run(1);
        var shown = new List<ItemWeapon?>();
        foreach (var arrow in (Button[])[Card.weaponPreview.swapLeft, Card.weaponPreview.swapLeft, Card.weaponPreview.swapRight])
        {
            game.Tap(arrow);
            shown.Add(Card.data);
        }
        Assert.Equal([other, weapon, other], shown);
    }
}
