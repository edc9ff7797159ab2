namespace Game.Tests;

/// <summary>A game with nothing but the player's items.</summary>
sealed class ItemsGame : IDisposable
{
    readonly GameProcess process;

    /// <param name="dataFolder">null keeps the saves in memory</param>
    public ItemsGame(string? dataFolder = null, Action? configure = null)
    {
        process = Quellmark.Start(dataFolder, seed: 1);
        (configure ?? KnownAmounts.Use)();
        EnterScene();
    }

    public ItemController Items { get; private set; } = null!;
    public Inventory Inventory => Items.inventory;
    public Equipment Equipment => Items.equipment;

    public void PassTime(int seconds) => process.PassTime(seconds);

    /// <summary>Enters a new scene, which loads the player's items from their saved records.</summary>
    public void EnterScene()
    {
        var scene = new Scene(GameUtils.MenuSceneName);
        var root = new SceneObject("Items");
        root.Add<Start>();
        root.Add<Database>();
        root.Add<ItemsOfScene>();
        scene.Add(root);
        process.Scenes.Enter(scene);
        process.Frame();
        Items = ItemController.Instance!;
    }

    /// <summary>Lets <see cref="SceneReferences"/> find the components of the scene. In the real game, the <see cref="Runner"/> does this.</summary>
    sealed class Start : Component
    {
        protected override void Created() => SceneReferences.Collect();
    }

    public ItemWeapon Give(WeaponId id, Rarity rarity = Rarity.COMMON, int level = 1)
    {
        var weapon = LootGenerator.CreateItemWeapon(rarity, id, level);
        Inventory.AddItemWeapon(weapon, raise: true, save: true);
        return weapon;
    }

    public void Run(float seconds) => process.Run(seconds);

    public bool Warned(string part) => process.Log.Has(LogLevel.Warning, part);
    public bool Failed(string part) => process.Log.Has(LogLevel.Error, part);

    public IEnumerable<string> Complaints =>
        process.Log.Entries.Where(entry => entry.Level is LogLevel.Warning or LogLevel.Error).Select(entry => entry.Text);

    public void Dispose() => process.Dispose();
}
