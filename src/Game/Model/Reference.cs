namespace Game;

/// <summary>Chests, rarities and other tables of the content. Each room of the game adds its own.</summary>
public sealed partial class Reference
{
    static readonly Lazy<Reference> loaded = new(() => new());

    public static Reference Loaded => loaded.Value;

    public readonly List<ChestConfigData> chestConfigs = ContentLibrary.Game.All<ChestConfigData>();
    public readonly List<SpecialLootConfigData> specialLootConfigs = ContentLibrary.Game.All<SpecialLootConfigData>();
    public readonly LootBoostData chestBoostData = ContentLibrary.Game.One<LootBoostData>();
    public readonly RarityReference rarityReference = ContentLibrary.Game.One<RarityReference>();
    public readonly EnhancementReference enhancementRef = ContentLibrary.Game.One<EnhancementReference>();
}
