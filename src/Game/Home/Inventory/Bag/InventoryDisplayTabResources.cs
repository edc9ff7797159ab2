/*
 * Lists the player's materials, weapon parts and agent cards as titled shelves with a grid of
 * cells each. Refresh reads the amounts from the wallet anew, drops empty shelves and binds the
 * rest to cells. The shelves are plain data until then, so a new kind of goods only has to be
 * added where they are generated.
 */
namespace Game;

/// <summary>The tab of materials, weapon parts and agent cards.</summary>
public sealed class InventoryDisplayTabResources : InventoryDisplayTab
{
    public static readonly Template<InventoryDisplayTabResources> Template = Make<InventoryDisplayTabResources>((tab, root) =>
    {
        tab.elementParent = root.Column(Theme.PanelGap).Filled();
        tab.Build(root, "bag_no_resources");
    });

    sealed class Shelf : Component
    {
        public Label title = null!;
        public Rect goods = null!;

        public static readonly Template<Shelf> Template = Recipe.Of<Shelf>((shelf, root) =>
        {
            var column = root.Object.Add<ColumnLayout>();
            column.Fills = true;
            shelf.title = root.Label(TextLook.Number.Left with { Color = Theme.Quiet });
            shelf.goods = CellGrid.AddTo(root);
        });
    }

    protected override bool Refresh()
    {
        // The shelves for materials and cards are generated even with nothing on them, so they are
        // filtered here. ToList stops the wallet from being read again for the final count.
        var shelves = GetShelves().Where(static shelf => shelf.Goods.Count > 0).ToList();
        elementParent.ShowCells(shelves, Shelf.Template, static (shelf, shown) =>
        {
            shelf.title.Text = shown.Title;
            shelf.goods.ShowCells(shown.Goods, InventoryCurrencyCell.Template, static (cell, goods) =>
            {
                cell.Setup(goods);
                cell.MakeButton();
            });
        });
        return shelves.Count > 0;
    }

    static IEnumerable<(string Title, List<LootElement> Goods)> GetShelves()
    {
        yield return (LocalizedUIText.GetString("materials"), [.. GetMaterials()]);
        // GroupBy keeps the order in which it meets the parts. Sorting first therefore puts the
        // lowest rarity first on each shelf, and also orders the shelves: a category with a COMMON
        // part comes before one that has only RARE parts.
        foreach (var parts in (CurrencyWallet.GetWeaponPartsList() ?? []).Where(static part => part.amount > 0)
            .OrderBy(static part => part.identifier.rarity).GroupBy(static part => part.identifier.category))
            yield return ($"{GameUtils.GetStringForCategory(parts.Key)} {LocalizedUIText.GetString("parts")}",
                [.. parts.Select(static part =>
                    new LootElement { type = LootType.WEAPON_PARTS, wpIdentifier = part.identifier, amount = part.amount })]);
        // Values below COMMON are no rarity that a card is shown for. Rarities without cards are
        // left out.
        yield return (LocalizedUIText.GetString("agent_cards_shelf"), [.. Enum.GetValues<Rarity>().Where(static rarity => rarity >= Rarity.COMMON)
            .Select(static rarity => new LootElement { type = LootType.AGENT_CARDS, rarity = rarity, amount = CurrencyWallet.GetAgentTags(rarity) })
            .Where(IsHeld)]);
    }

    /// <summary>
    /// The order here is the order on the shelf: scrap by category in reverse, then the other
    /// materials. The filter stands last, so that it covers the appended ones too.
    /// </summary>
    static IEnumerable<LootElement> GetMaterials() => GameUtils.WeaponCategories.Reverse()
        .Select(static category => new LootElement { type = LootType.WEAPON_SCRAP, scrapType = category, amount = CurrencyWallet.Get(category) })
        .Append(new() { type = LootType.TOOLS, amount = CurrencyWallet.GetWrenches() })
        .Append(new() { type = LootType.GEAR_FRAGMENTS, amount = CurrencyWallet.GetGearFragments() })
        .Append(new() { type = LootType.WEAPON_CHEST_TOKENS, amount = CurrencyWallet.GetWeaponChestTokens() }).Where(IsHeld);

    static bool IsHeld(LootElement goods) => goods.amount > 0;
}
