/*
 * Fills the shop's chest section from the price table in the game config. Setup reads the table,
 * drops the rows the shop can't sell and shows the rest as ShopChestCell cards. Without a usable
 * row the whole section is hidden.
 */
namespace Game;

/// <summary>Sells weapon chests and material chests for gems.</summary>
public sealed class ShopChestOffers : ShopOffer
{
    const float Height = 650, NarrowHeight = 802;
    const int MostChests = 3;

    [BalanceTable(nameof(CorvaneGameConfig.iap_chest_prices))]
    public struct ChestPurchaseData
    {
        [OneOf(ChestQuality.SHOP_WEAPONS, ChestQuality.SHOP_UPGRADE)] public ChestQuality id;
        public int price;
    }

    public Rect lootboxParent = null!;

    public static readonly Template<ShopChestOffers> Template =
        Section<ShopChestOffers>("chests", Height, static (offers, panel) =>
        {
            offers.lootboxParent = CellRow(panel);
            // The narrow layout is taller because there the weapon card, too, puts its picture
            // above its words.
            panel.Fit(Theme.WideWindow, static section => section.Sized(0, Height), static section => section.Sized(0, NarrowHeight));
        });

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        var sold = Array.FindAll(Utils.JsonWrap<ChestPurchaseData>.FromJson(Corvane.gameConfig.iap_chest_prices, ""), IsOfTheShop);
        Object.Active = sold.Length > 0;
        // Up to three chests keep the order of the table. With more, three are drawn at random at
        // each Setup.
        lootboxParent.ShowCells(sold.Length > MostChests ? sold.TakeRandom(MostChests) : (IReadOnlyList<ChestPurchaseData>)sold,
            ShopChestCell.Template,
            static (cell, chest) => cell.Setup(chest));
    }

    /// <summary>
    /// An unsupported row is logged and skipped, so the other chests still appear.
    /// </summary>
    static bool IsOfTheShop(ChestPurchaseData chest)
    {
        if (chest.id is ChestQuality.SHOP_WEAPONS or ChestQuality.SHOP_UPGRADE) return true;
        Log.Warning($"Unsupported chest type <{chest.id}> in iap_chest_prices");
        return false;
    }
}
