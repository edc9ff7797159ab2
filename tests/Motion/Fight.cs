/*
 * Runs the real game step by step, so that measurements and films can stage a fight and watch it.
 * The constructor loads a stage, picks the agent, removes the enemies and lets things settle; the
 * caller then adds enemies, holds keys and lets time pass. Outside stage loading, time passes
 * through Frame, which steps the game, refills the agent's health and raises Played. Agent and
 * Stage are looked up in the scene on each use, because loading a stage replaces them.
 */
namespace Motion;

/// <summary>A stage, and the agent's place on it.</summary>
sealed record Ground(int Stage, Vector3 Start)
{
    /// <summary>A place where the agent has fourteen free metres ahead.</summary>
    public static readonly Ground Lane = new(621, new(8.5f, 0, 17.5f));

    /// <summary>An open place, fifteen metres wide and without cover.</summary>
    public static readonly Ground Yard = new(617, new(6.5f, 0, 2));

    public static readonly Ground Coil = new(615, new(9.5f, 0, 11.5f));

    /// <summary>A place in front of a floor plate that opens a door.</summary>
    public static readonly Ground Plate = new(318, new(14.5f, 0, 8.7f));
}

/// <summary>The running game, with the agent on a stage. The caller adds the enemies.</summary>
sealed class Fight : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);
    /// <summary>
    /// The key that is down now, or Key.None. Hold needs it to send the matching release.
    /// </summary>
    Key held;

    /// <summary>
    /// The stage is loaded first because the items are reached through the running game. If another
    /// agent is active, the choice is saved and the stage is loaded a second time to take it up.
    /// </summary>
    public Fight(Ground ground, WeaponId weapon = WeaponId.Invalid, AgentId agent = AgentId.VANGUARD)
    {
        GameStorage.Save(new DebugUI.Data { forceHaveUltimate = true });
        Enter(ground);
        var items = ItemController.Instance!;
        if (items.equipment.GetActiveAgent()!.agentId != agent)
        {
            GameStorage.SaveNow(items.SaveAllData, () =>
            {
                items.inventory.UnlockAgent(agent, raise: false, isNew: false);
                items.equipment.SetActiveAgentById(agent, raise: false);
            });
            Enter(ground);
        }
        Clear();
        if (weapon != WeaponId.Invalid) Give(weapon);
        Agent.Teleport(ground.Start, continuous: false);
        Agent.visual.Rotation = Quaternion.Identity;
        Run(1.5f);
    }

    void Enter(Ground ground)
    {
        TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        GameStorage.Save(new LevelController.Data { currentStageId = ground.Stage, stageSeed = 1 });
        var before = SceneReferences.LevelController;
        Scenes.Load(GameUtils.GameSceneName);
        // On a second load the old controller still reports a loaded stage, so only a different
        // instance shows that the new one is up.
        game.Until(() => SceneReferences.LevelController is { stageLoaded: true } level && level != before);
        game.Run(2);
    }

    /// <summary>
    /// Raised after each step, when positions are new and the agent's health is full again.
    /// </summary>
    public event Action? Played;

    public Player Agent => SceneReferences.Player!;

    public Figure AgentFigure => Agent.GetInChildren<Figure>()!;

    public Stage Stage => SceneReferences.LevelController!.currentStage!;

    /// <summary>
    /// Rounds to whole frames: one UsualFrame runs exactly one frame, and less than half of it runs
    /// none.
    /// </summary>
    public void Run(float seconds)
    {
        for (var frames = (int)MathF.Round(seconds / GameProcess.UsualFrame); frames > 0; frames--) Frame();
    }

    /// <summary>Runs the game until the condition holds or the given seconds are over. Returns how many seconds passed.</summary>
    public float Until(Func<bool> holds, float within = 5)
    {
        var frames = 0;
        for (; !holds() && frames * GameProcess.UsualFrame < within; frames++) Frame();
        return frames * GameProcess.UsualFrame;
    }

    /// <summary>
    /// Keeps at most one key down: Hold(Key.A) after Hold(Key.D) releases D and then presses A.
    /// Key.None only releases. No time passes here.
    /// </summary>
    public void Hold(Key key)
    {
        if (held != Key.None) Input.Post(new KeyEvent(held, IsDown: false));
        if (key != Key.None) Input.Post(new KeyEvent(key, IsDown: true));
        held = key;
    }

    /// <summary>
    /// An enemy that is not awake is disabled together with its Walker, so it serves as a standing
    /// target. The cast throws for a kind that is not a Soldier; Summon takes those.
    /// </summary>
    public Soldier Bring(EnemyType kind, Vector3 from, bool isAwake = false, bool isImmortal = true)
    {
        var soldier = (Soldier)Summon(kind, from, isImmortal);
        soldier.IsEnabled = isAwake;
        if (!isAwake && soldier.Get<Walker>() is { } legs) legs.IsEnabled = false;
        return soldier;
    }

    /// <summary>Adds an enemy of this kind that has just begun its special attack, and returns the attack.</summary>
    public SpecialActiveBase BringSpecialist(EnemyType kind)
    {
        // The enemy starts 1.5 metres beyond the first distance limit of its attack: a limit of 2
        // puts it 3.5 metres ahead.
        var likes = EnemyTemplates.Get(kind).Sample.Get<SpecialActiveBase>()!.distanceLimits;
        var soldier = Bring(kind, new(0, 0, likes.X + 1.5f), isAwake: true);
        soldier.SetAttackTarget(Agent);
        soldier.state = SoldierState.SPECIAL;
        Frame();
        return soldier.Get<SpecialActiveBase>()!;
    }

    public Enemy Summon(EnemyType kind, Vector3 from, bool isImmortal = true, params AffixType[] traits)
    {
        var enemy = EnemyTemplates.Get(kind).Create(Stage.Object, Agent.Object.Position + from, Rotations.Look(-from));
        enemy.Get<EnemyArrival>()?.Remove();
        enemy.Setup(1, EnemyCategory.None);
        if (enemy.IsMiniboss()) enemy.Object.Add<Miniboss>().Setup(new() { type = kind, affixes = traits });
        Stage.AddEnemy(enemy);
        // Immortal means ten million health, not a block on damage: a hit of 1e8 exceeds it.
        if (isImmortal) enemy.health = enemy.maxHealth = 1e7f;
        Frame();
        return enemy;
    }

    public void Clear()
    {
        foreach (var enemy in Stage.enemies) enemy.Object.DestroyNow();
        Stage.enemies.Clear();
    }

    public void Dispose() => game.Dispose();

    void Frame()
    {
        game.Frame();
        // Refilled only between steps, so a hit that exceeds the health at once can still kill the
        // agent.
        Agent.health = Agent.maxHealth;
        Played?.Invoke();
    }

    /// <summary>
    /// The screen point is worked out once, so the pointer stays there even if the camera moves
    /// during the hold. The last frame lets the game handle the release.
    /// </summary>
    public void PointAt(Vector3 place, float held = 0.1f)
    {
        var at = SceneReferences.CameraController!.cam.WorldToScreen(place);
        Input.Post(new PointerEvent(PointerPhase.Down, 0, new(at.X, at.Y)));
        Run(held);
        Input.Post(new PointerEvent(PointerPhase.Up, 0, new(at.X, at.Y)));
        Frame();
    }

    /// <summary>Makes this the agent's only piece of gear, and then loads the stage of <see cref="Ground.Yard"/>.</summary>
    public void Wear(GearData gear)
    {
        var items = ItemController.Instance!;
        GameStorage.SaveNow(items.SaveAllData, () =>
        {
            // Walks a copy, because unequipping changes what is equipped.
            foreach (var worn in items.equipment.GetEquippedGear().ToArray()) items.equipment.UnequipGear(worn, raise: false);
            var piece = new ItemGear { id = gear.id, uuid = $"{gear.id}" };
            items.inventory.AddItemGear(piece, raise: false, save: false, sendGears: false);
            items.equipment.EquipGear(piece, raise: false);
        });
        Enter(Ground.Yard);
    }

    public void Give(WeaponId weapon)
    {
        var items = ItemController.Instance!;
        var copy = LootGenerator.CreateItemWeapon(Rarity.COMMON, weapon, itemLevel: 1);
        copy.bonuses = [];
        items.inventory.AddItemWeapon(copy, raise: false, save: false);
        items.equipment.EquipWeapon(copy, slot: 0, raise: true);
    }
}
