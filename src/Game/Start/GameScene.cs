namespace Game;

/// <summary>The scene of every fight.</summary>
public static class GameScene
{
    /// <summary>Continues the last run if possible. Otherwise a new story level begins.</summary>
    public static void Play()
    {
        if (GameController.GetData() is not { inProgress: true, playerWasAlive: true }) NewGamePreparation.PrepareNewGame(PlayType.STORY);
        SceneLoader.LoadGameScene();
    }

    /// <param name="level">the level's number in the campaign, from 1</param>
    public static void Play(int level)
    {
        TutorialFlow.ForceMainComplete();
        if (WorldController.GetCurrentGlobalLevelIndex() != level)
        {
            WorldController.SelectLevel(level);
            GameController.GetData().inProgress = false;
        }
        Play();
    }

    /// <summary>Plays one stage over and over.</summary>
    public static void PlayStage(int stage)
    {
        var index = StageLibrary.Ids.ToList().IndexOf(stage);
        if (index < 0) throw new ArgumentException($"There is no stage {stage}.");
        GameStorage.Save(new DebugUI.Data { useMainListIndex = true, mainListIndex = index });
        var levels = WorldController.GetConfig().worlds.SelectMany(world => world.areas).SelectMany(area => area.levels).ToList();
        Play(Math.Max(1, 1 + levels.FindIndex(level => level.stages?.Contains(stage) ?? false)));
    }

    /// <summary>Adds the objects with which the scene starts. Each is added before the objects that need it.</summary>
    public static void Build(Scene scene)
    {
        Add<Runner>(scene);
        Add<Database>(scene);
        Add<ItemsOfScene>(scene);
        DebugPanel.AddTo<DebugUI>(scene).Add<StageLines>();
        var sound = Add<Audio>(scene);
        sound.damageControlledMuffle = true;
        Add<Effects>(scene);
        Add<TimeScaleController>(scene);
        Add<LevelController>(scene);
        scene.Add(ContentLibrary.Game.Template(nameof(Player)).Build());
        Add<VisualController>(scene);
        Add<SeeThrough>(scene);
        scene.Add(StageJourney.Build());
        var run = Add<GameController>(scene);
        run.Object.Add<WorldController>();
        run.Object.Add<EpisodeController>();
        run.Object.Add<OperationController>();
        run.Object.Add<RaidController>();
        run.Object.Add<ExpeditionController>();
        Add<ChestController>(scene);
        Add<AccountOfScene>(scene);
        Add<PassOfScene>(scene);
        Add<DropController>(scene);
        var eye = BattleCamera.Build();
        // The player's music volume applies only to audio sources on the camera, so the music plays from there.
        sound.sourceIdle = eye.GetInChildren<Camera>()!.Object.Add<AudioSource>();
        scene.Add(eye);
        scene.Add(FloatingTexts.BuildCanvas());
        Add<BulletHoleBuffer>(scene);
        Add<InputController>(scene);
        scene.Add(BattleControls.BuildCanvas());
        UIDirector.Build<UIDirectorGame>(scene, SceneKind.Game);
    }

    static T Add<T>(Scene scene) where T : Component, new() => scene.Add(new SceneObject(typeof(T).Name)).Add<T>();
}
