/*
 * Tests how an agent gains levels, skills and outfits on the agent screen. The constructor starts
 * a seeded game, enters the menu and opens the panel, and the tests then press its buttons and
 * read back level, wallet and messages. The upgrade and skill tests go through Train, which sets
 * up level and money and tries to buy one upgrade. Panel, Inventory and Message look things up
 * again at each use, so they follow the state of the running game.
 */
namespace Game.Tests;

public sealed class AgentGrowthTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);
    readonly Agent tilda;

    public AgentGrowthTests()
    {
        KnownAmounts.Use();
        game.EnterMenu();
        SceneReferences.UIDirector!.EnterPanel<MenuAgentPanel>(withAnimation: false);
        tilda = ItemController.Instance!.equipment.GetActiveAgent()!;
    }

    public void Dispose() => game.Dispose();

    static MenuAgentPanel Panel => SceneReferences.UIDirector!.GetPanel<MenuAgentPanel>()!;

    static Inventory Inventory => ItemController.Instance!.inventory;

    static string? Message => SceneReferences.UIDirector!.GetInChildren<FloatingErrorText>()?.label?.Text;

    /// <summary>
    /// The shown level is the stored one plus 1, so 1 is taken off before it is set. The panel's
    /// button leads to the upgrade cover, and after a second for it to open, the cover's own button
    /// tries to buy.
    /// </summary>
    void Train(int shownLevel, int cash, int cards, Rarity color = Rarity.COMMON)
    {
        tilda.SetLevel(shownLevel - 1);
        CurrencyWallet.SetCash(cash);
        CurrencyWallet.AddAgentTags(color, cards, raiseEvent: true);
        Panel.OnUpgradeButton();
        game.Run(1);
        Panel.upgradeCover.OnUpgradeButton();
        game.Frame();
    }

    [Theory]
    [InlineData(999, 100, "Not enough cash")]
    [InlineData(999, 99, "Not enough agent cards")]
    [InlineData(1000, 99, "Not enough agent cards")]
    public void AnUpgradeNeedsEnoughCashAndCards(int cash, int cards, string message)
    {
        // An upgrade here costs 1000 cash and 100 cards. If both fall short, the message names the
        // cards, and a refusal leaves level and wallet untouched.
        Train(shownLevel: 3, cash, cards);
        Assert.Equal((3, cash, cards, message),
            (tilda.GetDisplayLevel(), CurrencyWallet.GetCash(), CurrencyWallet.GetAgentTags(Rarity.COMMON), Message));
    }

    [Theory]
    [InlineData(13, false, Rarity.COMMON)]
    [InlineData(14, true, Rarity.COMMON)]
    [InlineData(15, false, Rarity.UNCOMMON)]
    public void ANewRankIsCelebrated(int shownLevel, bool isNewRank, Rarity color)
    {
        Train(shownLevel, cash: 1500, cards: 120, color);
        // Going from 14 to 15 starts a new rank, and at 15 the cards to pay with are uncommon
        // instead of common.
        Assert.Equal((shownLevel + 1, 500, 20), (tilda.GetDisplayLevel(), CurrencyWallet.GetCash(), CurrencyWallet.GetAgentTags(color)));
        Assert.Equal(isNewRank, Panel.inputBlocker.Object.Active);
        game.Run(2.1f);
        Assert.False(Panel.inputBlocker.Object.Active);
    }

    [Fact]
    public void AnAgentCannotGrowBeyondTheLastLevel()
    {
        Train(shownLevel: 49, cash: 2000, cards: 200, Rarity.EPIC);
        Panel.upgradeCover.OnUpgradeButton();
        // The first upgrade takes 1000 of the 2000 cash; the second press, at level 50, costs
        // nothing and shows no message.
        Assert.Equal((50, 1000, null, 0),
            (tilda.GetDisplayLevel(), CurrencyWallet.GetCash(), Message, SceneReferences.UIDirector!.GetOpenPopupCount()));
    }

    [Fact]
    public void AChosenSkillCanBeReplaced()
    {
        Train(shownLevel: 8, cash: 1000, cards: 100);
        var blocks = Panel.upgradeCover.enhancements.Object.AllInChildren<EnhancementTierBlock>();
        Assert.Equal([true, false, false, false, false, false, false, false], blocks.Select(static block => block.IsUnselectedAndAvailable));

        Learn(blocks[0].GetCells()[0]);
        Learn(blocks[0].GetCells()[2]);
        // Learning a second skill of the same tier replaces the first, so one id is left.
        Assert.Equal([EnhancementId.HEALTH_FLAT_BONUS], tilda.GetEnhancements().Select(static learnt => learnt.id));
        Assert.Equal(blocks[0].GetCells()[2], blocks[0].GetSelectedCell());

        blocks[1].GetCells()[0].OnClick();
        // The second tier is still locked at level 9: its popup opens, but without the button to
        // choose.
        Assert.False(SceneReferences.UIDirector!.GetPopup<AgentEnhancementSelectPopup>()!.buttonImprint.Object.Active);
    }

    [Fact]
    public void AfterALevelUpTheListScrollsToTheNewSkills()
    {
        Train(shownLevel: 1, cash: 2000, cards: 100);
        // Stored level 38 is shown as 39, and the seven tiers so far are filled, so the upgrade to
        // 40 opens the eighth and leaves it as the one without a choice.
        tilda.SetLevel(38);
        for (var tier = 0; tier < 7; tier++) tilda.SelectEnhancement(tier, 0);
        CurrencyWallet.AddAgentTags(Rarity.RARE, 100, raiseEvent: true);
        Panel.upgradeCover.OnUpgradeButton();
        game.Frame();
        var list = Panel.upgradeCover.enhancements;
        var opened = list.Object.AllInChildren<EnhancementTierBlock>()[7];
        Assert.True(opened.IsUnselectedAndAvailable);
        // The centre of the block is turned into the list's own coordinates; between its left and
        // right edges it is in view.
        Assert.InRange(list.Object.InverseTransformPoint(opened.Rect.Center).X, list.Rect.Min.X, list.Rect.Max.X);
    }

    static void Learn(EnhancementCell cell)
    {
        cell.OnClick();
        SceneReferences.UIDirector!.GetPopup<AgentEnhancementSelectPopup>()!.OnSelectButton();
    }

    [Fact]
    public void OnlyOwnedOutfitsCanBeWorn()
    {
        CurrencyWallet.SetGems(500);
        Panel.OnSkinsButton();
        var cells = Panel.skinsCover.Object.AllInChildren<AgentSkinCell>();

        var suit = cells.Find(static cell => cell.Skin is { unlockType: SkinUnlockType.GEMS, unlockPrice: 500 })!;
        suit.OnClicked();
        suit.OnClicked();
        // Tapping an outfit twice wears it if it is owned; here it is not, so the agent keeps the
        // old one.
        Assert.Equal(SkinId.VANGUARD_DEFAULT, tilda.selectedSkin);
        Panel.skinsCover.OnUnlockGemsButton();
        Assert.Equal((0, suit.Skin!.id, true), (CurrencyWallet.GetGems(), tilda.selectedSkin, Inventory.IsSkinUnlocked(suit.Skin.id)));

        var first = cells[0];
        first.OnClicked();
        Assert.Equal(suit.Skin.id, tilda.selectedSkin);
        first.OnClicked();
        Assert.Equal(first.Skin!.id, tilda.selectedSkin);

        var coat = cells.Find(static cell => cell.Skin?.unlockType == SkinUnlockType.CASH)!;
        coat.OnClicked();
        Panel.skinsCover.OnUnlockCashButton();
        Assert.Equal("Not enough cash", Message);
        Assert.Equal(first.Skin.id, tilda.selectedSkin);
        CurrencyWallet.SetCash(coat.Skin!.unlockPrice + 5);
        Panel.skinsCover.OnUnlockCashButton();
        Assert.Equal((coat.Skin.id, 5), (tilda.selectedSkin, CurrencyWallet.GetCash()));
    }
}
