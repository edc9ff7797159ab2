/*
 * Fills the testers' panel with sections of buttons, toggles, sliders and an input, in a single
 * run through CreateLevers. A control takes a function that acts when it is used, and some take
 * another that supplies the value shown for {0} in the label. Changes go through helpers such as
 * Gain, Reload, ChangeItems and ChangeStats, or straight to the controller concerned. Settings in
 * data are bound by reference, so their controls change the field itself.
 */
namespace Game;

// The controls of the testers' panel in the menu. If a control needs more than a line of code, that code is in DebugMenuUI.cs.
public sealed partial class DebugMenuUI
{
    /// <summary>
    /// These looks tell kinds of buttons apart: resets, skips, campaign steps, other actions and
    /// offers. Buttons that name no look get the default of CreateButton.
    /// </summary>
    static readonly ButtonLook reset = ButtonLook.Close, skip = ButtonLook.Pay, campaign = ButtonLook.Gems, other = ButtonLook.Go,
        offer = new(Theme.FeatureFoot, Theme.FeatureTop, Theme.PanelFoot, Color.White, Theme.Ink);

    /// <summary>
    /// Looked up at each use rather than kept, so a button works on the inventory of the current
    /// ItemController. That instance must exist by then: the ! checks nothing, and a missing one
    /// throws.
    /// </summary>
    static Inventory Inventory => ItemController.Instance!.inventory;

    static Equipment Equipment => ItemController.Instance!.equipment;

    static ChestController Chests => SceneReferences.ChestController!;

    protected override string Title => "The menu";

