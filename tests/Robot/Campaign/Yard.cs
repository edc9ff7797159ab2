/*
 * Gives a trial an empty stage with a healed agent, into which it brings enemies, cover and
 * weapons. The constructor starts a game, enters the stage, removes its enemies and then attaches
 * the handlers that add up damage, heal the agent and let a referee watch. The referee's faults
 * are only collected; a trial must call ExpectNoFault to fail because of them. The yard owns the
 * game and closes it in Dispose.
 */
namespace Robot;

/// <summary>A stage from which all enemies are removed. The trials then bring in the enemies that they need.</summary>
sealed class Yard : IDisposable
{
    const int Stage = 617;

    /// <summary>The id of a stage with thirty metres of free ground before the agent.</summary>
    public const int OpenStage = 655;
    const float LowCover = 1.02f;

    /// <summary>
    /// Still the default value during the first Clear, which therefore moves nobody. Later calls
    /// bring the agent back here.
    /// </summary>
    readonly Vector3 home;
    readonly List<string> faults = [];

    /// <param name="turn">the random seed; if it is above 0, it also selects new weapons for the agent</param>
    public Yard(int level = 1, int turn = 1, float leastWeaponRange = 0, int stage = Stage)
    {
        Game = new(new(null, "", turn, 1280, 720, HasWindow: false, new()));
        WorldController.SelectLevel(level);
        Enter(stage);
        // The stage is entered a second time, so that the agent begins it with the weapons just
        // selected.
        if (turn > 0)
        {
            Outfit.Wear(turn, weapon => weapon.range >= leastWeaponRange);
            Enter(stage);
        }
        // The stage has to run and accept input before it is cleared and before the agent's
        // position is kept as its home.
        Game.Until(static () => Place.state == StageState.STARTED && SceneReferences.Input!.allowPassInput, within: 10);
        Clear();
        home = Agent.Object.Position;
        Agent.OnClampedDamageTaken += (damage, _, _) => Lost += damage / Agent.maxHealth;
        // Healing after each frame keeps the agent in the fight, which is why the sum of its
        // losses can exceed 1.
        Game.Played += () => Agent.health = Agent.maxHealth;
        var referee = new Referee(Game, faults.Add);
        referee.Begin(Place);
        SceneReferences.LevelController!.OnEnemyAdded += referee.Follow;
        Game.Played += referee.Look;
    }

    public Session Game { get; }

    public Player Agent => SceneReferences.Player!;

    /// <summary>The sum of all damage to the agent. 1 is its full health.</summary>
    public float Lost { get; private set; }

    static Stage Place => SceneReferences.LevelController!.currentStage!;

    public Enemy Bring(EnemyType kind, float ahead, params AffixType[] traits) => Bring(kind, new Vector3(0, 0, ahead), traits);

    /// <summary>
    /// The place is relative to where the agent stands now, and the enemy is turned to face it. The
    /// arrival is removed before the setup. Traits are set up after the enemy itself, and it joins
    /// the stage before it gets its target.
    /// </summary>
    public Enemy Bring(EnemyType kind, Vector3 from, params AffixType[] traits)
    {
        var enemy = EnemyTemplates.Get(kind).Create(Place.Object, Agent.Object.Position + from, Rotations.Yaw(180));
        enemy.Get<EnemyArrival>()?.Remove();
        enemy.Setup(SceneReferences.LevelController!.GetEnemyLevelForCurrentStage(), EnemyCategory.None);
        if (traits.Length > 0) (enemy.affixes = new()).Setup(enemy, traits);
        Place.AddEnemy(enemy);
        enemy.SetAttackTarget(Agent);
        return enemy;
    }

    public void PutCover(float ahead, float height = LowCover)
    {
        var size = new Vector3(Place.text.Size.X * 2, height, 0.8f);
        // The position is the middle of the wall, so half the height is added: a wall of 2 metres
        // has its middle 1 metre above the agent's position and stands on that level.
        var wall = new SceneObject("Cover") { Layer = Layers.Environment, Position = Agent.Object.Position + new Vector3(0, height / 2, ahead) };
        wall.Add<BoxCollider>().Size = size;
        wall.Wake();
        // The collider alone does not tell the navigation about the wall, so its footprint is
        // blocked separately.
        Place.navigation.Block(new(Battlefield.Flat(wall.Position), new(size.X, size.Z)));
    }

    public ItemWeapon Arm(WeaponId id, int slot = 0)
    {
        var items = ItemController.Instance!;
        // A common weapon of level 1 without bonuses gives the same basic values in each trial.
        var weapon = LootGenerator.CreateItemWeapon(Rarity.COMMON, id, itemLevel: 1);
        weapon.bonuses = [];
        items.inventory.AddItemWeapon(weapon, raise: false, save: false);
        items.equipment.EquipWeapon(weapon, slot, raise: true);
        return weapon;
    }

    public void Clear()
    {
        foreach (var enemy in Place.enemies) enemy.Object.DestroyNow();
        Place.enemies.Clear();
        if (home != default) Agent.Teleport(home, continuous: false);
    }

    public void ExpectNoFault()
    {
        if (faults.Count > 0) throw new StepFailure(faults[0]);
    }

    public void Dispose() => Game.Dispose();

    void Enter(int stage)
    {
        TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        // The stage and its seed must be saved before the scene loads, because the scene starts
        // from this record. The fixed seed makes both entries of the constructor alike.
        GameStorage.Save(new LevelController.Data { currentStageId = stage, stageSeed = 1 });
        var load = Scenes.Load(GameUtils.GameSceneName);
        Game.Until(() => load.IsDone && SceneReferences.LevelController!.stageLoaded, within: 10);
    }
}
