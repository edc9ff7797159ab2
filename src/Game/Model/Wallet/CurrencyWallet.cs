/*
 * Keeps one CurrencyData as the player's balances and adds events and storage to it. Load comes
 * first and fills the balances; after that, the getters read them, the Set, Add and Remove methods
 * change them in memory, and Save hands them to GameStorage. Add and Remove raise events on
 * request, once the amounts have changed, so handlers read the new values. The setters raise
 * nothing and leave that to Save. Balances, handlers and the listening flag share one State
 * object, so handlers stay subscribed when Load replaces the balances.
 */
namespace Game;

/// <summary>The player's currencies and materials. After a change, call <see cref="Save"/>.</summary>
public static partial class CurrencyWallet
{
    public const string KEY = "CURRENCIES_STORAGE";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public CurrencyData balances;
        /// <summary>
        /// Keeps Load from subscribing RaiseAll more than once.
        /// </summary>
        public bool isListening;
        public Action? currencyDataChanged, currenciesChanged, scrapChanged, weaponPartsChanged, agentTagsChanged, agentShardsChanged;
    }

    /// <summary>
    /// Returned by ref so that a call such as Balances.Add changes the stored struct. Without the
    /// ref it would change a temporary copy, and the new counters would be lost.
    /// </summary>
    static ref CurrencyData Balances => ref state.Value.balances;

    /// <summary>Raised when a <see cref="CurrencyData"/> is added to the wallet or removed from it.</summary>
    public static event Action OnCurrencyDataChanged
    {
        add => state.Value.currencyDataChanged += value;
        remove => state.Value.currencyDataChanged -= value;
    }

    /// <summary>Raised when cash, gems, wrenches, raid tickets, gear fragments or chest tokens may have changed.</summary>
    public static event Action OnCurrenciesChanged
    {
        add => state.Value.currenciesChanged += value;
        remove => state.Value.currenciesChanged -= value;
    }

    public static event Action OnScrapChanged
    {
        add => state.Value.scrapChanged += value;
        remove => state.Value.scrapChanged -= value;
    }

    public static event Action OnWeaponPartsChanged
    {
        add => state.Value.weaponPartsChanged += value;
        remove => state.Value.weaponPartsChanged -= value;
    }

    public static event Action OnAgentTagsChanged
    {
        add => state.Value.agentTagsChanged += value;
        remove => state.Value.agentTagsChanged -= value;
    }

    public static event Action OnAgentShardsChanged
    {
        add => state.Value.agentShardsChanged += value;
        remove => state.Value.agentShardsChanged -= value;
    }

    /// <summary>Reads the wallet from the storage. Called for every new scene.</summary>
    public static void Load()
    {
        Balances = GameStorage.LoadOrNew<CurrencyData>();
        // Without the key no wallet has been stored yet, so the starting gems are added. This
        // check has to stay ahead of the Save below, which stores under the same key.
        if (!GameStorage.HasKey(KEY)) Balances.gems += Account.GetConfig().starting_gems;
        // The event keeps its handlers from one scene to the next. Without the flag, each Load
        // would subscribe RaiseAll again, and listeners would be called several times.
        if (!state.Value.isListening) Purchaser.OnPurchaserInitialized += RaiseAll;
        state.Value.isListening = true;
        // The update works on the wallet's own list, so the balances have to be loaded before it
        // is registered.
        Versioneer.RegisterUpdate(KEY, "1.1.0", ReplaceMissingPartTypes);
        Save(raiseEvent: true);
    }

    /// <summary>Stores the wallet. If a stage is being played, the wallet is stored when the stage ends.</summary>
    public static void Save(bool raiseEvent)
    {
        GameStorage.Save(Balances);
        // While a stage is being played, no event is raised, even on request. Changes to scrap,
        // parts, tags and shards aren't announced here but by the methods that make them.
        if (raiseEvent && !GameStorage.IsStagePlayed) RaiseCurrenciesChanged();
    }

    public static int GetCash() => Balances.cash;
    /// <summary>
    /// Like the other setters, this overwrites the balance without a floor or a cap. To spend 30 of
    /// 100 cash, a caller sets 70 and then calls Save with raiseEvent.
    /// </summary>
    public static void SetCash(int amount) => Balances.cash = amount;
    public static int GetGems() => Balances.gems;
    public static void SetGems(int amount) => Balances.gems = amount;
    /// <summary>
    /// Any value other than CASH reads the gems.
    /// </summary>
    public static int Get(PriceCurrency money) => money == PriceCurrency.CASH ? GetCash() : GetGems();
    public static int GetWrenches() => Balances.wrenches;
    public static void SetWrenches(int amount) => Balances.wrenches = amount;
    public static int GetRaidTickets() => Balances.raidTickets;
    public static void SetRaidTickets(int amount) => Balances.raidTickets = amount;
    public static int GetGearFragments() => Balances.gearFragments;
    public static void SetGearFragments(int amount) => Balances.gearFragments = amount;
    public static int GetWeaponChestTokens() => Balances.weaponChestTokens;
    public static void SetWeaponChestTokens(int amount) => Balances.weaponChestTokens = amount;

    // The Add methods also take negative amounts.

    public static void Add(CurrencyData data, bool raiseEvent)
    {
        Balances.Add(data);
        if (raiseEvent) RaiseDataChanged();
    }

    public static void Remove(CurrencyData data, bool raiseEvent)
    {
        Balances.Remove(data);
        if (raiseEvent) RaiseDataChanged();
    }

    public static void Add(WeaponCategory category, int amount, bool raiseEvent)
    {
        Balances.Add(category, amount);
        if (raiseEvent) RaiseScrapChanged();
    }

    public static void Add(GameUtils.WeaponPartIdentifier part, int amount, bool raiseEvent)
    {
        Balances.Add(part, amount);
        if (raiseEvent) RaiseWeaponPartsChanged();
    }

    public static void AddAgentTags(Rarity rarity, int amount, bool raiseEvent)
    {
        Balances.AddAgentTags(rarity, amount);
        if (raiseEvent) RaiseAgentTagsChanged();
    }

    public static void AddAgentShards(AgentId agentId, int amount, bool raiseEvent)
    {
        Balances.AddAgentShards(agentId, amount);
        if (raiseEvent) RaiseAgentShardsChanged();
    }

    public static int Get(WeaponCategory category) => Balances.Get(category);
    public static int Get(GameUtils.WeaponPartIdentifier part) => Balances.Get(part);
    public static int GetAgentTags(Rarity rarity) => Balances.GetAgentTags(rarity);
    public static int GetAgentShards(AgentId agentId) => Balances.GetAgentShards(agentId);

    /// <summary>The wallet's own list, not a copy.</summary>
    public static List<GameUtils.WeaponPart>? GetWeaponPartsList() => Balances.weaponParts.weaponParts;

    /// <summary>
    /// The counters in the result are a snapshot, while its lists go on changing with the wallet.
    /// </summary>
    public static CurrencyData GetData() => Balances;

    public static void RaiseCurrenciesChanged() => state.Value.currenciesChanged?.Invoke();
    public static void RaiseScrapChanged() => state.Value.scrapChanged?.Invoke();
    public static void RaiseWeaponPartsChanged() => state.Value.weaponPartsChanged?.Invoke();
    public static void RaiseAgentTagsChanged() => state.Value.agentTagsChanged?.Invoke();
    public static void RaiseAgentShardsChanged() => state.Value.agentShardsChanged?.Invoke();

    /// <summary>
    /// Handlers run at once and in this order, so a slow one delays the caller.
    /// </summary>
    static void RaiseDataChanged()
    {
        RaiseScrapChanged();
        state.Value.currencyDataChanged?.Invoke();
        RaiseWeaponPartsChanged();
        RaiseCurrenciesChanged();
        RaiseAgentShardsChanged();
    }

    /// <summary>
    /// Makes listeners refresh once the purchaser is initialized, although no balance has changed.
    /// </summary>
    static void RaiseAll()
    {
        RaiseWeaponPartsChanged();
        RaiseCurrenciesChanged();
        RaiseScrapChanged();
        RaiseAgentTagsChanged();
        RaiseAgentShardsChanged();
    }

    /// <summary>
    /// Exchanges parts whose type is above the highest one for their rarity for a random type, and
    /// keeps rarity and amount.
    /// </summary>
    static void ReplaceMissingPartTypes()
    {
        var parts = GetWeaponPartsList();
        // If the list is null, the comparison gives false and the loop doesn't run.
        for (int index = 0; index < parts?.Count; index++)
        {
            var part = parts[index];
            var types = ItemController.GetPartsTypeMaxValue(part.identifier.rarity);
            if (part.identifier.type <= types) continue;
            // RemoveAt moves the later parts down by one, so the index steps back. After a removal
            // at 2 it is 1, and the loop goes on at 2, where the next part now is.
            parts.RemoveAt(index--);
            // Add joins the amount to an existing stack: 3 parts that become a type with 4 in
            // stock make one stack of 7. A new stack goes to the end, where the loop checks it
            // too.
            Add(part.identifier with { type = RandomSource.Range(1, types + 1) }, part.amount, raiseEvent: false);
        }
    }
}
