/*
 * Loads the tables once, when Loaded is first read, and then hands the same object to each caller,
 * on whatever thread. If a load fails, Lazy keeps the exception and throws it again at later
 * reads.
 */
namespace Game;

/// <summary>Tables of the game's content, such as chests and rarities.</summary>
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
