/*
 * Sets up the player's agent, runs its work for each frame and carries its state from stage to
 * stage. Created builds the model and subscribes to the level, equipment and attack module;
 * Started then restores the saved data and takes a weapon. Frame calls the targeting, attack and
 * weapon steps of this class in a fixed order. Health, shield and ultimate charge are saved when a
 * stage or level is completed, and a restart of the level deletes them.
 */
namespace Game;

/// <summary>The player's agent in a fight. The agent can't shoot while moving.</summary>
public sealed partial class Player : Actor
{
    /// <summary>
    /// Data is stored under this key and ClearData deletes by it, so both must use the same one.
    /// </summary>
    const string DATA_KEY = "PLAYER_DATA";

    // The slow motion when the agent dies. Times are in real seconds.
    const float DeathTimeScale = 0.15f;
    const float DeathHold = 1.25f;
    const float DeathReturn = 1.5f;

    const float HitShake = 0.15f;
    const float GadgetReach = 9, GadgetStun = 2;
    const float RingSize = 0.85f, IndicatorDistance = 2;

    /// <summary>The parent of the agent's model. It turns to where the agent aims or walks.</summary>
    public SceneObject visual = null!;

    public MovementController movementController = null!;
    public RangeVisual? attackRangeVisual;

    public SceneObject? moveIndicator;

    /// <summary>The effects that appear when the agent takes another weapon: one for each rarity, the lowest first.</summary>
    public List<Template> weaponSwitchEffects = [];

    public Template? fallFX;

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed = 720;

    /// <summary>The joystick's push as a direction on the ground: X is the world's X, and Y is the world's Z.</summary>
    public Vector2 input;

    /// <summary>Whether the player pushes the joystick.</summary>
    public bool inputActive;

    /// <summary>True while the game, not the player, moves the agent into a stage.</summary>
    public bool forcedMovement;

    /// <summary>
    /// Healing that is on its way. IsAcceptingHealthPickups adds it to the health, so at 70 of 100
    /// with 30 incoming the agent takes no more pickups.
    /// </summary>
    public float incomingHealing;

    public Data data = new();
    public IUltimate? ultimate;

    /// <summary>
    /// Set at the start of Created. CalculateMaxHealth and CalculateDamage use it without a null
    /// check, so they can't run earlier.
    /// </summary>
    Agent agent = null!;

    /// <summary>What the agent keeps from stage to stage.</summary>
    [StoredAs(DATA_KEY, IsDeleted = true)]
    public sealed class Data
    {
        /// <summary>The saved health, as a share of the agent's full health. 0 means that no health is saved yet.</summary>
        public float healthPercentage;

        public float ultimateCharge;
        public float shield;
    }

    public event Action<WeaponInfo>? OnWeaponSelected;
    public event Action? OnLoadoutChanged;

    /// <summary>
    /// Looks on the object of the collider's body if there is one, so that a collider on a child
    /// object also leads to the agent.
    /// </summary>
    public static Player? Of(Collider collider) => (collider.Body?.Object ?? collider.Object).Get<Player>();

    public Agent GetActiveAgent() => agent;

    public override Team GetTeam() => Team.Player;

    public override float GetNormalizedSpeed() => movementController.GetUnitSpeedWithBoost();

    public override bool IsGrounded() => movementController.IsGrounded();

    public override Vector3 GetVelocity() => movementController.GetVelocity();

    public override Vector3 GetForwardDir() => visual.Forward;

    public override float CalculateMaxHealth() => agent.GetHealth();

    /// <summary>
    /// Forced movement counts too, so the agent doesn't shoot while the game walks it into a stage.
    /// </summary>
    public bool IsTryingToMove() => inputActive || forcedMovement;

    public override void Teleport(Vector3 position, bool continuous)
    {
        movementController.TeleportTo(position);
        base.Teleport(position, continuous);
    }

    // ---- The scene begins

