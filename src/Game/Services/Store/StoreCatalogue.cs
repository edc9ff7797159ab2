namespace Game;

/// <summary>The products that players buy with play money, and their prices.</summary>
[ContentOf("catalogues/store.json")]
public sealed class StoreCatalogue
{
    /// <summary>The address of the page where players rate and update the game. Without one, a <see cref="StorePageCard"/> opens instead.</summary>
    public string page = "";

    public List<StoreProduct> products = [];

    public static StoreProduct? Find(string product) => ContentLibrary.Game.One<StoreCatalogue>().products.Find(sold => sold.id == product);
}

public sealed class StoreProduct
{
    public string id = "";
    [TextKey] public string titleKey = "";

    /// <summary>The price in crumbs, the store's play money.</summary>
    public int price;
}
