namespace Game.Tests;

/// <summary>A new game in its first stage.</summary>
sealed class PlayerGame : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    /// <param name="weapons">the agent's weapons, from the first slot on; if there are none, the agent has the weapon of a new game</param>
    public PlayerGame(params WeaponId[] weapons)
    {
        KnownAmounts.Use();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        Enter();
        if (weapons.Length == 0) return;
        var items = ItemController.Instance!;
        for (var slot = 0; slot < weapons.Length; slot++)
        {
            var weapon = LootGenerator.CreateItemWeapon(Rarity.COMMON, weapons[slot], itemLevel: 1);
            weapon.bonuses = [];
            items.inventory.AddItemWeapon(weapon, raise: false, save: false);
            items.equipment.EquipWeapon(weapon, slot, raise: slot == weapons.Length - 1);
        }
    }

    public Player Player => SceneReferences.Player!;

    public AttackModule Module => Player.attackModule!;

    public Stage Stage => SceneReferences.LevelController!.currentStage!;

    public ProcessLog Log => game.Log;

    public void Enter()
    {
        game.EnterLevel();
        game.Run(0.5f);
    }

    /// <summary>Completes the stage, and waits until the player can steer in the next one.</summary>
    public void GoOn()
    {
        Stage.FinishStage();
        Assert.True(Until(static () =>
            SceneReferences.LevelController is { currentStage.state: StageState.STARTED } && SceneReferences.Input!.allowPassInput));
    }

    public void Run(float seconds) => game.Run(seconds);

    public bool Until(Func<bool> holds, float within = 10) => game.Until(holds, within);

    public void Hold(Key key, float seconds)
    {
        Input.Post(new KeyEvent(key, IsDown: true));
        Run(seconds);
        Input.Post(new KeyEvent(key, IsDown: false));
        game.Frame();
    }

    public void Point(PointerPhase phase, Vector2 at) => game.Point(phase, at);

    /// <summary>Replaces all enemies by idle ones, at these offsets from the player.</summary>
    public Enemy[] Face(params ReadOnlySpan<Vector3> offsets)
    {
        foreach (var enemy in Stage.enemies) enemy.Object.DestroyNow();
        Stage.enemies.Clear();
        foreach (var offset in offsets)
        {
            var enemy = EnemyTemplates.Get(EnemyType.Pistol).Create(Stage.Object, Player.Object.Position + offset);
            enemy.IsEnabled = false;
            if (enemy.Get<Walker>() is { } legs) legs.IsEnabled = false;
            Stage.AddEnemy(enemy);
        }
        game.Frame();
        return [.. Stage.enemies];
    }

    /// <summary>Adds an enemy soldier at this offset from the player. It can act at once, because its arrival is left out.</summary>
    public Soldier Summon(EnemyType kind, Vector3 offset)
    {
        var soldier = (Soldier)EnemyTemplates.Get(kind).Create(Stage.Object, Player.Object.Position + offset, Rotations.Yaw(180));
        soldier.Get<EnemyArrival>()!.Remove();
        soldier.Setup(1, EnemyCategory.None);
        Stage.AddEnemy(soldier);
        return soldier;
    }

    public SceneObject Wall(Vector3 offset, Vector3 size)
    {
        var wall = new SceneObject("Wall") { Layer = Layers.Environment, Position = Player.Object.Position + offset };
        wall.Add<BoxCollider>().Size = size;
        return wall.Wake();
    }

    public void Dispose() => game.Dispose();
}
