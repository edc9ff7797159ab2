namespace Game;

public sealed partial class DropController
{
    public const string KEY = "KEY_DROP_CONTROLLER";

    /// <summary>
    /// What a run has brought. What was picked up is the player's already and only shown at the end; what was left lying waits for him
    /// to claim it.
    /// </summary>
    [StoredAs(KEY, WaitsForStageEnd = true)]
    public sealed class Data
    {
        public DropsCollection? picked = new();
        public DropsCollection? unpicked = new();
    }

    public sealed class DropsCollection
    {
        public List<ItemWeapon>? items = [];
        public CurrencyData currencyData;

        public List<ItemWeapon> GetItems() => items ??= [];

        public void Add(LootElement loot)
        {
            switch (loot.type)
            {
                case LootType.CASH: currencyData.cash += loot.amount; break;
                case LootType.GEMS: currencyData.gems += loot.amount; break;
                case LootType.TOOLS: currencyData.wrenches += loot.amount; break;
                case LootType.RAID_TICKET: currencyData.raidTickets += loot.amount; break;
                case LootType.WEAPON_CHEST_TOKENS: currencyData.weaponChestTokens += loot.amount; break;
                case LootType.GEAR_FRAGMENTS: currencyData.gearFragments += loot.amount; break;
                case LootType.WEAPON_SCRAP: currencyData.Add(loot.scrapType, loot.amount); break;
                case LootType.WEAPON_PARTS: currencyData.Add(loot.wpIdentifier, loot.amount); break;
                case LootType.AGENT_CARDS: currencyData.AddAgentTags(loot.rarity, loot.amount); break;
                case LootType.AGENT_SHARDS: currencyData.AddAgentShards(loot.agentId, loot.amount); break;
                case LootType.WEAPON: GetItems().Add(loot.weapon!); break;
                case LootType.AGENT: break;     // nothing that a run brings
                default:
                    Log.Error($"[LootList.GetDropsCollection()] unsupported loot element type <{loot.type}>");
                    break;
            }
        }

        /// <summary>The weapons themselves, no copies.</summary>
        public void Append(DropsCollection other)
        {
            GetItems().AddRange(other.GetItems());
            currencyData.Add(other.currencyData);
        }

        public bool IsEmpty() => GetItems().Count == 0 && currencyData.IsEmpty();

        /// <summary>Too little to ask the player about.</summary>
        public bool IsBelowUnpickedMinimum() => GetItems().Count == 0 && currencyData.IsBelowUnpickedMinimum();
    }
}
