namespace Game;

/// <summary>The products of the store for play money, with their prices.</summary>
[ContentOf("catalogues/store.json")]
public sealed class StoreCatalogue
{
    /// <summary>Address of the game's page. Without an address the store shows a page of its own.</summary>
    public string page = "";

    public List<StoreProduct> products = [];

    public static StoreProduct? Find(string product) => ContentLibrary.Game.One<StoreCatalogue>().products.Find(sold => sold.id == product);
}

public sealed class StoreProduct
{
    public string id = "";
    [TextKey] public string titleKey = "";

    /// <summary>In crumbs, the play money.</summary>
    public int price;
}
