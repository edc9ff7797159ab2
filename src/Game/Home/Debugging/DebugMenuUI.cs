/*
 * Carries out the changes that a debug menu offers: money, items, chests, agents and career
 * progress are altered directly, and some loot tests only write to the log. Most actions are small
 * static methods that edit the data held by the game's controllers. Helpers such as ChangeItems,
 * ChangeStats and GainOfEach wrap such an edit with the save, and where needed the event, that
 * must follow it. Reload and Leave close the menu, so they come last in an action. Methods that
 * pass raise: false or have no save of their own depend on a later call to publish or store the
 * result.
 */
namespace Game;

public sealed partial class DebugMenuUI
{
    const int MostChestLevel = 100, MostItemLevel = 40, SecondsAfterDiscount = 120;

    static readonly Rarity[] agentRarities = [Rarity.COMMON, Rarity.UNCOMMON, Rarity.EXCEPTIONAL, Rarity.RARE, Rarity.EPIC];

    static readonly ChestQuality[] levelChests = [ChestQuality.SILVER, ChestQuality.GREEN, ChestQuality.RED, ChestQuality.PURPLE];

    /// <summary>
    /// Leaves out UNSET, which is no real agent. The sequence is lazy and runs again each time it
    /// is enumerated.
    /// </summary>
    static IEnumerable<AgentId> AllAgents => Utils.GetEnumList<AgentId>().Where(static agent => agent != AgentId.UNSET);

    // ---- Shared helpers

    /// <summary>Makes the changes, and loads the menu again so that every screen shows them.</summary>
    void Reload(params ReadOnlySpan<Action> changes)
    {
        // The changes run in the order given, and before the scene loads, so that the new menu
        // reads the changed data. With no arguments this is a plain reload.
        foreach (var change in changes) change();
        Close();
        SceneLoader.LoadMenuScene();
    }

    /// <summary>
    /// Closes this menu before it hands the director to the callback, so that whatever opens next
    /// doesn't compete with it.
    /// </summary>
    void Leave(Action<UIDirector> enter)
    {
        Close();
        enter(SceneReferences.UIDirector!);
    }

    /// <summary>
    /// Deletes the stored key first, then lets the caller reset what is held in memory. Without the
    /// second step the old value would stay in use, and a later save could write it back.
    /// </summary>
    static void Forget(string key, Action clear)
    {
        GameStorage.DeleteKey(key);
        clear();
    }

    /// <summary>
    /// The callback must edit the object that it gets. Assigning a new object to its parameter
    /// would change nothing that is saved.
    /// </summary>
    static void ChangeVip(Action<Vip.Data> change)
    {
        change(Vip.GetData());
        Vip.SaveData();
    }

    static void ChangeStats(Action<Account.Stats> change)
    {
        change(Account.GetStats());
        Account.SaveStats();
    }

    /// <summary>
    /// Raises the events and saves once after the whole change, so the change itself can use raise:
    /// false and save: false.
    /// </summary>
    static void ChangeItems(Action change)
    {
        change();
        ItemController.Instance!.ForceEmitAll();
        ItemController.Instance.SaveAllData();
    }

    // ---- The account on the server

    static object GetCloudStatus() => !ServerController.IsLoggedIn() ? ": Not connected"
        : ServerController.IsSessionExpired() ? ": Session expired" : $" User: {CloudController.GetUsername()}";

    static void OnSecretEntered(string text)
    {
        // Input of any other length is ignored, so nothing happens while the text is still being
        // typed. This Forget is called on the result of InjectAccount and isn't the Forget helper
        // above. The method doesn't wait for the outcome.
        if (text.Length == ServerController.SecretLength) CloudController.InjectAccount(text).Forget();
    }

    // ---- Money and materials

    static void Gain(CurrencyData amounts)
    {
        CurrencyWallet.Add(amounts, raiseEvent: true);
        CurrencyWallet.Save(raiseEvent: true);
    }

