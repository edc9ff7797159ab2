namespace Game;

/// <summary>The names of the products in the store. Lists go from the smallest to the largest.</summary>
public static class ProductIds
{
    // Sold in a popup outside the shop.
    public const string CashPack = "quellmark.cashpack";
    public static readonly string[] GemPacks = ["quellmark.gemspack", "quellmark.gemspack2", "quellmark.gemspack3"];

    // Sold in the shop.
    public static readonly string[] CashOffers =
        ["quellmark.handfulofcash", "quellmark.pouchofcash", "quellmark.chestofcash", "quellmark.pileofcash"];
    public static readonly string[] GemOffers = ["quellmark.handfulofgems", "quellmark.pouchofgems", "quellmark.chestofgems", "quellmark.pileofgems"];

    public static readonly string[] ResourcePacks =
        ["quellmark.resourcepack", "quellmark.resourcepack2", "quellmark.resourcepack3", "quellmark.resourcepack4"];
    public static readonly string[] UpgradePacks = ["quellmark.upgradepack", "quellmark.scrappack2", "quellmark.scrappack3", "quellmark.scrappack4"];

    public const string StarterPack = "quellmark.starterpack";
    public const string LmgPack = "quellmark.lmgpack";
    public const string TicketsPack = "quellmark.ticketspack";
    public const string ChestPack = "quellmark.boxespack";
    public const string AgentShardsPack = "quellmark.agentsshards";
    public const string ToolsPack = "quellmark.toolspack";
    public const string MaterialsMegaBundle = "quellmark.materialsmegapack";

    /// <summary>Packs with a weapon part: the first with a common part, the second with an uncommon part.</summary>
    public static readonly string[] LimitBreakPacks = ["quellmark.partspack", "quellmark.partspackuncommon"];

    public static string GetTripleOffer(TripleOfferId theme, TripleOfferSize size)
    {
        var pack = size switch { TripleOfferSize.Small => "soldierpick", TripleOfferSize.Medium => "operativepack", _ => "juggernautpack" };
        return $"quellmark.{pack}{theme switch { TripleOfferId.CRAFT => "craft", TripleOfferId.LIMIT_BREAK => "parts", _ => "tools" }}";
    }

    public const string ElitePass = "quellmark.elitepass";

    public const string VipWeekPass = "quellmark.vipweekpass";

    /// <summary>Sold until the player has bought a VIP pass.</summary>
    public const string VipWeekDiscountPass = "quellmark.vipweekdiscountpass";
    public const string VipMonthPass = "quellmark.vipmonthpass";
    public const string VipYearPass = "quellmark.vipyearpass";
}