    protected override void Created()
    {
        var equipment = ItemController.Instance!.equipment;
        agent = equipment.GetActiveAgent()!;
        // Old children go at once, so that the skin built next is the only model under visual.
        visual.DestroyChildrenImmediate();
        agent.InstantiateSkinVisual(visual, EquipForFight);
        base.Created();
        CreateUltimate();
        ShowGear(equipment);

        if (SceneReferences.LevelController is { } level)
        {
            level.OnLevelCompleted += LevelController_OnLevelCompleted;
            level.OnStageCompleted += LevelController_OnStageCompleted;
            level.OnFinishAllowed += OnStageFinishAllowed;
        }
        if (SceneReferences.GameController is { } run) run.OnLevelRestarted += GameController_OnLevelRestarted;
        equipment.OnEquipmentChanged += Equipment_OnEquipmentChanged;
        equipment.OnAutoEquippedWeapon += Equipment_OnAutoEquippedWeapon;
        attackModule!.OnStartReloading += AttackModule_OnStartReloading;
        attackModule.OnFire += AttackModule_OnFire;
        // Comes after the subscriptions, so that an event raised during the setup reaches the
        // handlers.
        attackModule.Setup(this);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        // The equipment outlives the agent.
        if (ItemController.Instance is not { equipment: var equipment }) return;
        equipment.OnEquipmentChanged -= Equipment_OnEquipmentChanged;
        equipment.OnAutoEquippedWeapon -= Equipment_OnAutoEquippedWeapon;
    }

    /// <summary>The agent's model and its drones.</summary>
    public List<SceneObject> GetModels() => [visual, .. Scenes.Active.FindAll<PlayerDrone>().Select(static drone => drone.Object)];

    static void EquipForFight(SceneObject figure)
    {
        figure.Get<AnimationEffect>()!.stepSound = Sounds.Find("AgentStep");
        figure.Mark(EffectKind.AgentRing, RingSize, SignalColors.Agency).Object.Add<UnderTheBody>();
        FigureFall.Add(figure.Get<Figure>()!, Layers.Ragdoll);
        figure.Add<Ragdoll>();
        figure.Add<SoftTurn>();
    }

    public override void InitImprovements()
    {
        improvements.CalculatePlayer();
        // Taken before maxHealth changes, so that the share of health stays the same: 50 of 100
        // becomes 75 of 150. With no full health yet the share is 1, which means full.
        var healthShare = maxHealth > 0 ? health / maxHealth : 1;
        maxHealth = CalculateMaxHealth();
        health = healthShare * maxHealth;
        RaiseHealthChanged();
    }

    protected override void Started()
    {
        // Full health is the starting point, and LoadData replaces it only if a health was saved.
        ResetHealth();
        OnHit += Player_OnHit;
        OnDied += Player_OnDied;
        LoadData();
        // Needs the weapon list that LoadData has just filled.
        FindAndSelectExistingWeapon();
        SetupWeaponInitialStates();
        movementController.MaxStableMoveSpeed = BattleRules.Current.moveSpeed;
    }

    void CreateUltimate()
    {
        // The agent needs an ultimate in its data, and either the improvements or the battle rules
        // must allow it.
        if (agent.GetData()?.ultimate is not { } name || !improvements.IsUltimateAvailable() && !BattleRules.Current.forceHaveUltimate) return;
        ultimate = ContentLibrary.Game.Template(name).Create(Object).Get<IUltimate>();
    }

    public void ProcGadgetAbility(AgentData agentData)
    {
        // The visible effect is optional; the stun below happens with or without it.
        if (agentData.abilityObject is { } name) ObjectPool.Show(ContentLibrary.Game.Template(name), Object.Position);
        foreach (var enemy in GameUtils.GetActorsInSphere(Object.Position, GadgetReach, static actor => actor is Enemy))
            enemy.mods.Add(ModificationType.STUNNED, 1, GadgetStun, this);
    }

