/*
 * Adds extra bonuses with forced values to an enemy's weapon when OnAttackModuleSetup is raised,
 * because the weapon is reached through the attack module.
 */
namespace Game;

[AddOn]
public sealed class EnemyWeaponBonuses : Component
{
    public List<BonusEntry> bonuses = [];

    public struct BonusEntry
    {
        public BonusType type;
        public float value;

        /// <summary>If true, the value is multiplied by the enemy's damage.</summary>
        public bool valueIsDamageMultiplier;
    }

    protected override void Created()
    {
        var enemy = Get<Enemy>()!;
        enemy.OnAttackModuleSetup += () => AssignBonuses(enemy, bonuses);
    }

    public static void AssignBonuses(Enemy enemy, List<BonusEntry> entries)
    {
        var item = enemy.attackModule!.weaponInfo!.weapon!;
        // Bonuses already on the weapon stay in front. With damage 20, a multiplier entry of 0.5
        // becomes 10, worked out once here.
        item.bonuses = [.. item.bonuses ?? [], .. entries.Select(entry => new ItemWeapon.Bonus
        {
            type = entry.type, forcedValueSet = true,
            forcedValue = entry.valueIsDamageMultiplier ? entry.value * enemy.damage : entry.value,
        })];
    }
}
