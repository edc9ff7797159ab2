/*
 * Turns the normal game scene into a practice range. Settings puts Build in place of the game
 * scene's builder, and Build stores the starting data, builds the usual scene and adds this
 * component with its kit. Once the stage is loaded, dummies replace its enemies, and Frame keeps
 * the player healthy and the ultimate charging. A new agent or ultimate loads the scene again,
 * while weapons and boosts take effect at once.
 */
using Game;

namespace Desktop;

/// <summary>A place to try every agent, weapon, ultimate and enemy: ./play --range.</summary>
public sealed partial class TestGround : Component
{
    const int StageId = 617;
    /// <summary>
    /// EndlessHealth also tells dummies from called enemies: SendAway spares whoever has at least
    /// this maximum.
    /// </summary>
    const float EndlessHealth = 1e7f, InDanger = 0.3f, SecondsToCharge = 4;

    static readonly (EnemyType Kind, Vector3 FromStart)[] dummies =
        [(EnemyType.Bat, new(-3.8f, 0, 1.8f)), (EnemyType.Pistol, new(0.2f, 0, 4.2f)), (EnemyType.Shotgun, new(5.2f, 0, 1.4f))];

    /// <summary>
    /// Counts the weapons taken since the scene was loaded. A new agent or ultimate starts it at 0
    /// again.
    /// </summary>
    int nextSlot;

    static Player Player => SceneReferences.Player!;

    static Stage Stage => SceneReferences.LevelController!.currentStage!;

    /// <summary>Returns the settings that start the test ground. They name no folder for saves, so progress is kept only in memory.</summary>
    public static ProcessSettings Settings()
    {
        var usual = Quellmark.Settings();
        // The dictionary is copied, so the scenes of the usual settings stay unchanged.
        return usual with { Scenes = new Dictionary<string, Action<Scene>>(usual.Scenes) { [GameUtils.GameSceneName] = Build } };
    }

    public static void Build(Scene scene)
    {
        TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        GameStorage.Save(new LevelController.Data { currentStageId = StageId, stageSeed = 1 });
        var place = ContentLibrary.Game.All<PlaceLook>().ToList().FindIndex(static place => place.world == WorldType.GUNRANGE);
        GameStorage.Save(new DebugUI.Data { forceHaveUltimate = true, overrideVisual = true, worldIndex = place });
        GameScene.Build(scene);
        // Created subscribes to the level controller, so this component is added only after
        // GameScene.Build.
        var ground = scene.Add(new SceneObject(nameof(TestGround))).Add<TestGround>();
        scene.Add(ground.BuildKit());
    }

    protected override void Created() => SceneReferences.LevelController!.OnStageLoaded += LevelController_OnStageLoaded;

    protected override void Frame()
    {
        // Below 30 percent, health is filled up: with a maximum of 1000, 299 triggers it and 300
        // doesn't.
        if (Player.health < Player.maxHealth * InDanger) Player.Heal(Player.maxHealth);
        // Each frame adds its share of SecondsToCharge: a frame of 0.02 seconds adds 0.02 / 4 =
        // 0.005.
        Player.ultimate?.AddCharge(Player.ultimate.IsCharged() ? 0 : Time.Delta / SecondsToCharge);
    }

    void LevelController_OnStageLoaded()
    {
        foreach (var enemy in Stage.enemies) enemy.Object.Destroy();
        Stage.enemies.Clear();
        foreach (var (kind, place) in dummies) PutDummy(kind, place);
        // BeginAnew may have given this agent another agent's ultimate, so the icon is looked up
        // by the ultimate and not by the agent.
        var ultimate = Player.GetActiveAgent().GetData()!.ultimate;
        if (UltimateUI.Shown is not { } button) return;
        button.icon.Icon = Icon.OfUltimate(Database.ReferenceItems.agents.Find(agent => agent.ultimate == ultimate)!.id);
        button.explains = false;
    }

    static void PutDummy(EnemyType kind, Vector3 place)
    {
        var dummy = EnemyTemplates.Get(kind).Create(Stage.Object, Stage.text.Start + place, Rotations.Yaw(180));
        dummy.Setup(1, EnemyCategory.None);
        // This comes after Setup, so the health that Setup gives for level 1 can't replace it.
        dummy.health = dummy.maxHealth = EndlessHealth;
        // The enemy and its walker are switched off separately, so the dummy neither acts nor
        // walks.
        dummy.IsEnabled = false;
        if (dummy.Get<Walker>() is { } legs) legs.IsEnabled = false;
        Stage.AddEnemy(dummy);
        // Without enemies the exit would open.
        dummy.OnDied += () => PutDummy(kind, place);
    }

    static void Take(AgentData agent) => BeginAnew(agent.id, ultimate: null);

    static void Take(string ultimate) => BeginAnew(Player.GetActiveAgent().agentId, ultimate);

    /// <param name="ultimate">null for the agent's own ultimate</param>
    static void BeginAnew(AgentId id, string? ultimate)
    {
        var items = ItemController.Instance!;
        // Both changes are made without raising events, since the scene is loaded again below.
        GameStorage.SaveNow(items.SaveAllData, () =>
        {
            items.inventory.UnlockAgent(id, raise: false, isNew: false);
            items.equipment.SetActiveAgentById(id, raise: false);
        });
        // This changes the shared agent data, which outlives the scene. So null has to write the
        // agent's own ultimate back from the reference items, or an earlier choice would remain.
        Database.GetAgentForId(id)!.ultimate = ultimate ?? Database.ReferenceItems.agents.Find(agent => agent.id == id)!.ultimate;
        Scenes.Load(Scenes.Active.Name);
    }

    /// <summary>Gives the agent a new weapon of this kind. Each call fills the next slot, so the player can compare the last few weapons.</summary>
    void Take(WeaponData weapon)
    {
        var items = ItemController.Instance!;
        var copy = LootGenerator.CreateItemWeapon(Rarity.COMMON, weapon.id, itemLevel: 1);
        items.inventory.AddItemWeapon(copy, raise: false, save: false);
        // The remainder reuses slots in turn: with two slots, successive weapons go to 0, 1, 0.
        var slot = nextSlot++ % items.equipment.GetWeaponSlotCount();
        items.equipment.EquipWeapon(copy, slot, raise: true);
        // The weapon is equipped first, because only then can the player have an info for it to
        // select.
        if (Player.GetWeaponInfoFromData(weapon) is { } taken) Player.SelectWeapon(taken);
        // Without this call, the agent would not shoot until the player moves it.
        Player.SetTargetingActive(true);
    }

    static void Take(BoostType boost)
    {
        Player.improvements.ApplyBoost(boost, boost switch
        {
            BoostType.DAMAGE_PERCENT or BoostType.HEALTH_PERCENT or BoostType.EXPLOSION_AREA => 1.5f,
            BoostType.EXTRA_LIFE => 1,
            _ => 0.5f,
        });
        // The boost may raise the maximum, so it is calculated again before healing fills the
        // health up to it.
        Player.maxHealth = Player.CalculateMaxHealth();
        Player.Heal(Player.maxHealth);
    }
}
