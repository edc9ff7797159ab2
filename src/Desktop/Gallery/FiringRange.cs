using Game;

namespace Desktop;

/// <summary>
/// The first stage as a place to try every weapon of ours: who stands there never falls and never moves, and a press on a weapon
/// puts it into the agent's hands.
/// </summary>
public sealed class FiringRange : Component
{
    const float EndlessHealth = 1e7f;

    /// <summary>Where they stand, seen from the agent: near, farther, and behind cover.</summary>
    static readonly (EnemyType Kind, Vector3 Place)[] dummies =
        [(EnemyType.Bat, new(-2.5f, 0, 4)), (EnemyType.Pistol, new(0.5f, 0, 6)), (EnemyType.Shotgun, new(3, 0, 8.5f))];

    public static void Build(Scene scene)
    {
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        GameScene.Build(scene);
        scene.Add(new SceneObject(nameof(FiringRange))).Add<FiringRange>();
        scene.Add(BuildRack());
    }

    protected override void Created() => SceneReferences.LevelController!.OnStageLoaded += LevelController_OnStageLoaded;

    void LevelController_OnStageLoaded()
    {
        var stage = SceneReferences.LevelController!.currentStage!;
        foreach (var enemy in stage.enemies) enemy.Object.Destroy();
        stage.enemies.Clear();
        foreach (var (kind, place) in dummies)
        {
            var dummy = EnemyTemplates.Get(kind).Create(stage.Object, stage.text.Start + place, Rotations.Yaw(180));
            dummy.health = dummy.maxHealth = EndlessHealth;
            dummy.IsEnabled = false;
            if (dummy.Get<Walker>() is { } legs) legs.IsEnabled = false;
            stage.AddEnemy(dummy);
        }
    }

    /// <summary>All weapons that a player can own, at the right edge.</summary>
    static SceneObject BuildRack()
    {
        const float cell = 190;
        var canvas = Canvas.Build("Rack", order: 9);
        var rack = Gallery.WholeWindow(canvas).Grid(cell, cell, gap: 12, columns: 4).Pin(Align.TopRight, 24, 24);
        foreach (var weapon in ContentLibrary.Game.All<WeaponData>())
            if (weapon.droppable || ItemController.GetAgentForWeapon(weapon) != null)
                rack.IconButton(Icon.Of(weapon), size: cell).Calls(Take, weapon);
        return canvas;
    }

    static void Take(WeaponData weapon)
    {
        var items = SceneReferences.ItemController!;
        var copy = LootGenerator.CreateItemWeapon(Rarity.COMMON, weapon.id, itemLevel: 1);
        items.inventory.AddItemWeapon(copy, raise: false, save: false);
        items.equipment.EquipWeapon(copy, slot: 0, raise: true);
    }
}
