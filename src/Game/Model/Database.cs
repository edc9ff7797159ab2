/*
 * Answers content lookups from two sources. Weapons, gear, rarities, chests and loot come straight
 * from the loaded ReferenceItems and Reference, while agents come from per-process clones, so that
 * configured values reach the callers. Lookups with a nullable result leave it to the caller to
 * handle an id that is not found.
 */
namespace Game;

/// <summary>Finds the game's content by its ids.</summary>
public sealed partial class Database : Component
{
    /// <summary>Copies of the agents' records. The remote configuration can change the copies, but not the original records.</summary>
    static readonly PerProcess<Dictionary<AgentId, AgentData>> agents = new(
        static () => ReferenceItems.agents.ToDictionary(agent => agent.id, agent => agent.Clone()));

    public static ReferenceItems ReferenceItems => ReferenceItems.Loaded;

    public static Reference Reference => Reference.Loaded;

    public static WeaponData? GetWeaponForId(WeaponId id) => ReferenceItems.weaponMap.GetValueOrDefault(id);
    public static GearData? GetGearForId(GearId id) => ReferenceItems.gearMap.GetValueOrDefault(id);
    public static AgentData? GetAgentForId(AgentId id) => agents.Value.GetValueOrDefault(id);
    public static IReadOnlyDictionary<AgentId, AgentData> GetAgentMap() => agents.Value;

    /// <summary>
    /// Searches each agent's skins in turn, so the cost grows with the number of agents and skins.
    /// It goes through GetAgentMap to return the configured copy, not the original record.
    /// </summary>
    public static AgentData? GetAgentForSkinId(SkinId id) =>
        GetAgentMap().Values.FirstOrDefault(agent => Array.Exists(agent.skins, skin => skin.id == id));

    public static RarityReference GetRarityReference() => Reference.rarityReference;
    public static LootBoostData GetChestBoostData() => Reference.chestBoostData;
    public static ChestConfigData? GetChestDataForQuality(ChestQuality quality) =>
        Reference.chestConfigs.Find(chest => chest.chestQuality == quality);
    public static SpecialLootConfigData? GetSpecialLootData(SpecialLootSource id) => Reference.specialLootConfigs.Find(loot => loot.id == id);
    public static EnhancementReference.Element GetEnhancementData(EnhancementId id) => Reference.enhancementRef.GetElement(id);
}
