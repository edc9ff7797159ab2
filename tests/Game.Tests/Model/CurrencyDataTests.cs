/*
 * Checks the arithmetic of CurrencyData: adding and removing each kind of currency, the limits at
 * both ends, and the minimum below which loot left behind is not offered.
 */
namespace Game.Tests;

public class CurrencyDataTests
{
    static readonly WeaponPartIdentifier Barrel = new() { category = WeaponCategory.SNIPER, rarity = Rarity.RARE, type = 2 };

    [Fact]
    public void Add_and_Remove_change_every_kind_of_currency()
    {
        var held = new CurrencyData { cash = 10 };
        Assert.Equal((0, 0, 0, 0), (held.GetAgentTags(Rarity.EPIC), held.GetTotalAgentShards(), held.Get(Barrel), held.GetTotalScrap()));

        var other = new CurrencyData { cash = 25, gems = 1 };
        other.Add(WeaponCategory.LIGHT_MACHINE_GUN, 4);
        // Scrap without a category must be ignored. The total of -4 further down would differ if
        // these 9 were counted.
        other.Add(WeaponCategory.UNSET, 9);
        other.Add(Barrel, 12);
        other.AddAgentTags(Rarity.EPIC, 3);
        other.AddAgentShards(AgentId.NINJA, 5);
        held.Add(other);
        held.Add(other);
        Assert.Equal((60, 2, 8, 24, 6, 10),
            (held.cash, held.gems, held.lmgParts, held.Get(Barrel), held.GetAgentTags(Rarity.EPIC), held.GetAgentShards(AgentId.NINJA)));
        // The second Add must raise the amount of the existing entry, from 12 to 24, and not
        // append another for the same part.
        Assert.Single(held.weaponParts.weaponParts!);

        // Removes three times what was added twice. Cash goes to 60 - 75 = -15 and scrap to 8 - 12
        // = -4, while parts, tags and shards stop at 0.
        for (int times = 0; times < 3; times++) held.Remove(other);
        Assert.Equal((-15, -1, -4), (held.cash, held.gems, held.GetTotalScrap()));
        Assert.Equal((0, 0, 0), (held.Get(Barrel), held.GetTotalAgentTags(), held.GetTotalAgentShards()));
        // Amounts below 0 count as empty, too.
        Assert.True(held.IsEmpty());
        // Changes to held must not reach the object that was added, so the two may not share an
        // entry for the part.
        Assert.Equal(12, other.Get(Barrel));
    }

    [Fact]
    public void AmountsStopAtTheLargestNumber()
    {
        var held = CreateMost();
        held.Add(CreateMost());
        held.Add(new LootElement { type = LootType.CASH, amount = 5 });
        // Comparing the serialized text covers all the amounts at once. A sum that wrapped around
        // would turn negative and show up here.
        Assert.Equal(GameStorage.Serialize(CreateMost()), GameStorage.Serialize(held));

        static CurrencyData CreateMost()
        {
            var most = new CurrencyData { cash = int.MaxValue, gems = int.MaxValue };
            most.Add(WeaponCategory.LIGHT_MACHINE_GUN, int.MaxValue);
            most.Add(Barrel, int.MaxValue);
            most.AddAgentTags(Rarity.EPIC, int.MaxValue);
            most.AddAgentShards(AgentId.NINJA, int.MaxValue);
            return most;
        }
    }

    [Fact]
    public void Agent_shards_never_fall_below_0_but_weapon_parts_can()
    {
        var held = new CurrencyData();
        held.AddAgentShards(AgentId.RIOT, -5);
        // Taking shards that were never there still creates an entry, with the amount 0.
        Assert.Equal(0, Assert.Single(held.agentShards!).amount);
        held.weaponParts.Add(Barrel, -2);
        Assert.Equal(-2, held.GetTotalWeaponParts());
    }

    [Fact]
    public void The_end_screen_does_not_offer_loot_left_behind_if_it_is_too_little()
    {
        using var game = new GameProcess();
        KnownAmounts.Use();
        var held = new CurrencyData { cash = 100, raidTickets = 3 };
        // Exactly 100 cash is still too little, and three raid tickets do not change that. One
        // piece of scrap or 101 cash is enough.
        Assert.True(held.IsBelowUnpickedMinimum());
        held.Add(WeaponCategory.PISTOL, 1);
        Assert.False(held.IsBelowUnpickedMinimum());
        Assert.False(new CurrencyData { cash = 101 }.IsBelowUnpickedMinimum());
    }
}
