/*
 * Converts between a loot list and the collection that records drops, and hands a whole list to
 * the player. Adding a collection goes through its weapons and then through each kind of currency.
 * The way back adds the elements one by one.
 */
namespace Game;

public sealed partial class LootList
{
    /// <summary>
    /// Only scrap of these categories is carried over from a collection. A category that is missing
    /// here is left out of the list without notice.
    /// </summary>
    static readonly WeaponCategory[] carriedScrap =
    [
        WeaponCategory.ASSAULT_RIFLE, WeaponCategory.SUBMACHINE_GUN, WeaponCategory.EXPLOSIVE, WeaponCategory.SHOTGUN,
        WeaponCategory.SNIPER, WeaponCategory.PISTOL, WeaponCategory.LIGHT_MACHINE_GUN,
    ];

    /// <summary>Adds the collection to this list, except for chest tokens and agent shards. Levels never drop these.</summary>
    public void AddDropsCollection(DropController.DropsCollection drops)
    {
        var amounts = drops.currencyData;
        foreach (var weapon in drops.GetItems()) AddWeapon(weapon, skip: false);
        // The lists of parts and cards can be null, which counts as empty.
        foreach (var part in amounts.weaponParts.weaponParts ?? []) AddWeaponParts(part.identifier, part.amount);
        foreach (var category in carriedScrap) AddWeaponScrap(category, amounts.Get(category));
        AddTools(amounts.wrenches);
        AddRaidTickets(amounts.raidTickets);
        foreach (var card in amounts.agentTags ?? []) AddAgentCards(card.rarity, card.amount);
        AddGems(amounts.gems);
        AddCash(amounts.cash);
        AddGearFragments(amounts.gearFragments);
    }

    public DropController.DropsCollection GetDropsCollection()
    {
        var drops = new DropController.DropsCollection();
        foreach (var element in loot) drops.Add(element);
        return drops;
    }

    /// <param name="saveNow">whether to save immediately, even during a stage</param>
    public static void Claim(LootList list, bool saveNow)
    {
        if (saveNow) GameController.WithSaving(GiveAll);
        else GiveAll();

        void GiveAll()
        {
            // Everything is claimed before the inventory and the wallet are saved, so one save of
            // each covers the whole list.
            foreach (var element in list.loot) LootElement.Claim(element);
            ItemController.Instance!.inventory.Save();
            CurrencyWallet.Save(raiseEvent: true);
        }
    }
}