    void ShowGear(Equipment equipment)
    {
        foreach (var gear in equipment.GetEquippedGear())
        {
            if (gear.GetGearData() is not { instantiateVisual: true } data) continue;
            if (data.inGameTemplate is { } name)
            {
                var flying = ContentLibrary.Game.Template(name).Build();
                // The look is attached and the position set before Wake, so that the gear is
                // complete when it starts to run.
                GameModels.Build(data.look).Parent = flying;
                flying.Position = Object.Position;
                flying.Wake();
            }
            else if (WornGear.IsSeen(data, agent)) WornGear.Put(data, visual.GetInChildren<Figure>()!);
        }
    }

    // ---- Each frame

    protected override void Frame()
    {
        base.Frame();
        // Runs before the check below, so that the indicator also shrinks to nothing when the
        // agent is dead.
        UpdateMoveIndicator();
        if (!alive || SceneReferences.LevelController is { stageLoaded: false }) return;
        UpdateMoveSpeed();
        // The order matters: a weapon that has become ready is taken first, so that the target is
        // judged by its range and the attack uses it in the same frame.
        TakeWeaponThatIsReady();
        UpdateTarget();
        UpdateAttack();
        UpdateFacing();
        disabledWeapons.RemoveAll(static slot => slot.endTime <= Time.Now);
    }

    /// <summary>
    /// Worked out from the base speed each frame, so that modifiers take effect and wear off
    /// without adding up.
    /// </summary>
    void UpdateMoveSpeed() =>
        movementController.MaxStableMoveSpeed = improvements.ModifyMoveSpeed(mods.GetMoveSpeedFactor() * BattleRules.Current.moveSpeed);

    void UpdateMoveIndicator()
    {
        if (moveIndicator == null) return;
        // A push of 0.1 or less hides the indicator and 0.3 or more shows it in full size; 0.2
        // gives half size.
        moveIndicator.LocalScale = new(alive && inputActive ? input.Length().RemapClamped(0.1f, 0.3f, 0, 1) : 0);
        if (inputActive) moveIndicator.Position = Object.Position + input.ToXZ() * IndicatorDistance;
    }

    // ---- What the agent keeps from stage to stage

    public static void ClearData() => GameStorage.DeleteKey(DATA_KEY);

    void LoadData()
    {
        data = GameStorage.LoadOrNew<Data>();
        // Uses the present maxHealth, so a saved share of 0.5 gives 75 if the full health is now
        // 150.
        if (data.healthPercentage > 0) health = maxHealth * data.healthPercentage;
        if (data.shield > 0) shield = data.shield;
        LoadWeapons();
        ultimate?.SetCharge(data.ultimateCharge);
        RaiseHealthChanged();
    }

    void SaveData()
    {
        data.healthPercentage = health / maxHealth;
        data.shield = shield;
        // Without an ultimate, the charge loaded earlier is saved again unchanged.
        if (ultimate != null) data.ultimateCharge = ultimate.GetCharge();
        GameStorage.Save(data);
    }

    // ---- Stages and levels

    public override void PrepareForStage()
    {
        base.PrepareForStage();
        SetupWeaponInitialStates();
        TakeReplacedWeapon();
        // Targeting stays off until UpdateTarget sees the player's input or an enemy that targets
        // the player.
        SetTargetingActive(false);
    }

    public override void ApplyLevelStartShield()
    {
        // The shield is given in the first stage or when there is no level. In later stages
        // LoadData brings back the shield that was left.
        if (SceneReferences.LevelController is not { data.stageIndex: > 0 }) base.ApplyLevelStartShield();
    }

    void LevelController_OnStageCompleted() => SaveData();

    void LevelController_OnLevelCompleted()
    {
        SetupWeaponInitialStates();
        // Comes before SaveData, so that the saved share is 1 and the agent starts with full
        // health after the next load.
        ResetHealth();
        SaveData();
    }

    /// <summary>
    /// Deletes only the stored copy; the data object in memory stays as it is.
    /// </summary>
    void GameController_OnLevelRestarted() => ClearData();

    void OnStageFinishAllowed() => attackRangeVisual?.Hide(withAnimation: true);
}