    /// <summary>
    /// Saves once after the last kind instead of once per kind. The callback decides whether each
    /// single gain raises an event.
    /// </summary>
    static void GainOfEach<T>(IEnumerable<T> kinds, Action<T> gain)
    {
        foreach (var kind in kinds) gain(kind);
        CurrencyWallet.Save(raiseEvent: true);
    }

    /// <summary>
    /// Adds 10 of each part silently, then raises one event for all of them, so that listeners
    /// don't refresh once per part.
    /// </summary>
    static void GainWeaponParts()
    {
        GainOfEach(GameUtils.GetWeaponPartIdentifiers(WeaponCategory.UNSET, Rarity.UNSET, 0),
            static part => CurrencyWallet.Add(part, 10, raiseEvent: false));
        CurrencyWallet.RaiseWeaponPartsChanged();
    }

    static void ClearCurrencies()
    {
        // The amounts to remove start as the amounts held, so cash of 500 is reduced by 500. The
        // three fields set to zero here are subtracted as nothing, which lets the player keep
        // them.
        var removed = CurrencyWallet.GetData() with { raidTickets = 0, weaponChestTokens = 0, lmgParts = 0 };
        // The with expression copies only references to lists. Without new lists here, the amounts
        // to remove would share their lists with the data from GetData, and could change while
        // they are being subtracted. A missing list becomes an empty one.
        removed.agentTags = [.. removed.agentTags ?? []];
        removed.agentShards = [.. removed.agentShards ?? []];
        removed.weaponParts = new() { weaponParts = [.. removed.weaponParts.weaponParts ?? []] };
        CurrencyWallet.Remove(removed, raiseEvent: true);
        CurrencyWallet.RaiseAgentTagsChanged();
        CurrencyWallet.Save(raiseEvent: true);
    }

    public static bool AreUpgradesFree => GetData().freeWeaponUpgrades;

    /// <summary>
    /// Turns an upgrade's price back into currency. Scrap is kept per weapon category, so the
    /// category must be that of the upgraded weapon.
    /// </summary>
    public static void GiveBack(GameUtils.UpgradePrice price, WeaponCategory category)
    {
        var amounts = new CurrencyData { cash = price.cashPrice, wrenches = price.wrenchPrice };
        amounts.Add(category, price.scrapPrice);
        Gain(amounts);
    }

    public static void GiveBack(IEnumerable<GameUtils.WeaponPart> parts) =>
        GainOfEach(parts, static part => CurrencyWallet.Add(part.identifier, part.amount, raiseEvent: true));

    void ShowLootOfEnemies()
    {
        // The first log message spells out this number, so change both together.
        const int enemies = 100;
        var level = CampaignProgress.GetCurrentLevelEnemyLevel();
        Log.Info($"Generating loot from 100 enemies, loot level: {level}");
        // Set before the rolls, so that they are made with the story play type. This method
        // doesn't restore the earlier value.
        GameController.GetData().playType = PlayType.STORY;
        var total = new DropController.DropsCollection();
        for (var i = 0; i < enemies; i++) LootGenerator.RollEnemyDrop(level, elite: false).loot.ForEach(total.Add);
        Log.Info($"Total cash: {total.currencyData.cash}");
        Leave(_ => LootReceivedPopup.Open(total));
    }

    /// <summary>
    /// Counts weapons, not kills that dropped one, so a kill with two weapons adds 2. For 1000
    /// kills and 37 weapons it logs a rate of 0.037. The cast to float prevents an integer
    /// division, which would give 0.
    /// </summary>
    static void TestDropChanceReal(int kills)
    {
        const int enemyLevel = 100;
        var weapons = 0;
        for (var i = 0; i < kills; i++)
            weapons += LootGenerator.RollEnemyDrop(enemyLevel, elite: false).loot.Count(static loot => loot.type == LootType.WEAPON);
        Log.Info($"Weapons dropped = {weapons}, enemyKills = {kills}, enemyLevel = {enemyLevel}, dropRate = {weapons / (float)kills:0.000}");
    }

