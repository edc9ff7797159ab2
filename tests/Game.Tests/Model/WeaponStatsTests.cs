/*
 * Checks the numbers of a weapon: spread, combat power, rolled bonuses and the effect of
 * improvements. Most tests change the shared WeaponData first and then build a temporary weapon
 * from it, so that the expected values can be worked out by hand. Tests of LootGenerator use real
 * weapons and repeat the rolls, since the bonuses are random.
 */
namespace Game.Tests;

public sealed class WeaponStatsTests : IDisposable
{
    readonly ItemsGame game = new();
    readonly WeaponData data = new() { damage = 10, ammo = 8, spreadAngle = 10, reloadCooldown = 2, critChance = 0 };

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Gives the weapon a single bonus with a forced value instead of a rolled one. It uses data as
    /// it stands at the call, so a test must change the fields first.
    /// </summary>
    ItemWeapon With(BonusType type, float value)
    {
        var weapon = ItemController.GenerateTemporaryItemWeapon(data);
        var bonus = new ItemWeapon.Bonus { type = type };
        bonus.SetForcedValue(value);
        weapon.bonuses = [bonus];
        return weapon;
    }

    [Fact]
    public void TheSpreadIsAlwaysAValidAngle()
    {
        data.spreadAngle = 0;
        Assert.Equal(0, With(BonusType.ACCURACY, 50).GetSpreadAngle());
        data.spreadAngle = 30;
        Assert.True(float.IsFinite(With(BonusType.ACCURACY, -99).GetSpreadAngle()));
    }

    [Fact]
    public void CombatPowerGrowsWithItemLevelAndBonusesAndRarity()
    {
        // Needs a bonus table with round numbers, so it starts a second game with its own
        // configuration.
        using var own = new ItemsGame(configure: static () =>
        {
            KnownAmounts.Use();
            Corvane.gameConfig.weapon_attribute_config = """
                [{"type": 1, "cpValue": 1, "lbValues": [{"v": [2, 10]}],
                  "rankValues": [{"v": [5, 10]}, {"v": [8, 15]}, {"v": [10, 20]}, {"v": [13, 25]}, {"v": [15, 30]}]}]
                """;
        });
        var weapon = ItemController.GenerateTemporaryItemWeapon(data);
        Assert.Equal((500, 500, 500), (weapon.GetCombatPower(), weapon.GetBasePowerRating(), weapon.GetUpgradePowerRating()));
        weapon.Setup(Rarity.COMMON, 11);
        // Ten levels above the first add 30 %: 500 becomes 650.
        Assert.Equal(650, weapon.GetCombatPower());
        // A rankRoll of 1 takes the upper end of the first rankValues row, 5 to 10, so the bonus
        // is 10 and 650 becomes 715. The base rating leaves bonuses out and stays at 650.
        weapon.bonuses = [new() { type = BonusType.DAMAGE, weaponRarity = Rarity.COMMON, rankRoll = 1 }];       // raises the combat power by 10 %
        Assert.Equal((715, 650), (weapon.GetCombatPower(), weapon.GetBasePowerRating()));
        // Set directly and without Setup, so the power must be worked out from the current rarity
        // and not from an earlier result.
        weapon.rarity = Rarity.EPIC;
        Assert.InRange(weapon.GetCombatPower(), 1210, 1216);
    }

    [Fact]
    public void NewWeaponsOfHigherRarityGetMoreBonuses()
    {
        var common = LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.Magnum, 1);
        Assert.Equal([BonusType.INCREASE_KNOCKBACK], common.bonuses!.Select(bonus => bonus.type));
        // Both arguments are out of range for a weapon: LEGENDARY is lowered to EPIC and level 0
        // is raised to 1.
        var epic = LootGenerator.CreateItemWeapon(Rarity.LEGENDARY, WeaponId.Magnum, 0);
        Assert.Equal((Rarity.EPIC, 1, 5), (epic.rarity, epic.itemLevel, epic.bonuses!.Length));
        Assert.All(epic.bonuses, bonus => Assert.InRange(bonus.GetValue(), bonus.GetMinValue(), bonus.GetMaxValue()));
        for (var copy = 0; copy < 20; copy++)
            Assert.Distinct(LootGenerator.CreateItemWeapon(Rarity.EPIC, WeaponId.Magnum, 1).bonuses!.Select(bonus => bonus.type));
    }

    [Fact]
    public void WeaponsWithoutPushAndCriticalHitsGetNoBonusesForThem()
    {
        var kinds = ContentLibrary.Game.All<WeaponData>().Where(static kind => kind is { droppable: true, critChance: 0 }).ToList();
        // Without this check the loop below would pass even if no weapon matched.
        Assert.NotEmpty(kinds);
        foreach (var kind in kinds)
            for (var copy = 0; copy < 20; copy++)
                Assert.DoesNotContain(LootGenerator.CreateItemWeapon(Rarity.EPIC, kind.id, 1).bonuses!,
                    static bonus => bonus.type is BonusType.CRITICAL_DAMAGE or BonusType.INCREASE_KNOCKBACK);
    }

    [Fact]
    public void ImprovementsChangeWeaponStatsAndHealth()
    {
        var improvements = new Improvements(null);
        improvements.modifiers.Add(StatModifierType.PISTOL_AMMO_FLAT, 2.5f);
        improvements.modifiers.Multiply(StatModifierType.COOLDOWN_MUL, 0.5f);
        // The flat ammo bonus is for pistols, so the category must be set before the weapon is
        // built.
        data.category = WeaponCategory.PISTOL;
        var weapon = ItemController.GenerateTemporaryItemWeapon(data);
        // 8 + 2.5 = 10.5 gives 10 rounds, while 101 * 1.5 = 151.5 gives 152 health below.
        Assert.Equal((10, 1f), (improvements.ModifyAmmo(8, weapon), improvements.ModifyCooldown(2, weapon)));
        Assert.Equal(152, Health(101));

        int Health(int health)
        {
            // Uses Set and not Multiply, so calling this function again would not raise the factor
            // further.
            improvements.modifiers.Set(StatModifierType.HEALTH_MUL, 1.5f);
            return improvements.ModifyHealth(health);
        }
    }
}
