namespace Game;

/// <summary>When the shop is there.</summary>
public static class ShopController
{
    /// <summary>Whoever is past the first area of the first world has something to spend.</summary>
    public static bool IsShopUnlocked() => Corvane.gameConfig.iap_testing_enable_all_offers == 1
        || WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType()) > 0
        || WorldController.GetSelectedWorldProgress() is { area: > 0 } or { completed: true };
}