    // ---- Weapons, gear and chests

    static void TestWeaponGen(int itemLevel)
    {
        const int count = 10_000;
        var levels = new List<int>();
        // A roll that returns null adds no level, so the list can hold fewer than 10,000 entries.
        // Min and Max need at least one.
        for (var i = 0; i < count; i++)
            if (LootGenerator.GenerateItemWeapon((Rarity)RandomSource.Range((int)Rarity.COMMON, (int)Rarity.ELITE), itemLevel) is { } weapon)
                levels.Add(weapon.itemLevel);
        Log.Info($"MIN LEVEL = {levels.Min()}, MAX LEVEL = {levels.Max()},\n[{string.Join(',', levels)}]");
    }

    static void GetRandomWeapon()
    {
        if (Database.ReferenceItems.weapons.FindAll(static weapon => weapon.IsDroppable()).RandomElement<WeaponData>() is not { } weapon) return;
        Inventory.AddItemWeapon(LootGenerator.CreateItemWeapon(RandomRarity(), weapon.id, RandomSource.Range(1, MostItemLevel)), raise: true,
            save: true);
    }

    static void GetRandomGear()
    {
        if (Database.ReferenceItems.gear.FindAll(static gear => gear.obtainable).RandomElement<GearData>() is not { } gear) return;
        Inventory.AddItemGear(LootGenerator.CreateItemGear(RandomRarity(), gear.id), raise: true, save: true, sendGears: false);
    }

    /// <summary>
    /// Draws a number and casts it, so the values from COMMON to LEGENDARY must follow each other
    /// without gaps.
    /// </summary>
    static Rarity RandomRarity() => (Rarity)RandomSource.Range((int)Rarity.COMMON, (int)Rarity.LEGENDARY + 1);

    /// <summary>Removes the weapons that are in no loadout. Then gives the player one weapon of each obtainable kind.</summary>
    void GiveAllWeapons()
    {
        foreach (var weapon in Inventory.GetWeapons())
            if (!Equipment.IsItemWeaponEquipped(weapon)) Inventory.RemoveItemWeapon(weapon, raise: false, save: false);
        // The weapons that belong to an agent are included even if they can't drop. The menu's
        // rarity and level are one higher than the values used here, so a weaponLevel of 1 creates
        // item level 0. Events and saving wait until the loop is done.
        foreach (var weapon in Database.ReferenceItems.weapons.Where(static weapon => weapon.droppable
            || ItemController.GetAgentForWeapon(weapon) != null))
            Inventory.AddItemWeapon(LootGenerator.CreateItemWeapon((Rarity)(data.weaponRarity - 1), weapon.id, data.weaponLevel - 1), raise: false,
                save: false);
        Inventory.RaiseInventoryChanged();
        Inventory.Save();
    }

    static void GetRandomChest()
    {
        var quality = levelChests.RandomElement<ChestQuality>();
        // If the chest is refused, the first owned chest is removed and a second one of the same
        // quality is tried, with a newly drawn level. This needs at least one owned chest at that
        // point.
        if (Chests.AddChest(quality, RandomSource.Range(0, MostChestLevel))) return;
        Chests.RemoveChest(Chests.data.ownedChests![0]);
        Chests.AddChest(quality, RandomSource.Range(0, MostChestLevel));
    }

    static void OpenChests()
    {
        // Moves each start time far into the past, so that the time elapsed since then is very
        // long. Without the emit below, open screens would not be told.
        foreach (var chest in Chests.data.ownedChests ?? []) chest.timeStarted = 1;
        Chests.SaveData();
        Chests.ForceEmit();
    }

    static void ResetChestDiscount()
    {
        // Dates the discount back by its whole period plus 120 seconds. If the time is 10,000 and
        // the period is 3,600, the result is 6,280, so the period ended 120 seconds ago.
        Chests.data.discountTimestamp = Utils.GetTimestamp() - ChestController.GetDiscountAvailableSeconds() - SecondsAfterDiscount;
        Chests.SaveData();
    }

