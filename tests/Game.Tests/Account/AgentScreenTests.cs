/*
 * Plays the agent screen as a player would, with taps and keys, after the tutorial is marked
 * complete and the menu entered. Open brings up the panel, Cell finds the list entry of an agent,
 * and the tests compare the agent on duty, the guest on the podium and what inventory and wallet
 * hold. The runs between taps give the screen time to settle before the next input.
 */
namespace Game.Tests;

public sealed class AgentScreenTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public AgentScreenTests()
    {
        TutorialFlow.ForceMainComplete();
        game.EnterMenu();
    }

    public void Dispose() => game.Dispose();

    static ItemController Items => ItemController.Instance!;

    static UIDirector Director => SceneReferences.UIDirector!;

    static MenuAgentPanel Panel => Director.GetPanel<MenuAgentPanel>()!;

    static AgentId OnDuty => Items.equipment.GetActiveAgent()!.agentId;

    /// <summary>
    /// Hidden cells are searched too, so an agent on the other page is found; Single throws if the
    /// agent has no cell or two.
    /// </summary>
    static AgentListCell Cell(AgentId id) => Panel.Object.AllInChildren<AgentListCell>(inactiveToo: true).Single(cell => cell.agent.agentId == id);

    void Open()
    {
        Director.EnterPanel<MenuAgentPanel>();
        game.Run(1);
    }

    [Fact]
    public void TheFirstTapShowsAnAgentOnThePodiumAndTheSecondSelectsIt()
    {
        Items.inventory.UnlockAgent(AgentId.WINTER, raise: true, isNew: true);
        Open();
        Assert.True(Cell(AgentId.WINTER).newBlock.Object.Active);
        game.Tap(Cell(AgentId.WINTER));
        Assert.Equal((AgentId.VANGUARD, AgentId.WINTER), (OnDuty, SceneReferences.Podium!.Guest!.agentId));
        Assert.False(Items.inventory.GetAgentForId(AgentId.WINTER)!.isNew);
        game.Run(1);
        game.Tap(Cell(AgentId.WINTER));
        Assert.Equal(AgentId.WINTER, OnDuty);

        // An agent that is not hired yet can only be looked at.
        game.Tap(Cell(AgentId.NINJA));
        game.Run(1);
        game.Tap(Cell(AgentId.NINJA));
        Assert.Equal((AgentId.WINTER, false), (OnDuty, Panel.selectButton.Object.Active));

        game.Press(Key.Escape);
        game.Run(1);
        Assert.Equal((true, null), (Director.GetPanel<MenuViewer>()!.IsVisible, SceneReferences.Podium.Guest));
    }

    /// <summary>The ninja carries two weapons, the vanguard three.</summary>
    [Fact]
    public void SwitchingAgentsTwiceKeepsAllWeapons()
    {
        var equipment = Items.equipment;
        // Places above 0 are equipped; -1 marks a weapon that goes to the inventory alone. It has
        // the highest level of the three, so it would show up in the last comparison if switching
        // agents picked weapons by level.
        foreach (var (place, id, level) in new[] { (1, WeaponId.UZI, 3), (2, WeaponId.MP5, 1), (-1, WeaponId.AKM, 9) })
        {
            var weapon = LootGenerator.CreateItemWeapon(Rarity.COMMON, id, level);
            Items.inventory.AddItemWeapon(weapon, raise: true, save: true);
            if (place > 0) equipment.EquipWeapon(weapon, place, raise: true);
        }
        var carried = equipment.GetWeapons();
        Items.inventory.UnlockAgent(AgentId.NINJA, raise: true, isNew: true);
        Open();
        foreach (var agent in (ReadOnlySpan<AgentId>)[AgentId.NINJA, AgentId.VANGUARD])
        {
            game.Tap(Cell(agent));
            game.Run(1);
            game.Tap(Panel.selectButton);
            game.Run(0.5f);
            Assert.Equal(agent == AgentId.NINJA ? 2 : 3, equipment.GetWeapons().Count(static weapon => weapon != null));
        }
        // The weapon that finds no place with the ninja has to come back to its old place with the
        // vanguard.
        Assert.Equal(carried, equipment.GetWeapons());
    }

    [Fact]
    public void MoreThanSixAgentsFillTwoPages()
    {
        // Allowing this agent gives it a cell, which stands on the second page and is tapped there
        // below.
        Database.GetAgentForId(AgentId.RIOT)!.allowedInGame = true;
        Open();
        var agents = Database.GetAgentMap().Values.Count(static agent => agent.allowedInGame);
        Assert.Equal([6, agents - 6], Panel.agentPages.Object.Children.Select(static page => page.Get<AgentListPage>()!.Cells.Count()));
        Panel.agentScroll.ScrollToPage(1, animated: true);
        game.Run(1);
        game.Tap(Cell(AgentId.RIOT));
        Assert.Equal(AgentId.RIOT, SceneReferences.Podium!.Guest!.agentId);
    }

    [Fact]
    public void AnAgentIsHiredWithShardsAndWelcomedOnce()
    {
        CurrencyWallet.AddAgentShards(AgentId.COWBOY, 7, raiseEvent: true);
        Open();
        game.Tap(Cell(AgentId.COWBOY));
        game.Run(1);
        game.Tap(Panel.shardUnlockButton);
        // Hiring costs 5 shards here: 7 less the 2 left.
        Assert.Equal((true, 2), (Items.inventory.HasAgent(AgentId.COWBOY), CurrencyWallet.GetAgentShards(AgentId.COWBOY)));
        var welcome = Director.GetPopup<AgentUnlockedPopup>()!;
        Assert.True(welcome.IsInteractable);
        Assert.Equal(AgentId.COWBOY, SceneReferences.Podium!.Guest!.agentId);
        game.Run(1.5f);
        // It takes two presses of Enter, with time between them, before the popup is gone and the
        // podium shows the vanguard again.
        game.Press(Key.Enter);
        game.Run(1.1f);
        game.Press(Key.Enter);
        game.Run(1);
        Assert.Equal((0, 1f, AgentId.VANGUARD), (Director.GetOpenPopupCount(), Panel.canvasGroup.Alpha, SceneReferences.Podium.Guest!.agentId));
        AgentUnlockedPopup.Welcome(AgentId.COWBOY);
        Assert.Equal(0, Director.GetOpenPopupCount());

        // The ninja was not hired on this screen, but is welcomed too.
        Items.inventory.UnlockAgent(AgentId.NINJA, raise: true, isNew: true);
        // Welcoming marks the ninja as done, so asking again answers false.
        AgentUnlockedPopup.WelcomeNew();
        Assert.False(AgentUnlockedPopup.ShouldShowFor(AgentId.NINJA));
    }

    [Theory]
    [InlineData(159, false)]
    [InlineData(160, true)]
    public void GemsCanReplaceMissingShards(int gems, bool isEnough)
    {
        Corvane.gameConfig.iap_agent_shards_single_price = 20;
        CurrencyWallet.AddAgentShards(AgentId.WINTER, 7, raiseEvent: true);
        CurrencyWallet.SetGems(gems);
        BuyAgentNowPopup.Open(AgentId.WINTER);
        game.Run(1);
        game.Tap(Director.GetPopup<BuyAgentNowPopup>()!.buyButton);
        // With 7 shards in hand, 160 gems pay for 8 more at 20 each, so 15 are needed in all. One
        // gem short, nothing is taken and the agent is still missing, hence null; a hired one
        // starts at shown level 10.
        Assert.Equal(isEnough ? 10 : null, Items.inventory.GetAgentForId(AgentId.WINTER)?.GetDisplayLevel());
        Assert.Equal(isEnough ? (0, 0) : (gems, 7), (CurrencyWallet.GetGems(), CurrencyWallet.GetAgentShards(AgentId.WINTER)));
    }
}
