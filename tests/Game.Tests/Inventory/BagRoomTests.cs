/*
 * Checks how a full bag is reported and how more places are bought with gems, by keyboard, by tap
 * and after a restart. Each test begins in the menu with a new instance of the class. The static
 * properties look up the director, the inventory and the popup at each use, so they still find the
 * right objects after a test has disposed of its game and started another.
 */
namespace Game.Tests;

public sealed class BagRoomTests : SavedGameTests
{
    /// <summary>The number of places in a new player's bag.</summary>
    const int Places = 30;

    /// <summary>The price of the first additional place, in gems. Each further place costs more.</summary>
    const int FirstPrice = 5;

    public BagRoomTests() => StartInMenu();

    static UIDirector Director => SceneReferences.UIDirector!;

    static Inventory Inventory => ItemController.Instance!.inventory;

    static PurchaseInventorySpacePopup Shop => Director.GetPopup<PurchaseInventorySpacePopup>()!;

    /// <summary>
    /// Last throws on an empty sequence, so a missing message fails the test as well.
    /// </summary>
    static string LastMessage => Scenes.Active.FindAll<FloatingErrorText>().Last().GetInChildren<Label>()!.Text;

    static void FillBag()
    {
        // Asking IsFull instead of counting to 30 keeps the helper right for a bag of another
        // size. The single additions do not save, so the call after the loop has to.
        while (!Inventory.IsFull(ItemKind.WEAPONS))
            Inventory.AddItemWeapon(LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.UZI, 1), raise: false, save: false);
        Inventory.Save();
    }

    [Fact]
    public void AFullBagCanBeEnlargedByKeyboard()
    {
        FillBag();
        var gems = CurrencyWallet.GetGems();
        game.Run(1);
        // The first Enter leads to the warning about the full bag, and the second leads from there
        // to the shop.
        game.Press(Key.Enter);
        game.Run(1);
        Assert.True(Director.IsPopupFirst<PopupInventoryFull>());
        game.Press(Key.Enter);
        game.Run(1);
        Assert.True(Director.IsPopupFirst<PurchaseInventorySpacePopup>());
        game.PayWithKeys();
        game.Run(0.5f);
        Assert.Equal((Places + 1, gems - FirstPrice, 0), (Inventory.data.slotCount, CurrencyWallet.GetGems(), Director.GetOpenPopupCount()));

        // The running game is thrown away and started again, so the new place and the lower number
        // of gems must come from the saved game.
        game.Dispose();
        StartInMenu();
        Assert.Equal((Places + 1, gems - FirstPrice), (Inventory.data.slotCount, CurrencyWallet.GetGems()));
    }

    [Fact]
    public void TheFullBagWarningCanBeIgnored()
    {
        FillBag();
        // Counts the calls of the callback. Escape must leave it at 0, and only the ignore button
        // raises it to 1.
        var went = 0;
        PopupInventoryFull.Open(() => went++, ItemKind.WEAPONS);
        game.Run(2.5f);
        game.Press(Key.Escape);
        Assert.Equal((0, 0), (went, Director.GetOpenPopupCount()));
        PopupInventoryFull.Open(() => went++, ItemKind.WEAPONS);
        game.Run(2.5f);
        game.Tap(Director.GetPopup<PopupInventoryFull>()!.ignoreButton);
        Assert.Equal((1, 0), (went, Director.GetOpenPopupCount()));
        Assert.Contains(Marrowind.Events, sent => sent is { Name: "inventory_full_ignore", Text: "{\"total:\"30\"}" });
    }

    [Fact]
    public void TwoTapsInAFramePayOnce()
    {
        CurrencyWallet.SetGems(1000);
        PurchaseInventorySpacePopup.Open(ItemKind.GEAR);
        game.Run(1);
        // The popup starts at one place, so four taps ask for five. At the first price they would
        // cost 25 gems, so the expected 75 also checks that further places cost more.
        for (var more = 0; more < 4; more++) game.Tap(Shop.buttonRight);
        Assert.Equal("75", Shop.labelPrice.Text);
        var before = Inventory.data.slotCountGear;
        // No frame runs between the two clicks. One payment leaves 1000 - 75 = 925 gems and five
        // more places for gear, while the places for weapons must stay at 30.
        for (var tap = 0; tap < 2; tap++) Shop.expandButton.Click();
        Assert.Equal((before + 5, 925, Places), (Inventory.data.slotCountGear, CurrencyWallet.GetGems(), Inventory.data.slotCount));
    }

    [Fact]
    public void APlaceNeverCostsLessThanTheFirstEvenIfNewPlayersStartWithMorePlaces()
    {
        // This is set after the constructor has started the game, so the existing bag is smaller
        // than the new starting size. The price must not fall below 5 because of that.
        Corvane.gameConfig.player_starting_inventory_slot_count = Places + 20;
        PurchaseInventorySpacePopup.Open(ItemKind.WEAPONS);
        Assert.Equal($"{FirstPrice}", Shop.labelPrice.Text);
    }

    [Fact]
    public void EveryRefusalSaysWhy()
    {
        // Four gems are one too few for the first place, so the purchase is refused, the popup
        // stays open and nothing is spent.
        CurrencyWallet.SetGems(FirstPrice - 1);
        PurchaseInventorySpacePopup.Open(ItemKind.WEAPONS);
        game.Run(1);
        game.Tap(Shop.buttonLeft);
        Assert.Equal(LocalizedUIText.GetString("min_reached"), LastMessage);
        game.Tap(Shop.expandButton);
        Assert.Equal(LocalizedUIText.GetString("ne_gems"), LastMessage);
        Assert.Equal((Places, FirstPrice - 1, 1), (Inventory.data.slotCount, CurrencyWallet.GetGems(), Director.GetOpenPopupCount()));

        // The popup is closed before the bag is set to its largest size, and a new one is opened
        // to show the other limit.
        Shop.Hide(withAnimation: false);
        Inventory.data.slotCount = ItemController.GetConfig().inventory_max_size;
        PurchaseInventorySpacePopup.Open(ItemKind.WEAPONS);
        game.Run(1);
        game.Tap(Shop.buttonRight);
        Assert.Equal(LocalizedUIText.GetString("max_reached"), LastMessage);
        game.Tap(Shop.expandButton);
        Assert.Equal(FirstPrice - 1, CurrencyWallet.GetGems());
    }
}
