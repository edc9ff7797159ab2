/*
 * Checks how an ItemWeapon climbs through its upgrade levels, what the steps cost, what shredding
 * pays back and how much damage is gained. Weapon() builds an UZI at a given rarity and level, and
 * the tests then question it or the ItemController config. The wallet and the config are reached
 * through static classes, so an ItemsGame is created before each test and disposed after it.
 */
namespace Game.Tests;

public sealed class WeaponUpgradeTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The category of the UZI matters, because the tests below pay with SUBMACHINE_GUN scrap and
    /// parts and expect them back.
    /// </summary>
    static ItemWeapon Weapon(Rarity rarity, int upgrades = 0)
    {
        var weapon = new ItemWeapon { weaponID = WeaponId.UZI, rarity = rarity };
        weapon.SetUpgradeLevel(upgrades);
        return weapon;
    }

    [Theory]
    [InlineData(0, 0, 0, 0, UpgradeType.REGULAR)]
    [InlineData(10, 10, 0, 0, UpgradeType.LIMIT_BREAK)]
    [InlineData(11, 0, 0, 1, UpgradeType.REGULAR)]
    [InlineData(21, 10, 0, 1, UpgradeType.RANK)]
    [InlineData(22, 10, 1, 1, UpgradeType.REGULAR)]
    [InlineData(32, 20, 1, 1, UpgradeType.LIMIT_BREAK)]
    [InlineData(33, 0, 0, 2, UpgradeType.REGULAR)]
    public void TheUpgradeLevelDecidesTheTypeOfTheNextUpgrade(int level, int regular, int rank, int limitBreaks, UpgradeType next)
    {
        var weapon = Weapon(Rarity.LEGENDARY, level);
        var values = weapon.GetUpgradeValues();
        Assert.Equal((regular, rank, limitBreaks, next), (values.regularNow, values.rankNow, values.limitbreak, weapon.GetNextUpgradeType()));
        // A limit break sets regularNow and rankNow to zero while the totals keep growing. Level
        // 33 is thirty regular upgrades, one rank and two limit breaks.
        Assert.Equal(level, values.regularTotal + values.rankTotal + values.limitbreak);
        Assert.Equal(values, Weapon(Rarity.LEGENDARY).GetUpgradeValues(level));
    }

    [Theory]
    [InlineData(Rarity.COMMON, 32)]
    [InlineData(Rarity.UNCOMMON, 65)]
    public void RarerWeaponsCanBeUpgradedFurther(Rarity rarity, int highest)
    {
        // Five levels from two below the limit must stop at the limit, so 30 + 5 gives 32 for a
        // common weapon.
        var weapon = Weapon(rarity, highest - 2);
        weapon.AddUpgradeLevels(5);
        Assert.Equal(highest, weapon.UpgradeLevel());
        Assert.True(weapon.IsMaxUpgraded());
        Assert.False(weapon.HasUpgradeRequirements());
    }

    [Fact]
    public void ShreddingAWeaponPaysBackItsUpgrades()
    {
        var config = ItemController.GetConfig();
        var weapon = Weapon(Rarity.COMMON);
        var spent = new CurrencyData();
        while (!weapon.IsMaxUpgraded())
        {
            // The price is read before the level is added, because it belongs to the step that
            // comes next.
            if (weapon.IsLimitBreakNext())
                foreach (var part in config.GetLimitBreakRequirement(weapon)!.parts!)
                    spent.Add(part.ToWeaponPart(weapon.GetCategory()).identifier, part.amount);
            else
            {
                var price = weapon.IsRankUpNext() ? config.GetRankUpPrice(weapon) : config.GetUpgradePrice(weapon);
                spent.cash += price.cashPrice;
                spent.wrenches += price.wrenchPrice;
                spent.Add(weapon.GetCategory(), price.scrapPrice);
            }
            weapon.AddUpgradeLevels(1);
            if (weapon.UpgradeLevel() == 1) Assert.Equal((500, 3), (spent.cash, spent.GetTotalScrap()));
            if (weapon.UpgradeLevel() == 10) Assert.Equal((7500, 165, true), (spent.cash, spent.GetTotalScrap(), weapon.IsLimitBreakNext()));
        }
        Assert.Equal((32, 42500, 1085, 5, 1),
            (weapon.UpgradeLevel(), spent.cash, spent.GetTotalScrap(), spent.wrenches, spent.GetTotalWeaponParts()));

        // The weapon pays back the full price plus what it is worth without upgrades: 1085 scrap
        // spent and 3 for the weapon itself make 1088.
        var salvaged = config.GetSalvageRewards(weapon);
        Assert.Equal((42500, 1088, 5, 1, 1), (salvaged.cash, salvaged.GetTotalScrap(), salvaged.wrenches, salvaged.GetTotalWeaponParts(),
            salvaged.weaponChestTokens));
        Assert.Equal((0, 3, 1),
            (config.GetSalvageRewards(Weapon(Rarity.COMMON)).cash, config.GetSalvageRewards(Weapon(Rarity.COMMON)).submachinegunParts,
            config.GetSalvageRewards(Weapon(Rarity.COMMON)).weaponChestTokens));
    }

    [Fact]
    public void AnUpgradeIsOfferedOnlyIfThePlayerCanPayForIt()
    {
        var weapon = Weapon(Rarity.COMMON);
        Assert.False(weapon.HasUpgradeRequirements());
        CurrencyWallet.SetCash(500);
        CurrencyWallet.Add(WeaponCategory.SUBMACHINE_GUN, 3, raiseEvent: false);
        Assert.True(weapon.HasUpgradeRequirements());
        // The next step is now a limit break, so the cash and scrap in the wallet are not enough
        // until a matching weapon part is added.
        weapon.SetUpgradeLevel(10);
        Assert.False(weapon.HasUpgradeRequirements());
        CurrencyWallet.Add(new GameUtils.WeaponPartIdentifier { category = WeaponCategory.SUBMACHINE_GUN, rarity = Rarity.COMMON, type = 1 }, 1,
            false);
        Assert.True(weapon.HasUpgradeRequirements());
    }

    [Fact]
    public void ThePreviewShowsTheDamageAfterTheUpgrades()
    {
        var weapon = Weapon(Rarity.COMMON, 4);
        weapon.GetUpgradeValues();
        Assert.Equal(weapon.GetBaseDamage(), weapon.PreviewDamage(0));
        weapon.bonuses = [new() { type = BonusType.DAMAGE, rankRoll = 0.5f }];
        // Twelve upgrades lead from level 4 to 16 and pass one limit break. The preview counts
        // that break for the bonus by itself, while the real weapon below needs
        // IncrementBonusLimitBreaks.
        var after = weapon.PreviewDamage(12);
        Assert.Equal(4, weapon.GetUpgradeValues().regularNow);
        weapon.AddUpgradeLevels(12);
        weapon.IncrementBonusLimitBreaks();
        Assert.Equal(weapon.GetBaseDamage(), after);

        // Each of the ten upgrades gives 15 percent, plus an extra that grows with the level.
        weapon.SetUpgradeLevel(10);
        // The first term of the sum is 0 and the last is 9 to the power 1.03. The sum is about
        // 47.4, which makes the multiplier about 2.974.
        var grown = 150 + Enumerable.Range(1, 10).Sum(level => MathF.Pow(level - 1, 1.03f));
        Assert.Equal(1 + grown / 100, weapon.GetUpgradeMultiplier(), 4);
    }
}
