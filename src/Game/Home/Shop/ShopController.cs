namespace Game;

/// <summary>What the shop sells, and what the player has bought. Each kind of offer has its own file.</summary>
public static partial class ShopController
{
    public const string KEY = "SHOP_CONTROLLER_DATA_KEY";

    /// <summary>The Unix time from which the shop counts its intervals and months.</summary>
    const int Epoch = 1620721007;

    static readonly PerProcess<State> state = new();
    static readonly FromBalance<ShopConfig> config = new(static balance => new(balance));

    sealed class State
    {
        public Data? data;
        public bool shopUnlocked;
    }

    [StoredAs(KEY)]
    public sealed partial class Data
    {
    }

    public static Data GetData() => state.Value.data ??= GameStorage.LoadOrNew<Data>();

    public static ShopConfig GetConfig() => config.Value;

    public static void SaveData() => GameStorage.Save(GetData());

    public static void ResetData()
    {
        state.Value.data = new();
        SaveData();
    }

    public static void Clear()
    {
        (state.Value.data, state.Value.shopUnlocked) = (null, false);
        config.Clear();
    }

    /// <summary>Whether the shop is open. It opens after the first area, and stays open.</summary>
    public static bool IsShopUnlocked() => state.Value.shopUnlocked |= AreAllOffersTested
        || WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType()) > 0
        || WorldController.GetWorldProgress(WorldType.CITY) is { area: > 0 } or { completed: true };

    /// <summary>For testers: whether every offer is available.</summary>
    public static bool AreAllOffersTested => Corvane.gameConfig.iap_testing_enable_all_offers == 1;
}
