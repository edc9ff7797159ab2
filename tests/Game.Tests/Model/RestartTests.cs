namespace Game.Tests;

public sealed class RestartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("items").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static string Bonuses(ItemWeapon weapon) => string.Join(' ', weapon.bonuses!.Select(bonus => bonus.type));

    [Fact]
    public void WhatThePlayerOwnsOutlivesTheProgram()
    {
        string bonuses;
        using (var game = new ItemsGame(folder))
        {
            var crossbow = game.Give(WeaponId.Crossbow, Rarity.EPIC, level: 12);
            crossbow.AddUpgradeLevels(3);
            bonuses = Bonuses(crossbow);
            game.Equipment.SetActiveLoadout(1);
            game.Equipment.EquipWeapon(crossbow, 1, raise: true);
            game.Inventory.UnlockAgent(AgentId.COWBOY, raise: true, isNew: true);
            game.Inventory.Save();
            game.EnterScene();
        }
        using (var game = new ItemsGame(folder))
        {
            Assert.Equal(1, game.Equipment.ActiveLoadoutIndex());
            var crossbow = game.Equipment.GetWeapons()[1]!;
            Assert.Equal((WeaponId.Crossbow, Rarity.EPIC, 12, 3), (crossbow.weaponID, crossbow.rarity, crossbow.itemLevel, crossbow.UpgradeLevel()));
            Assert.Equal(bonuses, Bonuses(crossbow));
            Assert.Equal([AgentId.VANGUARD, AgentId.COWBOY], game.Inventory.data.agents!.Select(agent => agent.agentId));
        }
    }
}
