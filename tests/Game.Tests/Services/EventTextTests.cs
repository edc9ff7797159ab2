/*
 * Compares the exact text of the analytics events with what is expected, since whoever reads them
 * depends on each key, separator and order. The rows table pairs an expected text with an action,
 * and one test runs the actions in turn in a single game and formats each last event the same way.
 * The other tests cover how mixed rewards are split into events, how sources are renamed for the
 * publisher, and how rewards are added up. The sample weapon, gear, part and level are shared and
 * must not be changed by a test.
 */
namespace Game.Tests;

public sealed class EventTextTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// In the events this weapon reads "UZI,SUBMACHINE_GUN,3,7,0": its name, category, rarity as a
    /// number, item level, and an upgrade level of 0, which is not set here.
    /// </summary>
    static readonly ItemWeapon uzi = new() { weaponID = WeaponId.UZI, rarity = Rarity.RARE, itemLevel = 7 };
    /// <summary>
    /// Events describe gear by its slot and rarity, so this cap appears as "head" and "epic",
    /// without its own name.
    /// </summary>
    static readonly ItemGear cap = new() { id = GearId.CAP, rarity = Rarity.EPIC };
    /// <summary>
    /// In the events this part is the resource "part_2:1", of which a new player owns 0.
    /// </summary>
    static readonly GameUtils.WeaponPartIdentifier part = new() { category = WeaponCategory.SNIPER, rarity = Rarity.EXCEPTIONAL, type = 1 };

    /// <summary>
    /// The first loadout entry has no valid weapon and is skipped in the text, so the UZI after it
    /// becomes "w1".
    /// </summary>
    static readonly LevelController.TrackingData level = new()
    {
        playerCP = 120, recommendedCP = 100, agentId = AgentId.NINJA,
        loadout =
        [
            new() { weaponId = WeaponId.Invalid },
            new() { weaponId = WeaponId.UZI, rarity = Rarity.RARE, itemLevel = 7, upgradeLevel = 2, damageDone = 50, enemiesKilled = 3,
                elitesKilled = 1 },
        ],
    };

    /// <summary>
    /// After the weapon's name and category come rarity 3, item level 7, upgrade level 2, damage
    /// 50, 3 enemies and 1 elite killed. The numbers are those of the second entry in level, so
    /// both must change together.
    /// </summary>
    const string Loadout = """{"w1":"UZI,SUBMACHINE_GUN,3,7,2,50,3,1","agent":""}""";

    /// <summary>Each row has the expected text of an event, and the action that sends this event.</summary>
    static readonly (string Says, Action Send)[] rows =
    [
        ($"level_start_info 120 100 | {Loadout} | 0 0 |  | here", static () => AnalyticsEvents.SendEvent_level_start_info(level, "here")),
        ($"level_start_info 120 100 | {Loadout} | 0 0 | manual | here",
            static () => AnalyticsEvents.SendEvent_level_start_info_Raid(level, "here", byTicket: false)),
        ($"level_finish_info 120 100 | {Loadout} | 2 1 | ticket | here",
            static () => AnalyticsEvents.SendEvent_level_finish_info_Raid(level, 1, 1, "here", byTicket: true)),
        ($"level_finish_info 120 100 | {Loadout} | 0 0 | EXTRA_LIFE,CRIT_CHANCE | here",
            static () => AnalyticsEvents.SendEvent_level_finish_info_Expedition(level, -1, 0, "here", [BoostType.EXTRA_LIFE, BoostType.CRIT_CHANCE])),
        ("""death 30 0 | 1002 | 0 0 | {"killer":"Pistol", "agent":"NINJA", "cp":120,"rcp":100 } | here""",
            static () => AnalyticsEvents.SendEvent_death("here", "1002", EnemyType.Pistol, AgentId.NINJA, 120, 100, 30)),
        ("revive 0 0 | ads | 0 0 |  | here", static () => AnalyticsEvents.SendEvent_revive("here", "ads")),
        ("tutorial_step 4 0 | 100_upgrade_complete | 0 0", static () => AnalyticsEvents.SendEvent_tutorial_step(TutorialStep.UPGRADE_COMPLETE, 0, 4)),

        ("account_token 0 0 | 2bd806c97f0e00af | 0 0", static () => AnalyticsEvents.SendEvent_account_id("alice")),
        ("data_conflict 0 0 |  | 0 0", static () => AnalyticsEvents.SendEvent_data_conflict("")),
        ("login 0 0 | Alice | 0 0 | googleplay | settings",
            static () => AnalyticsEvents.SendEvent_login("Alice", ServerController.LoginType.Social, "settings")),

        ("weapon_obtained 3 7 | UZI | 0 0 | SUBMACHINE_GUN | drop", static () => AnalyticsEvents.SendEvent_weapon_obtained(uzi, "drop")),
        ("weapon_salvaged 3 7 | UZI | 0 90 | SUBMACHINE_GUN", static () => AnalyticsEvents.SendEvent_weapon_salvaged(uzi, 90)),
        ("weapons 18 0 | UZI,SUBMACHINE_GUN,3,7,0;UZI,SUBMACHINE_GUN,3,7,0 | 0 0", static () => AnalyticsEvents.SendEvent_weapons([uzi, uzi], 20)),
        ("""weapon_equipped 1 0 | { "prev_weapon":"", "new_weapon":"UZI,SUBMACHINE_GUN,3,7,0" } | 0 0 | ;UZI,SUBMACHINE_GUN,3,7,0""",
            static () => AnalyticsEvents.SendEvent_weapon_equipped(null, uzi, [null, uzi], 1)),
        ("""weapon_order_changed 0 0 | "w1":"UZI,SUBMACHINE_GUN,3,7,0","w2":"","w2":"UZI,SUBMACHINE_GUN,3,7,0" | 0 0 """
            + """| "w1":"UZI,SUBMACHINE_GUN,3,7,0","w2":"" """.TrimEnd(),
            static () => AnalyticsEvents.SendEvent_weapon_order_changed([uzi, null, uzi], [uzi, null])),
        ("""gear_equipped_status 0 0 | {"head":"epic"} | 0 0""", static () => AnalyticsEvents.SendEvent_gear_equipped_status([cap])),

        ("""resource_movement 0 0 | {"movement":"income","resource":"gems","class":"gems","amount":10, "amount_total":110,"source":"drop"} | 0 0""",
            static () => AnalyticsEvents.SendEvent_resource_movement_gems(income: true, 10, "drop")),
        ("""resource_movement 0 0 | {"movement":"outcome","resource":"part_2:1","class":"weapon_part","amount":3,"""
            + """ "amount_total":0,"source":"craft"} | 0 0""",
            static () => AnalyticsEvents.SendEvent_resource_movement_weapon_part(income: false, 3, part, "craft")),
        ("""resource_movement 0 0 | {"movement":"income","resource":"gear_head","class":"epic","amount":1, "amount_total":0,"source":"pass"} | 0 0""",
            static () => AnalyticsEvents.SendEvent_resource_movement_gear(income: true, cap, "pass")),

        ("chest_opened 0 0 | silver | 0 0 | cash:250;weapon UZI 3 7:1;agent NINJA:1;unknwn.:1 | here",
            static () => AnalyticsEvents.SendEvent_chest_opened("SILVER",
            new()
            {
                loot =
                [
                    new() { type = LootType.CASH, amount = 250 }, new() { type = LootType.WEAPON, weapon = uzi, amount = 1 },
                    new() { type = LootType.AGENT, agentId = AgentId.NINJA, amount = 3 }, new() { type = LootType.GEAR, gear = cap, amount = 1 },
                ],
            }, "HERE")),
        ("screen_weapon_chest 0 0 | weapon,UZI,SUBMACHINE_GUN,3,0.30 | 0 0 | open_x1", static () =>
            AnalyticsEvents.SendEvent_screen_chest(ChestQuality.SHOP_WEAPONS, "open_x1", [new() { type = LootType.WEAPON, weapon = uzi }], 0.3f)),
        ("screen_resource_chest 0 0 |  | 0 0 | close",
            static () => AnalyticsEvents.SendEvent_screen_chest(ChestQuality.SHOP_UPGRADE, "close", [], 1)),
    ];

    [Fact]
    public void EveryEventHasTheExpectedContent()
    {
        // The events read the player's saved state, so the game enters the menu before the first
        // row is sent.
        game.EnterMenu();
        // The gems row expects an "amount_total" of 110, and so do the user state and the
        // hard_income event below. Changing this number means changing them all.
        CurrencyWallet.SetGems(110);
        // Some expected numbers are worked out by the sender. In the weapons row, 20 places less 2
        // weapons give 18. The level_finish_info rows show their first count raised by one: 1
        // becomes 2, and -1 becomes 0. A missing weapon becomes an empty text but keeps its place,
        // as in ";UZI,SUBMACHINE_GUN,3,7,0".
        foreach (var (says, send) in rows)
        {
            // The actions run only now, not when the table is built, so they see the wallet as set
            // above.
            send();
            // Just the last event is compared. The gems row sends a hard_income event before its
            // resource_movement, and that one is checked at the end.
            var sent = CorvaneEvents.Events.Last();
            var told = $"{sent.Name} {sent.Value1} {sent.Value2} | {sent.Extra} | {sent.Value3} {sent.Value4} | {sent.Tag1} | {sent.Tag2}";
            // The trim removes empty tags at the end, so a row without tags stops after its second
            // pair of numbers. Empty fields in the middle stay, as in "| 0 0 |  | here". One row
            // has a TrimEnd of its own, because a raw text can't end in a quotation mark right
            // before its closing marks.
            Assert.Equal(says, told.TrimEnd(' ', '|'));
        }

        AnalyticsEvents.SendEvent_userState();
        var state = CorvaneEvents.Events.Last();
        // Only the beginning is fixed here. The cash of a new player is 0, and the gems are those
        // set above.
        Assert.StartsWith("{\"cash\":0,\"gems\":110,\"wrenches\":0,", state.Extra);
        // The keys are compared letter by letter, so this text must change whenever a key in the
        // event does.
        Assert.Equal("""{"rank":1,"workshop_level":1,"max_weapon_stars":0,"max_weapon_upgrade":0,"max_weapon_leve":1}""", state.Tag1);
        // This event comes from the gems row, which passed an amount of 10. Value2 holds the
        // balance of 110 and Extra the source.
        Assert.Equal((110, "drop"), CorvaneEvents.Events.Where(static sent => sent.Name == "hard_income")
            .Select(static sent => (sent.Value2, sent.Extra)).Last());
    }

    [Fact]
    public void EachCurrencyIsReportedInAnEventOfItsOwn()
    {
        game.EnterMenu();
        var before = CorvaneEvents.Events.Count;
        // The cards stand before the parts in this object, but the events come in the sender's own
        // order: gems, parts, cards. Currencies that are not set, such as cash, send no event.
        AnalyticsEvents.SendEvent_resource_movement_currencies(income: true, new()
        {
            gems = 5, agentTags = [new() { rarity = Rarity.RARE }], weaponParts = new() { weaponParts = [new() { identifier = part }] },
        }, "here");
        // The filter is needed because gems also send a hard_income event. The two splits cut out
        // the text between "resource":" and the next quotation mark.
        Assert.Equal(["gems", "part_2:1", "agent_card_RARE"], CorvaneEvents.Events.Skip(before).Where(static sent => sent.Name == "resource_movement")
            .Select(static sent => sent.Extra.Split("\"resource\":\"")[1].Split('"')[0]));
    }

    [Fact]
    public void ThePublisherHasItsOwnNamesForTwoSourcesOfCash()
    {
        game.EnterMenu();
        var before = CorvaneEvents.Events.Count;
        // The claim comes first because a new player has no cash: it brings 50, from which the
        // removal can take 20.
        LootElement.Claim(new() { type = LootType.CASH, amount = 50, source = "drop" });
        LootElement.Remove(new() { type = LootType.CASH, amount = 20, source = "daily offer" });
        var sent = CorvaneEvents.Events.Skip(before).ToList();
        // Only the publisher's soft_ events get the longer names. The game's own resource_movement
        // events below keep the source as it was given.
        Assert.Equal(["enemy drop", "shop daily offer"], sent.Where(static one => one.Name.StartsWith("soft_", StringComparison.Ordinal))
            .Select(static one => one.Extra));
        Assert.Equal(["drop", "daily offer"], sent.Where(static one => one.Name == "resource_movement")
            .Select(static one => one.Extra.Split("\"source\":\"")[1].Split('"')[0]));
    }

    /// <summary>
    /// The reward in the test has all its fields filled, so the type alone decides which are read.
    /// Loot uses its own amount, 20, while scrap, parts and cards use the reward's amount, 3. A
    /// chest and a random reward count as 1 whatever the amount is, and a weapon gives an empty
    /// text.
    /// </summary>
    [Theory]
    [InlineData(ExpeditionRewardType.CHEST, "\"chest_silver\":1")]
    [InlineData(ExpeditionRewardType.LOOT, "\"cash\":20")]
    [InlineData(ExpeditionRewardType.WEAPON, "")]
    [InlineData(ExpeditionRewardType.RANDOM_SCRAP, "\"random_scrap\":3")]
    [InlineData(ExpeditionRewardType.RANDOM_WEAPON_PART, "\"random_weapon_part_rare\":3")]
    [InlineData(ExpeditionRewardType.RANDOM, "\"hard\":1")]
    [InlineData(ExpeditionRewardType.AGENT_CARDS, "\"agent_cards_rare\":3")]
    public void EventsDescribeTowerRewards(ExpeditionRewardType type, string text) =>
        Assert.Equal(text, AnalyticsEvents.DescribeExpeditionReward(new()
        {
            type = type, chestId = ChestQuality.SILVER, loot = new() { type = LootType.CASH, amount = 20 }, amount = 3, rarity = Rarity.RARE,
            randomType = ExpeditionRandomType.HARD,
        }));

    [Fact]
    public void RewardsOfTheSameKindAreAddedUpExceptAgentCards()
    {
        var chest = ChestRewardsMin.GetFrom(new()
        {
            loot =
            [
                new() { type = LootType.CASH, amount = 60 }, new() { type = LootType.CASH, amount = 40 }, new() { type = LootType.TOOLS, amount = 5 },
                new() { type = LootType.AGENT_CARDS, rarity = Rarity.RARE, amount = 1 },
                new() { type = LootType.AGENT_CARDS, rarity = Rarity.RARE, amount = 2 },
                new() { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = 1 },
                new() { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = 2 },
            ],
        }, ChestQuality.SILVER);
        // Cash adds up to 60 + 40 = 100, and the two equal parts to 1 + 2 = 3. The two lots of
        // agent cards stay separate entries although their rarity is the same.
        Assert.Equal((100, 5, 2, 3), (chest.cash, chest.tools, chest.agentTags.Count, Assert.Single(chest.weaponParts).amount));
        // The chest is written both as a number and as a name. The cast keeps the test valid if
        // the enum is renumbered.
        Assert.StartsWith("{\"chestId\":" + (int)ChestQuality.SILVER + ",\"chestIdStr\":\"SILVER\",\"agents\":[],\"cash\":100,", chest.Json());

        // Two rewards are merged into one here. Weapons are only in the first and must survive,
        // while NINJA and gems are in both and must be added up.
        var call = OperationRewardMin.GetFrom(new() { weapons = [uzi], agents = [new() { id = AgentId.NINJA, count = 1 }],
            currencies = new() { gems = 3 } },
            new() { agents = [new() { id = AgentId.RIOT, count = 1 }, new() { id = AgentId.NINJA, count = 2 }], currencies = new() { gems = 4 } });
        // The gems are 3 + 4 = 7.
        Assert.Equal((7, WeaponId.UZI), (call.gemCount, call.weapons[0].weaponId));
        // NINJA gets 1 + 2 = 3. The order is that of the second reward, with RIOT first.
        Assert.Equal([(AgentId.RIOT, 1), (AgentId.NINJA, 3)], call.agents.Select(static agent => (agent.id, agent.count)));
    }
}
