/*
 * Checks agents from unlocking to upgrading: stats, prices, skill tiers, outfits and menu notices.
 * xUnit makes a new instance of the class for each test case, so each case gets its own ItemsGame
 * and disposes it afterwards. Many tests go through Hire, which puts an agent into that game's
 * inventory, and then read the result from the agent or from the static AgentUtils. The price
 * tests start a second game, because they need a config of their own.
 */
namespace Game.Tests;

public sealed class AgentTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The level counts from zero while the displayed one counts from one, so the default of 0
    /// shows as level 1. Hiring an agent again sets its level anew.
    /// </summary>
    Agent Hire(AgentId id, int level = 0)
    {
        game.Inventory.UnlockAgent(id, raise: true, isNew: true);
        var agent = game.Inventory.GetAgentForId(id)!;
        agent.SetLevel(level);
        return agent;
    }

    [Fact]
    public void ANewAgentBringsAnOutfitAndABetterWeapon()
    {
        // The new agent's gun is measured against this level 20 weapon: it must come one to three
        // levels above it.
        game.Give(WeaponId.UZI, level: 20);
        Hire(AgentId.WINTER);
        Assert.True(game.Inventory.IsSkinUnlocked(SkinId.WINTER_00_DEFAULT));
        Assert.InRange(game.Inventory.GetAllWeaponsWithId(WeaponId.agent_03_winter_gun).Single().itemLevel, 21, 23);
        // A second unlock must not list the agent twice. VANGUARD is expected although no test
        // code hired it, as the game starts with it.
        Hire(AgentId.WINTER);
        Assert.Equal([AgentId.VANGUARD, AgentId.WINTER], game.Inventory.data.agents!.Select(agent => agent.agentId));
    }

    [Fact]
    public void APreviewOfAnAgentHasAShadowButNoPhysics()
    {
        var place = SceneObject.New("Preview");
        var figure = Hire(AgentId.WINTER).InstantiateSkinVisual(place);
        game.Run(0.5f);
        // The reload is played because its animation could report a complaint in a figure that has
        // no physics.
        figure.Get<AnimationController>()!.ShowcaseReload();
        game.Run(0.5f);
        Assert.Empty(game.Complaints);
        Assert.Empty(place.AllInChildren<Body>(inactiveToo: true));
        Assert.Single(place.AllInChildren<Effect>(inactiveToo: true));       // the shadow below the feet
    }

    [Fact]
    public void LevelsRunFromOneToFifty()
    {
        // 100 lies above the highest stored level, 49, and is cut down to it; the further LevelUp
        // must then change nothing.
        var agent = Hire(AgentId.COWBOY, 100);
        Assert.Equal(50, agent.GetDisplayLevel());
        agent.LevelUp(notify: true);
        Assert.Equal((50, false), (agent.GetDisplayLevel(), agent.CanUpgrade()));
        var data = agent.GetData()!;
        // Level 50 is 49 steps above the base. Health per level loses its fraction before it is
        // multiplied: 12.7 would add 49 * 12 = 588.
        Assert.Equal(data.healthBase + 49 * (int)data.healthPerLevel, agent.GetHealth());
        // The bonus is kept in percent and returned as a fraction, hence the division by 100.
        Assert.Equal((data.damageBonusBase + 49 * data.damageBonusPerLevel) / 100, agent.GetDamageBonus(), 4);
    }

    /// <summary>
    /// Bracket sizes 14, 10, 10, 10 and 5 cover displayed levels 1-14, 15-24, 25-34, 35-44 and
    /// 45-49. Level 50 lies past the last bracket and keeps its price.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(14, 0)]
    [InlineData(15, 1)]
    [InlineData(24, 1)]
    [InlineData(45, 4)]
    [InlineData(50, 4)]
    public void TheUpgradePriceDependsOnTheLevelBracket(int level, int bracket)
    {
        using var own = new ItemsGame(configure: () =>
        {
            var balance = Corvane.gameConfig;
            balance.agent_level_brackets = "[14, 10, 10, 10, 5]";
            balance.agent_level_bracket_prices_cards = "[10, 20, 30, 40, 50]";
            balance.agent_level_bracket_prices_cash = "[100, 200, 300, 400, 500]";
        });
        var price = AgentUtils.GetUpgradeRequirement(new() { level = level - 1 });
        // The bracket number doubles as the rarity of the tags. Bracket 4 thus costs 500 cash and
        // 50 tags of rarity 4.
        Assert.Equal((100 * (bracket + 1), (Rarity)bracket, 10 * (bracket + 1)), (price.cash, price.tags.rarity, price.tags.amount));
    }

    [Fact]
    public void AServerCannotMakeTrainingPayThePlayer()
    {
        using var own = new ItemsGame(configure: static () => Corvane.gameConfig.agent_level_bracket_prices_cash = "[-100, 200]");
        // An empty request has level 0 and so falls into the first bracket, the one priced at
        // -100.
        Assert.True(AgentUtils.GetUpgradeRequirement(new()).cash > 0);
    }

    [Fact]
    public void ASkillTierOpensEveryFiveLevels()
    {
        // Stored level 8 is displayed as 9, one short of what tier 1 needs; 14 is displayed as 15
        // and opens tier 2.
        var agent = Hire(AgentId.VANGUARD, 8);
        agent.SelectEnhancement(1, 0);
        Assert.Empty(agent.GetEnhancements());
        agent.SetLevel(14);
        agent.SelectEnhancement(2, 1);
        // There is no choice 7, so the earlier choice 1 must stay.
        agent.SelectEnhancement(2, 7);
        Assert.Equal([(EnhancementId.HEALTH_FLAT_BONUS, EnhancementTierLabel.GLOBAL, 2)],
            agent.GetEnhancements().Select(chosen => (chosen.id, chosen.label, chosen.tier)));
        // Tiers 0 and 1 are open as well, and the notice stays until both have a choice.
        for (var tier = 0; tier < 2; tier++)
        {
            Assert.True(AgentUtils.ShouldShowNotificationEnhancementNotSelected(AgentId.VANGUARD));
            agent.SelectEnhancement(tier, 0);
        }
        Assert.False(AgentUtils.ShouldShowNotificationEnhancementNotSelected(AgentId.VANGUARD));
    }

    [Fact]
    public void EveryEnhancementAndEveryGearBonusDoesSomething()
    {
        // A set without any bonus serves as the yardstick: a bonus that leaves the text unchanged
        // has done nothing.
        var neutral = new StatModifierSet().ToString();
        foreach (var id in Utils.GetEnumList<EnhancementId>().Where(id => id is not (EnhancementId.INVALID or EnhancementId.ULTIMATE_UNLOCK)))
        {
            var set = new StatModifierSet();
            EnhancementUtils.ParseEnhancementToImprovement(new() { id = id, value1 = 10 }, set);
            Assert.NotEqual(neutral, set.ToString());
            Assert.DoesNotContain("ae_", EnhancementUtils.GetDescriptionFormat(id));
        }
        foreach (var row in ItemController.GetConfig().gear_bonus.Where(row => row.categories!.Length > 0))
        {
            var set = new StatModifierSet();
            GearUtils.ParseGearBonusToImprovement(new() { id = row.id, rarity = Rarity.EPIC, roll = 0.5f }, set);
            Assert.NotEqual(neutral, set.ToString());
            set.Set((StatModifierType)(-1), 10);        // a modifier that has no neutral value
            set.Reset();
            Assert.Equal(neutral, set.ToString());
        }
        Assert.False(game.Failed("UNPARSED"));
    }

    [Fact]
    public void TheSameSeedPicksTheSameAgents()
    {
        // The fixed ids pin the outcome of this seed, so a change to the picking order shows up
        // here even if it is repeatable.
        var offer = AgentUtils.PickAgentIds(3, 2, 169369528);
        Assert.Equal([AgentId.COWBOY, AgentId.SCIENTIST], offer.Take(2));
        Assert.Equal(offer, AgentUtils.PickAgentIds(3, 2, 169369528));
        Assert.Equal(SkinId.GADGET_02, AgentUtils.GetSkinIdForProductId("quellmark.gadgetskin"));
        Assert.Equal(SkinId.VANGUARD_01, AgentUtils.GetSkinIdForProductId("no such product"));
    }

    [Fact]
    public void ANoticeDisappearsWhenThePlayerHasSeenIt()
    {
        CurrencyWallet.AddAgentShards(AgentId.COWBOY, 5, raiseEvent: false);
        Assert.True(AgentUtils.ShouldShowNotificationUnlock());
        AgentUtils.ClearUnlockNotifications();
        Assert.False(AgentUtils.ShouldShowNotificationUnlock());
        Hire(AgentId.COWBOY);
        Hire(AgentId.NINJA);
        Assert.True(AgentUtils.ShouldShowNotificationUpgrade());
        // Clearing with one agent's id also ends the notice for NINJA, hired just before.
        AgentUtils.ClearUpgradeNotifications(AgentId.COWBOY);
        Assert.False(game.Inventory.AnyNewAgents());
        Assert.False(AgentUtils.ShouldShowNotificationUpgrade());
        // Enough cash and tags for an upgrade bring the notice back, although the agent is no
        // longer new.
        CurrencyWallet.SetCash(1000);
        CurrencyWallet.AddAgentTags(Rarity.COMMON, 100, raiseEvent: false);
        Assert.True(AgentUtils.ShouldShowNotificationUpgrade(AgentId.NINJA));
    }

    [Fact]
    public void AnAgentNeverWearsAnotherAgentsOutfit()
    {
        var agent = Hire(AgentId.NINJA);
        // Writes the field directly, as a bad save might; reading the skin must then fall back to
        // the agent's default.
        agent.selectedSkin = SkinId.ROBOT_01;
        Assert.Equal(SkinId.NINJA_00_DEFAULT, agent.GetSkinData()!.id);
        Assert.Equal("[NO STR] ID = RIOT", AgentData.GetAbilityText(AgentId.RIOT, 1));
        Assert.Equal("30% MORE DAMAGE TO UNHURT ENEMIES", AgentData.GetAbilityText(AgentId.NINJA, agent.GetData()!.abilityValue));
    }
}
