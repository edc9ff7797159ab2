namespace Game;

/// <summary>The products of the store for play money, with their prices.</summary>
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

    /// <summary>In crumbs, the store's play money.</summary>
    public int price;
}
