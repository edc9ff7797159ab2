/*
 * Crafts items through the workshop panel of a running game, from choosing materials to receiving
 * the product. The constructor starts a seeded game with fixed amounts and enters the menu. A test
 * then stocks the inventory or the wallet, calls Open for a recipe, gives input by tap, key or
 * handler, and lets time pass before it compares goods and money. Stock is given without raising
 * events, so it has to be there before Open.
 */
namespace Game.Tests;

public sealed class CraftingTests : IDisposable
{
    /// <summary>
    /// Seconds to wait for a craft to finish. After a cancelled craft the same wait proves that
    /// nothing arrives late.
    /// </summary>
    const float UntilMade = 3;

    readonly GameProcess game = Quellmark.Start(seed: 1);

    public CraftingTests()
    {
        // The amounts are fixed before the menu is entered, so that the menu and the panel already
        // work with them.
        KnownAmounts.Use();
        game.EnterMenu();
    }

    public void Dispose() => game.Dispose();

    static Inventory Inventory => ItemController.Instance!.inventory;

    static WorkshopPanel Panel => SceneReferences.UIDirector!.GetPanel<WorkshopPanel>()!;

    static WorkshopViewCrafting View => Panel.viewCraft;

    /// <summary>
    /// Hidden cells are left out. The list is built anew on each read, so Owned[0] is the first
    /// cell still on offer at that moment.
    /// </summary>
    static List<LootElementUICell> Owned =>
        [.. View.ownedLootElementsList.Object.AllInChildren<LootElementUICell>().Where(cell => cell.Object.ActiveInTree)];

    /// <summary>
    /// Reads what the player sees, the look of the button, and not the state of the materials
    /// behind it.
    /// </summary>
    static bool CanBuild => View.buttonCraft.Get<ButtonFace>()!.Look == ButtonLook.Pay;

    void Open(RecipeId id, int cash = 0)
    {
        // Cash is replaced, not added to, and is set before the panel opens. Without the argument
        // the player has none, so only free recipes can be paid for.
        CurrencyWallet.SetCash(cash);
        WorkshopPanel.OpenAt(id);
        game.Run(1.3f);
    }

    static void Give(int count, Rarity rarity)
    {
        // Each hat is a separate item that takes a slot of its own, so count is also the number of
        // slots used.
        for (var i = 0; i < count; i++)
            Inventory.AddItemGear(LootGenerator.CreateItemGear(rarity, GearCategory.HEAD), raise: false, save: true, sendGears: false);
    }

    [Fact]
    public void CraftingIsFreeAtFirstAndCanBeCancelledWithoutLoss()
    {
        CurrencyWallet.SetGearFragments(2);
        Open(RecipeId.GEAR_BODY);
        Assert.Equal(("Free <color=#ffec1e>5/5</color>", "+25 XP"), (View.labelCashPrice.Text, View.labelCraftingXp.Text));
        game.Press(Key.Enter);
        game.Run(1);
        // Escape one second into the craft stops the craft but leaves the view open. Both
        // fragments must still be there after the full waiting time.
        game.Press(Key.Escape);
        game.Run(UntilMade);
        Assert.Equal((0, 2, true), (Inventory.GetGear().Count, CurrencyWallet.GetGearFragments(), View.Object.ActiveInTree));

        game.Press(Key.Enter);
        game.Run(UntilMade);
        // The completed craft takes one of the two fragments and one of the five free crafts.
        Assert.Equal((1, 1, true), (Inventory.GetGear().Count, CurrencyWallet.GetGearFragments(), Panel.viewFinishedCraft.IsOpen));
        Assert.Equal(("Free <color=#ffec1e>4/5</color>", false), (View.labelCashPrice.Text, CanBuild));
    }

    [Fact]
    public void FourHatsBecomeABetterOne()
    {
        Give(5, Rarity.COMMON);
        Open(RecipeId.GEAR_UPRGADE_COMMON, cash: 999);
        for (var left = 4; left > 0; left--)
        {
            // A double click adds one hat and not the next one too, so the five hats go down to 4,
            // 3, 2 and 1.
            game.DoubleClick(Owned[0].button);
            Assert.Equal(left, Owned.Count);
        }
        // Tapping a hat among the used ones gives it back: two are owned again, three are in, and
        // the recipe can't be built.
        game.Tap(View.usedLootElementsList.Object.AllInChildren<WorkshopAddedCell>()[0]);
        Assert.Equal((2, false), (Owned.Count, CanBuild));
        game.Tap(View.buttonCraft);
        Assert.Equal("Choose what goes in", Assert.Single(Scenes.Active.FindAll<FloatingErrorText>()).label!.Text);
        game.Tap(Owned[0].button);

        game.Tap(View.buttonCraft);
        // All four hats are in, but 999 cash is one short of the price, so crafting is blocked
        // until the wallet holds 1000.
        Assert.True(View.blockCraft.Active);
        CurrencyWallet.SetCash(1000);
        game.Run(0.5f);
        game.Tap(View.buttonCraft);
        game.Run(UntilMade);
        Assert.Equal([Rarity.COMMON, Rarity.UNCOMMON], Inventory.GetGear().Select(gear => gear.rarity));
        Assert.Equal(0, CurrencyWallet.GetCash());
    }

    [Fact]
    public void ADoubleClickAddsTwoPartsOfAKindButNoneOfTheNextKind()
    {
        foreach (var (category, amount) in ((WeaponCategory, int)[])[(WeaponCategory.PISTOL, 1), (WeaponCategory.SHOTGUN, 2)])
            CurrencyWallet.Add(new GameUtils.WeaponPartIdentifier { category = category, type = 1 }, amount, raiseEvent: false);
        Open(RecipeId.WEAPON_PART_UNCOMMON);
        game.DoubleClick(Owned[0].button);
        // The first cell held the single pistol part. The second click must not fall through to
        // the shotgun parts, so both of them are still owned.
        Assert.Equal(2, Assert.Single(Owned).GetLootElement().amount);
        // Lets the time for a double press run out, so that the next click begins a new one.
        game.Run(DoublePress.Seconds);
        game.DoubleClick(Owned[0].button);
        Assert.Empty(Owned);
    }

