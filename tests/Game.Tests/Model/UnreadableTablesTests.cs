/*
 * Compares a game on its usual configuration with one whose tables have been spoiled. The first
 * game runs only to record prices and limits and is disposed before the second starts; the second
 * must give the same numbers, which shows that unusable tables are replaced by the usual values.
 */
namespace Game.Tests;

/// <summary>A table from a server can contain mistakes. The game must be playable all the same.</summary>
public sealed class UnreadableTablesTests
{
    [Theory]
    [InlineData("{ \"array\": [{ \"a\": ")]
    [InlineData("not a table")]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("12")]
    [InlineData("[]")]
    [InlineData("{ \"array\": [] }")]
    [InlineData("{ \"array\": [null] }")]
    [InlineData("{ \"array\": [[]] }")]
    public void TheGameGoesOnWithUnreadableTables(string text)
    {
        int cash, scrap, training;
        // The empty action takes the place of KnownAmounts, so the usual tables stay as they are.
        using (var usual = new ItemsGame(configure: static () => { }))
        {
            var price = ItemController.GetConfig().GetUpgradePrice(usual.Give(WeaponId.UZI, Rarity.EPIC, level: 10));
            cash = price.cashPrice;
            scrap = price.scrapPrice;
            training = AgentUtils.GetUpgradeRequirement(new()).cash;
        }
        using var game = new ItemsGame(configure: () =>
        {
            foreach (var field in typeof(CorvaneGameConfig).GetFields())
                if (field.GetValue(Corvane.gameConfig) is string { Length: > 0 } table && table[0] is '{' or '[')
                    field.SetValue(Corvane.gameConfig, text);
        });
        // Falling back must not be silent: the broken tables have to show up in the log.
        Assert.NotEmpty(game.Complaints);

        var weapon = game.Give(WeaponId.UZI, Rarity.EPIC, level: 10);
        Assert.True(weapon.GetCombatPower() > 0);
        Assert.True(weapon.GetDamage().damage > 0);
        Assert.Equal((cash, scrap),
            (ItemController.GetConfig().GetUpgradePrice(weapon).cashPrice, ItemController.GetConfig().GetUpgradePrice(weapon).scrapPrice));
        // Raises the weapon by many levels at once, which must work without a readable upgrade
        // table.
        weapon.AddUpgradeLevels(40);
        Assert.True(game.Inventory.GetAgentForId(AgentId.VANGUARD)!.GetHealth() > 0);
        Assert.Equal(training, AgentUtils.GetUpgradeRequirement(new()).cash);
        Assert.DoesNotContain(game.Complaints, complaint => complaint.StartsWith("[ItemController]", StringComparison.Ordinal));
        game.EnterScene();
        Assert.Single(game.Inventory.GetAllWeaponsWithId(WeaponId.UZI));
    }

    [Theory]
    [InlineData("[-1]")]
    [InlineData("[10,0]")]
    public void UpgradesPerRankMustBePositive(string upgradesPerRank)
    {
        int usual;
        using (new ItemsGame(configure: static () => { })) usual = ItemController.GetConfig().GetRankUpgradeIncrement(1);
        using var game = new ItemsGame(configure: () => Corvane.gameConfig.weapon_rank_upgrade_increments = upgradesPerRank);
        var weapon = game.Give(WeaponId.UZI, Rarity.EPIC);
        // One upgrade more than the first rank holds, so exactly one limit break is expected.
        weapon.AddUpgradeLevels(usual + 1);
        Assert.Equal((usual, 1), (ItemController.GetConfig().GetRankUpgradeIncrement(1), weapon.GetLimitBreakCount()));
    }
}
