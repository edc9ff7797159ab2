namespace Game;

/// <summary>The scene in which levels are played.</summary>
public static class GameScene
{
    /// <summary>What asks for others stands below them: the start object first, then who holds records, then the level.</summary>
    public static void Build(Scene scene)
    {
        Add<Runner>(scene);
        Add<Database>(scene);
        Add<ItemController>(scene);
        Add<DebugUI>(scene);
        Add<Audio>(scene);
        Add<Effects>(scene);
        Add<TimeScaleController>(scene);
        Add<Player>(scene);
        Add<LevelController>(scene);
        var run = Add<GameController>(scene);
        run.Object.Add<WorldController>();
    }

    static T Add<T>(Scene scene) where T : Component, new() => scene.Add(new SceneObject(typeof(T).Name)).Add<T>();
}
