/*
 * Stages one small fight per world, so that the looks of the places can be compared side by side.
 * Fight takes an ordinary level state and swaps the builder of its game scene for one that adds a
 * StagedFight. That component makes itself the level's game mode and answers the level's questions
 * with the chosen world, stage and enemies. Once the level runs, Begin hides the interface and
 * moves the player to the chosen spot.
 */
namespace Screens;

/// <summary>Small pictures of a fight in every place. A player should be able to tell the places apart without their names.</summary>
sealed class PlacesSheet : Sheet
{
    static readonly Shape small = new("16:9", 640, 360);

    /// <summary>
    /// A stage id and the standing place belong together, because the coordinates are meant for
    /// that stage's layout. Changing one calls for checking the other.
    /// </summary>
    static readonly (int Stage, Vector3 Place) tramStop = (617, new(4.5f, 0, 12)), roundabout = (619, new(3.6f, 0, 16)),
        zip = (625, new(5, 0, 16.5f));

    public override Type Shows => typeof(PlaceLook);

    public override IReadOnlyList<State> States =>
    [
        Fight(WorldType.CITY, roundabout, EnemyType.Pistol, EnemyType.Shotgun, EnemyType.Bat),
        Fight(WorldType.OFFICE, tramStop, EnemyType.OfficeRifle, EnemyType.Knife, EnemyType.Sumo),
        Fight(WorldType.FOREST, zip, EnemyType.ForestHunter, EnemyType.Lumberjack, EnemyType.HelmetLMG),
        Fight(WorldType.TRAINSTATION, tramStop, EnemyType.DreadedPunk, EnemyType.Ninja, EnemyType.UziUser),
        Fight(WorldType.DIGSITE, zip, EnemyType.EgyptSMG, EnemyType.Scimitar, EnemyType.RPGEgypt),
        Fight(WorldType.LABORATORY, zip, EnemyType.ScientistGirl, EnemyType.MutantScientist, EnemyType.TwoHeadedSoldier),
        Fight(WorldType.CASINO, roundabout, EnemyType.LadySMG, EnemyType.CasinoShotgun, EnemyType.FancyJacket),
        Fight(WorldType.NEONCITY, tramStop, EnemyType.Ninja, EnemyType.FancyJacket, EnemyType.BatElectric),
        Fight(WorldType.ECOOFFICE, zip, EnemyType.OfficeRifle, EnemyType.Archer, EnemyType.Knife),
        Fight(WorldType.GUNRANGE, tramStop, EnemyType.PistolGunRange, EnemyType.UziUserGunRange, EnemyType.ShotgunnerGunRange),
        Fight(WorldType.ASIANFOREST, roundabout, EnemyType.Longbow, EnemyType.Katana, EnemyType.Sumo),
        Fight(WorldType.JUNGLE, zip, EnemyType.ForestHunter, EnemyType.Machette, EnemyType.Longbow),
        Fight(WorldType.PORT, roundabout, EnemyType.Shotgun, EnemyType.Bat, EnemyType.RocketLauncher),
        Fight(WorldType.FACTORY, zip, EnemyType.UziUser, EnemyType.BatElectric, EnemyType.HelmetLMG),
        Fight(WorldType.GYM, tramStop, EnemyType.FancyJacket, EnemyType.Boxer, EnemyType.Sumo),
        Fight(WorldType.AIRPORT, tramStop, EnemyType.LadySMG, EnemyType.EgyptSMG, EnemyType.ShieldBully),
    ];

    static State Fight(WorldType world, (int Stage, Vector3 Place) at, params EnemyType[] enemies)
    {
        // The delay of 3.5 seconds covers the 1.5 that Begin waits and leaves about two seconds of
        // fighting.
        var state = State.InLevel(world.ToString(), () => Begin(at.Place), after: 3.5f);
        // The scene table is copied before the entry is replaced, so the table of the state's
        // original program stays unchanged.
        var scenes = new Dictionary<string, Action<Scene>>(state.Program.Scenes)
        {
            [GameUtils.GameSceneName] = scene =>
            {
                // The normal scene is built first, because StagedFight reaches for the level
                // controller when it is created.
                GameScene.Build(scene);
                // Choose has to follow at once. Until then the component would answer with the
                // default world, stage 0 and no enemies.
                scene.Add(new SceneObject("Fight")).Add<StagedFight>().Choose(world, at.Stage, enemies);
            },
        };
        return state with { Program = state.Program with { Scenes = scenes }, Shapes = [small] };
    }

    static async void Begin(Vector3 place)
    {
        // The interface is made transparent and not removed, so code that refers to it keeps
        // working.
        SceneReferences.UIDirector!.Object.GetOrAdd<CanvasGroup>().Alpha = 0;
        await Wait.Seconds(1.5f);
        // The jump is not continuous, and targeting is switched on after it, so the player aims
        // from the new place.
        SceneReferences.Player!.Teleport(place, continuous: false);
        SceneReferences.Player.SetTargetingActive(true);
    }

    sealed class StagedFight : Component, IGameMode
    {
        WorldType world;
        int stage;
        EnemyType[] enemies = [];

        public void Choose(WorldType world, int stage, EnemyType[] enemies) => (this.world, this.stage, this.enemies) = (world, stage, enemies);

        /// <summary>
        /// Taking over the level's game mode is what makes the answers below count.
        /// </summary>
        protected override void Created() => SceneReferences.LevelController!.gameMode = this;

        public MinibossConfig? GetMinibossConfig() => null;
        public bool ShouldStageHaveMiniboss() => false;
        public WorldType GetWorldType() => world;
        public int GetNumStages() => 1;
        public float GetDensity(int stageIndex) => 3;
        public EnemyCount GetEnemyCount(int stageIndex) => new() { min = 7 };
        public int GetEnemyLevel(int stageIndex) => 1;
        /// <summary>
        /// The same id is returned for every index, which ties the fight to the layout that the
        /// player's place was chosen for.
        /// </summary>
        public int GenerateNewStageId(int stageIndex) => stage;
        /// <summary>
        /// A constant seed keeps the level's seeded choices the same from run to run.
        /// </summary>
        public uint GetSeed(int stageIndex) => 1;
        /// <summary>
        /// Other types are refused, so the fight is made up of the enemies listed for the world.
        /// </summary>
        public bool IsEnemyTypeAllowed(EnemyType type) => enemies.Contains(type);
        public float GetEliteChance(int stageIndex) => 0;
        public int GetEliteLevelAdd(int stageIndex) => 0;
        public string GetAnalyticsContext() => "";
    }
}