    /// <summary>
    /// Each CreateSection call heads the controls created after it, so a control's place in this
    /// method decides its section.
    /// </summary>
    protected override void CreateLevers()
    {
        CreateSection("The account on the server");
        // Has no action: it just shows the status that GetCloudStatus returns.
        CreateButton("Cloud{0}", value: GetCloudStatus);
        // IsCloudSaveDisabled compares the stored number with 1, so the toggle writes 1 or 0.
        CreateToggle("Cloud Saving Disabled", CloudController.Implementation.IsCloudSaveDisabled,
            static isOn => CloudImplementation.SetCloudSaveDisabled(isOn ? 1 : 0));
        // Loads another device's account. Its secret has 64 characters.
        CreateTextInput("Inject Account: Enter Full Secret", OnSecretEntered);
        CreateButton("Try Save to Cloud", static () => CloudController.TrySaveToCloud().Forget());
        // Makes the same call as a finished purchase does, but without changing any goods.
        CreateButton("Set Local Data Dirty", static () => CloudController.SetDirtyOffline(true));

        CreateSection("Grants and unlocks");
        CreateButton("Add 100 Gems", () => Gain(new() { gems = 100 }));
        CreateButton("Add 10000 Cash", () => Gain(new() { cash = 10000 }));
        CreateButton("Account LevelUp", () => GainAccountLevels(1));
        // The amount holds for each category, not for all together. The same goes for the agent
        // cards by rarity and the shards by agent below.
        CreateButton("Add 100 All Weapon Scraps",
            () => GainOfEach(GameUtils.MaterialCategories, static kind => CurrencyWallet.Add(kind, 100, raiseEvent: true)));
        CreateButton("Add 10 All Weapon Parts", GainWeaponParts);
        CreateButton("Add 150 All Agent Cards",
            () => GainOfEach(agentRarities, static rarity => CurrencyWallet.AddAgentTags(rarity, 150, raiseEvent: true)));
        CreateButton("Get 5 All Agent Shards",
            () => GainOfEach(AllAgents, static agent => CurrencyWallet.AddAgentShards(agent, 5, raiseEvent: true)));
        CreateButton("Add 10 Raid Tickets", () => Gain(new() { raidTickets = 10 }));
        CreateButton("Add 100 Tools", () => Gain(new() { wrenches = 100 }));
        CreateButton("Add 100 Weapon Chest Tokens", () => Gain(new() { weaponChestTokens = 100 }));
        CreateButton("Add 50 Gear Fragments", () => Gain(new() { gearFragments = 50 }));
        CreateButton("Gain 500 Pass Experience", () => PassController.GainExperience(500));
        CreateButton("Reset Expedition Tries", ExpeditionController.ResetAttempts);
        CreateButton("Get Random Chest", GetRandomChest);
        CreateButton("Get Random Droppable Item", GetRandomWeapon);
        CreateButton("Get Random Gear Item", GetRandomGear);
        CreateButton("Workshop Level Up", Workshop.DebugGainLevel);
        // Goes through the agents of the database, not those owned, so agents that the player
        // lacks are included.
        CreateButton("Unlock All Agents", () => Database.ReferenceItems.agents.ForEach(static agent => agent.UnlockInInventory()));
        CreateButton("Get Loot 100 Enemies", ShowLootOfEnemies);
        CreateButton("Complete level in expeditions", ExpeditionController.Test_FinishLevel);
        CreateButton("LevelUp Current Agent", LevelUpAgent);
        CreateLeftRightButton("Skin: {0}", () => GetCurrentSkinId(), SelectSkin);
        // The lambda returns a reference to the field and looks up data at each call. It therefore
        // still reaches the right object after LoadPrefs has put a new one there.
        CreateSlider("Weapon Rarity", () => ref data.weaponRarity, 1, 7);
        // The weapons given get one level less, but at least 1: settings 1 and 2 both give item
        // level 1, and 70 gives 69.
        CreateSlider("Weapon Level", () => ref data.weaponLevel, 1, 70);
        CreateButton("Give all weapons", GiveAllWeapons);

        CreateSection("Resets");
        // This button replaces the weapon of the day in the weapon chest.
        CreateButton("Skip Weapon Chest Generated weapon", ShopController.ForceSkipRewardWeaponChest);
        // An end time of now makes Vip run out, and its purchases are cleared in the same change.
        CreateButton("Deactivate Vip", () => ChangeVip(static vip => (vip.endTimestamp, vip.purchases) = (Utils.GetTimestamp(), null)), reset);
        CreateButton("Reset Vip Daily Grant", () => ChangeVip(static vip => vip.lastDailyGrantedTimestamp = 0), reset);
        CreateButton("Skip Expedition", ExpeditionController.SkipTimeToNextExpedition, reset);
        CreateButton("Reset Workshop", Workshop.ResetData, reset);
        // Forget gets both the storage key and the Clear method, because data still in memory
        // could otherwise outlive the deleted record.
        CreateButton("Reset Operations", () => Reload(static () => Forget(OperationController.KEY, OperationController.Clear)), reset);
        CreateButton("Reset Pass", () => Reload(PassController.ResetData), reset);
        // The shop, the seen pack offers and the daily offers are all passed to one Reload, so
        // they are reset together.
        CreateButton("Reset Purchases",
            () => Reload(ShopController.ResetData, ShopPackOffers.ResetSeen, static () => Forget(DailyOffers.KEY, DailyOffers.Clear)), reset);
        // unequippedOnly spares the weapons in use, so the loadouts keep what they refer to.
        CreateButton("Clear Non Equipped Weapons",
            () => ChangeItems(static () => Inventory.ClearWeapons(unequippedOnly: true, raise: true, save: true)), reset);
        CreateButton("Clear Non Equipped Gear", () => ChangeItems(static () => Inventory.ClearGear(unequippedOnly: true, raise: true, save: true)),
            reset);
        CreateButton("Clear Agents", () => ChangeItems(ClearAgents), reset);
        CreateButton("Lock All Skins", () => ChangeItems(LockSkins), reset);
        CreateButton("Clear Currencies", ClearCurrencies, reset);
        CreateButton("Reset Chest Discount", ResetChestDiscount, reset);
        // The lambda looks up Chests at the press. Passing the method itself would need the
        // ChestController already while the controls are created.
        CreateButton("Clear Chests", () => Chests.RemoveAllChests(), reset);
        CreateButton("Reset Versioneer", () => Reload(Versioneer.Reset), reset);

        CreateSection("Offers and progress");
        CreateToggle("Show Level Select Buttons", () => ref data.showLevelSelectButtons);
        CreateToggle("Skip Ads", AdsHelper.IsSkipAds, AdsHelper.SetSkipAds);
        CreateButton("Force Enable Chest Pack", ShopController.ChestPack.Activate, offer);
        CreateButton("Force Enable Starter Pack", ShopController.StarterPack.Activate, offer);
        CreateButton("Force Enable Tools Pack", ShopController.ToolsPack.Activate, offer);
        CreateButton("Force Enable LimitBreak Pack", ShopController.LimitBreakPack.Activate, offer);
        CreateButton("Force Enable Materials Mega Bundle", ShopController.MaterialsMegaBundle.Activate, offer);
        // The offer's data is fetched at each press, not when the button is created, so the button
        // activates the offer that is current then. The two buttons below do the same.
        CreateButton("Force Enable LMG Bundle", static () => ShopController.GetLMGOfferData().Activate(), offer);
        CreateButton("Force Enable Raid Ticket Offer", static () => ShopController.GetRaidTicketsOffer().Activate(), offer);
        CreateButton("Force Next Triple Offer", static () => ShopController.GetTripleOfferData().Activate(), offer);
        CreateButton("Skip Start", () => Reload(SkipStart), skip);
        // Asks for just the levels that are missing, by the level at the press: 6 from level 4,
        // and 0 at level 10.
        CreateButton("Account Level Up to 10", () => GainAccountLevels(10 - Account.GetLevel()), skip);
        CreateButton("Open All Owned Chests", OpenChests, skip);
        CreateButton("Complete All Worlds", () => CompleteWorlds(WorldController.GetConfig().worlds), campaign);
        CreateButton("Complete Selected World", () => CompleteWorlds(WorldController.GetSelectedWorldConfig()), campaign);
        CreateButton("Open Workshop", () => Leave(static director => director.EnterPanel<WorkshopPanel>()), other);
        // Adds one kill for each value of EnemyType, so a newly added type is covered without a
        // change here.
        CreateButton("Add All enemies to killed list",
            () => ChangeStats(static stats => Utils.GetEnumList<EnemyType>().ForEach(type => stats.AddEnemyKills(type, 1))), other);
        // Builds on the present record, so each press raises it further: 35 becomes 45, then 55.
        CreateButton("Max enemy level killed +10", () => ChangeStats(static stats =>
            stats.RecordMaxClearedEnemyLevel(Account.GetMaxClearedEnemyLevel() + 10, PlayType.STORY)), other);
        // A skull marks enemies that are too strong for the player.
        CreateButton("Max non skulled enemy level killed +10", () => ChangeStats(static stats =>
            stats.RecordMaxNonSkulledClearedEnemyLevel(Account.GetMaxClearedNonSkulledEnemyLevel() + 10, PlayType.STORY)), other);
        CreateToggle("Free Weapon Upgrades", () => ref data.freeWeaponUpgrades);
        // A press updates the total. The value shows it as days, hours, minutes and seconds: 93784
        // seconds appear as 1.02:03:04. The backslashes are needed because a custom TimeSpan
        // format accepts separators only when they are escaped.
        CreateButton("TP= {0}", Runner.UpdateTotalTimePlayed, value: static () => TimeSpan.FromSeconds(Runner.GetTotalTimePlayed())
            .ToString(@"d\.hh\:mm\:ss", null));
        // The id is stored in the program's own module, so it shows which build is running. The
        // button has no action.
        CreateButton("Build GUID : {0}, ", value: static () => typeof(DebugMenuUI).Module.ModuleVersionId);

        CreateSection("Written into the log");
        CreateButton("Weapons From 1000 Kills", static () => TestDropChanceReal(1000));
        // Takes the level from the slider's setting at the press, so moving the slider changes the
        // next test.
        CreateButton("Weapons Of The Chosen Level", () => TestWeaponGen(data.weaponLevel));
        CreateButton("Daily Offers", DailyOffers.PrintData);
        CreateButton("Operations", OperationController.PrintData);
        CreateButton("Stages For Operations", OperationController.TestStageGen);
    }
}
