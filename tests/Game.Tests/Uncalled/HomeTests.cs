/*
 * Checks pass rewards, weapon choice by enemy level and the main menu's panels and cells. TheMenu
 * starts the whole game, enters the menu and fills the inventory, then builds parts from their
 * templates under the UI director and reads back what they show. Its steps build on one another:
 * the inventory panel lists the weapon added before it, and equipping that weapon empties the
 * list.
 */
using PassReward = Game.PassData.PassReward;

namespace Game.Tests.Uncalled;

public class HomeTests
{
    [Fact]
    public void RewardsAndWeapons()
    {
        var choice = new PassReward { type = PassRewardType.SELECT_SHARDS, amount = 1 };
        Assert.Equal((true, false), (choice.IsChoice(), new PassReward { type = PassRewardType.CHEST }.IsChoice()));
        // The amounts differ, 1 against 2, and do not matter for the type.
        Assert.True(choice.IsSameType(new() { type = PassRewardType.SELECT_SHARDS, amount = 2 }));

        using var game = new ItemsGame();
        var early = LootGenerator.GetWeaponsForEnemyLevel(3);
        // Checked first because Assert.All also passes on an empty list.
        Assert.NotEmpty(early);
        Assert.All(early, static weapon => Assert.InRange(weapon.minimumEnemyLevel, int.MinValue, 3));
    }

    [Fact]
    public void TheMenu()
    {
        using var game = Quellmark.Start(seed: 1);
        game.EnterMenu();
        var director = SceneReferences.UIDirector!;
        var (inventory, equipment) = (ItemController.Instance!.inventory, ItemController.Instance.equipment);
        // An id missing from the database leads to a logged error instead of an exception.
        new WeaponData { id = WeaponId.Invalid }.AddToInventory(Rarity.RARE, 3);
        Assert.True(game.Log.Has(LogLevel.Error, "Weapon not added to Database."));
        Database.GetWeaponForId(WeaponId.AKM)!.AddToInventory(Rarity.RARE, 3);
        // New weapons go to the end of the inventory, so the last one is the one just added.
        var akm = inventory.GetWeapons()[^1];
        Assert.Equal((WeaponId.AKM, Rarity.RARE, 3), (akm.weaponID, akm.rarity, akm.itemLevel));

        var panel = director.Rect.Part(InventoryPanel.Template);
        panel.Object.Wake();
        panel.Setup(director);
        panel.Show(withAnimation: true);
        // Reads the cells afresh on each call, so the later check sees the panel's current state.
        IEnumerable<ItemWeapon?> Shown() => panel.itemCellParent.Object.AllInChildren<InventoryWeaponCell>().Select(static cell => cell.data);
        Assert.Equal([akm], Shown());
        // Equipped weapons are not listed. The panel must drop the cell by itself, since neither
        // Setup nor Show is called again.
        equipment.EquipWeapon(akm, slot: 1, raise: true);
        Assert.Empty(Shown());
        panel.OnBackButton();
        Assert.True(director.GetPanel<MenuViewer>()!.IsVisible);

        var agent = director.Rect.Part(PossibleLootAgentCell.Template);
        agent.Setup(AgentId.NINJA);
        Assert.Equal(Database.GetAgentForId(AgentId.NINJA)!.rarity, agent.background.Rarity);

        var chest = director.Rect.Part(WorldChestRewardCell.Template);
        chest.Setup(ChestQuality.SILVER, ChestRewardCellState.CLICKABLE, 12);
        Assert.Equal((true, false, 1), (chest.buttonMe.Interactable, chest.checkmark.Object.Active, chest.canvas.Alpha));
        // The same cell is set up twice, so the second state must undo the first: button off,
        // checkmark on, half transparent.
        chest.Setup(ChestQuality.SILVER, ChestRewardCellState.CLAIMED, 12);
        Assert.Equal((false, true, 0.5f), (chest.buttonMe.Interactable, chest.checkmark.Object.Active, chest.canvas.Alpha));

        FlyingUIElement.SpawnSquare(FlyingKind.CASH, 523, size: 0.5f);
        game.Run(0.5f);
        Assert.All(director.Object.AllInChildren<FlyingUIElement>().TakeLast(3), static icon =>
        {
            // The distance from the screen's centre as a share of its size: on 1920 × 1080 the
            // limits are 384 pixels across and 108 down.
            var away = Vector2.Abs(icon.Rect.ToScreen() - Screen.Size / 2) / Screen.Size;
            Assert.True(away is { X: <= 0.2f, Y: <= 0.1f });
        });
    }
}
