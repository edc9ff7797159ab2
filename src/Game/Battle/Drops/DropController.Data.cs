/*
 * Keeps the record of a run's loot, with weapons in a list and everything countable in
 * currencyData.
 */
namespace Game;

public sealed partial class DropController
{
    public const string KEY = "KEY_DROP_CONTROLLER";

    /// <summary>Lists the loot that the player has picked up or left behind in this run. Picked loot has already been given to the player.</summary>
    [StoredAs(KEY, WaitsForStageEnd = true, IsDeleted = true)]
    public sealed class Data
    {
        public DropsCollection? picked = new();
        public DropsCollection? unpicked = new();
    }

    public sealed class DropsCollection
    {
        public List<ItemWeapon>? items = [];
        public CurrencyData currencyData;

        /// <summary>
        /// The list can be null, for instance after loading, so go through this method rather than
        /// the field.
        /// </summary>
        public List<ItemWeapon> GetItems() => items ??= [];

        public void Add(LootElement loot)
        {
            // A WEAPON element must carry its weapon. AGENT elements are skipped silently, and a
            // type that currencyData refuses is logged and not recorded.
            if (loot.type == LootType.WEAPON) GetItems().Add(loot.weapon!);
            else if (loot.type != LootType.AGENT && !currencyData.Add(loot))
                Log.Error($"[LootList.GetDropsCollection()] unsupported loot element type <{loot.type}>");
        }

        public void Append(DropsCollection other)
        {
            GetItems().AddRange(other.GetItems());
            currencyData.Add(other.currencyData);
        }

        public bool IsEmpty() => GetItems().Count == 0 && currencyData.IsEmpty();

        /// <summary>
        /// A single weapon makes this false, however little currency there is.
        /// </summary>
        public bool IsBelowUnpickedMinimum() => GetItems().Count == 0 && currencyData.IsBelowUnpickedMinimum();
    }
}
