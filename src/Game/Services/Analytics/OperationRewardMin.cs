/*
 * Adds two sets of operation rewards together in one struct of counts and arrays. Currencies and
 * weapon parts are summed through CurrencyData, weapons are listed one after the other, and agents
 * are grouped by id. Missing arrays count as empty, so the arrays in the result are never null.
 */
using ItemWeaponMin = Game.ChestRewardsMin.ItemWeaponMin;

namespace Game;

/// <summary>What a call has paid, its wheel and the rest, as the studio's kit can read it.</summary>
public struct OperationRewardMin
{
    public int gemCount;
    public int cashCount;
    public GameUtils.WeaponPart[] weaponParts;
    public ItemWeaponMin[] weapons;
    public GameUtils.AgentIdWithCount[] agents;

    /// <summary>
    /// An agent that appears in both gets one entry: counts of 3 and 2 give 5. Agents of the second
    /// set are listed first, because groups keep the order in which their ids appear.
    /// </summary>
    public static OperationRewardMin GetFrom(OperationController.OperationRewards first, OperationController.OperationRewards second)
    {
        var sum = new CurrencyData();
        sum.Add(first.currencies);
        sum.Add(second.currencies);
        return new()
        {
            gemCount = sum.gems,
            cashCount = sum.cash,
            weaponParts = [.. sum.weaponParts.weaponParts ?? []],
            weapons = [.. (first.weapons ?? []).Concat(second.weapons ?? []).Select(ItemWeaponMin.GetFrom)],
            agents = [.. (second.agents ?? []).Concat(first.agents ?? []).GroupBy(static agent => agent.id)
                .Select(static same => new GameUtils.AgentIdWithCount { id = same.Key, count = same.Sum(static agent => agent.count) })],
        };
    }
}