    [Fact]
    public void ABetterHatCanBeMadeWithTheKeyboard()
    {
        Give(5, Rarity.COMMON);
        Open(RecipeId.GEAR_UPRGADE_COMMON, cash: 1000);
        foreach (var key in (Key[])[Key.Up, Key.Up, Key.Left, Key.Left]) game.Press(key);
        // The fifth hat has no room on the belt, so the fifth press leads to the button.
        for (var i = 0; i < 5; i++)
        {
            game.Press(Key.Enter);
            // Without this pause two presses of Enter could count as one double press.
            game.Run(DoublePress.Seconds);
        }
        game.PayWithKeys();
        game.Run(UntilMade);
        Assert.Equal([Rarity.COMMON, Rarity.UNCOMMON], Inventory.GetGear().Select(gear => gear.rarity));
    }

    [Fact]
    public void TheAmountOfScrapCanBeChosenWithTheKeyboard()
    {
        CurrencyWallet.Add(WeaponCategory.PISTOL, 130, raiseEvent: false);
        Open(RecipeId.WRENCH_0);
        game.Tap(Owned[0].button);
        game.Run(1);
        // The keys go up to the slider, one step down and one step up again, and Enter confirms
        // the amount.
        foreach (var key in (Key[])[Key.Up, Key.Up, Key.Left, Key.Right, Key.Enter]) game.Press(key);
        game.Run(0.5f);
        Assert.True(CanBuild);
        game.Tap(Owned[0].button);
        game.Run(1);
        // Escape closes only the choice of an amount. The scrap added before must stay in, so the
        // recipe can still be built.
        game.Press(Key.Escape);
        game.Run(0.5f);
        Assert.True(CanBuild);
    }

    [Fact]
    public void TheDescriptionOfACoatStaysTheSameWhenSeveralAreMadeAtOnce()
    {
        CurrencyWallet.SetGearFragments(3);
        Open(RecipeId.GEAR_BODY);
        var description = View.labelDescription.Text;
        game.Tap(Owned[0].button);
        // One coat gives 25 XP, so 50 shows that the tap raised the count to two, while the
        // description must not change with it.
        Assert.Equal(("+50 XP", description), (View.labelCraftingXp.Text, View.labelDescription.Text));
    }

    [Fact]
    public void TheCashLimitsHowManyWrenchesAreMadeAtOnce()
    {
        var recipe = Workshop.GetRecipeForId(RecipeId.WRENCH_0)!;
        // There is scrap for ten wrenches but cash for three, so cash has to be what limits the
        // slider.
        CurrencyWallet.Add(WeaponCategory.PISTOL, 10 * recipe.GetTotalRequirementAmount(), raiseEvent: false);
        Open(recipe.id, cash: 3 * recipe.cashPrice);
        game.Tap(Owned[0].button);
        // The far end of the slider stands for the largest amount on offer, which must come to
        // three wrenches and use up the cash.
        View.owner.viewSelect.slider.Value = 1;
        View.owner.viewSelect.OnOkButton();
        View.OnCraftButton();
        game.Run(UntilMade);
        Assert.Equal((3, 0), (CurrencyWallet.GetWrenches(), CurrencyWallet.GetCash()));
    }

    /// <summary>
    /// One tap adds as many whole batches as the player owns: 80 cards hold one batch of 50 and
    /// leave 30, while 100 cards hold two.
    /// </summary>
    [Theory]
    [InlineData(80, 50)]
    [InlineData(100, 100)]
    public void CardsAreAddedInBatchesOfFifty(int cards, int added)
    {
        CurrencyWallet.AddAgentTags(Rarity.COMMON, cards, raiseEvent: false);
        Open(RecipeId.AGENT_TAGS_UNCOMMON);
        game.Tap(Owned[0].button);
        Assert.Equal((added, true),
            (View.usedLootElementsList.Object.AllInChildren<WorkshopAddedCell>().Single().GetLootElement().amount, CanBuild));
    }

    [Fact]
    public void AFullWardrobeTakesNothingNew()
    {
        Give(Inventory.data.slotCountGear, Rarity.COMMON);
        CurrencyWallet.SetGearFragments(1);
        Open(RecipeId.GEAR_BODY);
        View.OnCraftButton();
        game.Run(1);
        var popup = SceneReferences.UIDirector!.GetPopup<PopupInventoryFull>()!;
        // The popup offers no way to ignore it, because a new coat would have no slot.
        Assert.Equal((true, false, true), (popup.IsVisible, popup.ignoreButton.Object.ActiveInTree, View.blockCraft.Active));
    }

    [Fact]
    public void TwoHatsCanBeMadeIntoOneEvenIfTheWardrobeIsFull()
    {
        var slots = Inventory.data.slotCountGear;
        Give(slots, Rarity.COMMON);
        Open(RecipeId.GEAR_REASSEMBLE_COMMON, cash: 500);
        // Owned is read once for both cells, before the first tap changes the list.
        foreach (var cell in Owned[..2]) game.Tap(cell.button);
        game.Tap(View.buttonCraft);
        game.Run(UntilMade);
        // Two hats go in and one comes out, so a full wardrobe ends with one free slot.
        Assert.Equal((slots - 1, true), (Inventory.GetGear().Count, Panel.viewFinishedCraft.IsOpen));
    }
}