    // ---- Agents

    static void LevelUpAgent()
    {
        Equipment.GetActiveAgent()?.LevelUp(notify: true);
        Inventory.Save();
    }

    static void ClearAgents()
    {
        Inventory.data.agents!.RemoveAll(static agent => agent.agentId != AgentId.VANGUARD);
        // VANGUARD is the one agent left, and must be active before the next line, which expects
        // an active agent and resets its level. The inventory isn't saved here.
        Equipment.SetActiveAgentById(AgentId.VANGUARD, raise: false);
        Equipment.GetActiveAgent()!.SetLevel(0);
        AgentUnlockedPopup.ResetShownPopups();
    }

    static void LockSkins()
    {
        Inventory.data.unlockedSkins!.Clear();
        foreach (var agent in Inventory.data.agents!)
        {
            // Each agent gets its default skin back, both unlocked and selected, because the list
            // was just emptied. An agent without data or a default skin is skipped and keeps its
            // selection.
            if (agent.GetData()?.GetDefaultSkin() is not { } skin) continue;
            Inventory.UnlockSkin(skin.id, raise: false);
            Inventory.SelectSkin(agent.agentId, skin.id, raise: false);
        }
    }

    public static SkinId GetCurrentSkinId() => Equipment.GetActiveAgent()?.selectedSkin ?? SkinId.UNSET;

    /// <summary>Gives the active agent its next or previous outfit, even one that the player doesn't have.</summary>
    static void SelectSkin(int step)
    {
        if (Equipment.GetActiveAgent() is not { } agent || agent.GetData() is not { skins: { Length: > 0 } skins }) return;
        // The index wraps at both ends. With 4 skins, 3 + 1 gives 4 % 4 = 0, and 0 - 1 is negative
        // and gives the last skin. An unknown skin has index -1, so a step of 1 leads to the first
        // one.
        var next = Array.FindIndex(skins, skin => skin.id == agent.selectedSkin) + step;
        agent.selectedSkin = skins[next < 0 ? ^1 : next % skins.Length].id;
        foreach (var preview in Scenes.Active.FindAll<UIPlayerPreview>()) preview.RefreshSelectedSkin();
    }

    // ---- Career

    void GainAccountLevels(int count)
    {
        // Goal and XP are read again in each pass, because both can change with a new level. At 30
        // of 100 XP, the pass grants 70.
        for (var i = 0; i < count; i++) Account.GainXP(Account.GetCurrentGoalXP() - Account.GetCurrentXP());
        Account.SaveData();
        Reload();
    }

    static void CompleteWorlds(params ReadOnlySpan<WorldController.WorldConfig> worlds)
    {
        foreach (var world in worlds)
        {
            var progress = WorldController.GetWorldProgress(world.type);
            progress.completed = true;
            // Area and level are indexes, so 3 areas with 5 levels in the last one give area 2 and
            // level 4. The world needs at least one area. The last world in the list stays
            // selected.
            progress.area = world.areas.Length - 1;
            progress.level = world.areas[^1].levels.Length - 1;
            WorldController.GetData().selectedWorld = world.type;
        }
        WorldController.SaveData();
    }

    /// <summary>Skips the tutorials and the first worlds.</summary>
    static void SkipStart()
    {
        const int skippedWorlds = 2;
        TutorialFlow.ForceMainComplete();
        TutorialFlow.CompleteUpgradeTutorial();
        CompleteWorlds([.. WorldController.GetConfig().worlds.Take(skippedWorlds)]);
        // CompleteWorlds leaves the second world selected, so the next world is the one after the
        // skipped ones. The selection changes after that method has saved, so it needs another
        // save.
        WorldController.GetData().selectedWorld = WorldController.GetNextWorld(WorldController.GetSelectedWorldType());
        WorldController.SaveData();
    }
}
