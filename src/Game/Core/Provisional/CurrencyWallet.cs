/*
 * Holds the player's currency balances in memory and stores them on request. The getters, setters
 * and Add methods work on one shared CurrencyData record through Balances, so the next read sees a
 * change at once. A change stays in memory until Save is called, so callers change the balances
 * first and save afterwards.
 */
namespace Game;

public static class CurrencyWallet
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public CurrencyData balances;
    }

    /// <summary>
    /// The reference leads to the field in State itself, so that SetCash(50) changes the shared
    /// record and not a copy of it.
    /// </summary>
    static ref CurrencyData Balances => ref state.Value.balances;

    public static int GetCash() => Balances.cash;
    public static void SetCash(int amount) => Balances.cash = amount;
    public static int GetGems() => Balances.gems;
    public static void SetGems(int amount) => Balances.gems = amount;
    public static int GetWrenches() => Balances.wrenches;
    public static void SetWrenches(int amount) => Balances.wrenches = amount;
    public static int GetRaidTickets() => Balances.raidTickets;
    public static void SetRaidTickets(int amount) => Balances.raidTickets = amount;
    public static int GetGearFragments() => Balances.gearFragments;
    public static void SetGearFragments(int amount) => Balances.gearFragments = amount;
    public static int GetWeaponChestTokens() => Balances.weaponChestTokens;
    public static void SetWeaponChestTokens(int amount) => Balances.weaponChestTokens = amount;
    public static int Get(WeaponCategory category) => Balances.Get(category);
    public static int Get(GameUtils.WeaponPartIdentifier part) => Balances.Get(part);
    public static int GetAgentTags(Rarity rarity) => Balances.GetAgentTags(rarity);
    public static int GetAgentShards(AgentId id) => Balances.GetAgentShards(id);
    public static void Add(WeaponCategory category, int amount, bool raiseEvent) => Balances.Add(category, amount);
    public static void Add(GameUtils.WeaponPartIdentifier part, int amount, bool raiseEvent) => Balances.Add(part, amount);
    public static void AddAgentTags(Rarity rarity, int amount, bool raiseEvent) => Balances.AddAgentTags(rarity, amount);
    public static void AddAgentShards(AgentId id, int amount, bool raiseEvent) => Balances.AddAgentShards(id, amount);
    /// <summary>
    /// Writes the whole record under one key, so one call after several changes covers them all.
    /// </summary>
    public static void Save(bool raiseEvent) => GameStorage.Save(Balances, "CURRENCIES_STORAGE");
}
