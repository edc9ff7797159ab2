namespace Game.Tests;

static class PlayerActions
{
    /// <summary>Starts the level that <see cref="NewGamePreparation"/> has prepared, or continues an interrupted one.</summary>
    public static void EnterLevel(this GameProcess game, bool isTutorial = false)
    {
        if (!isTutorial) TutorialFlow.ForceMainComplete();
        // The story's first level gets few enemies, so that they don't disturb the test.
        var first = WorldController.GetConfig().worlds[0].areas[0].levels[0];
        (first.stages, first.enemyLevel) = ([1002, 1003, 617], [1]);
        first.enemyCounts = [new() { min = 1 }, new() { min = 2 }, new() { min = 3 }];
        Scenes.Load(GameUtils.GameSceneName);
        // The scene changes in the next frame.
        game.Frame();
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.GameSceneName) && SceneReferences.LevelController!.stageLoaded));
    }

    public static void EnterMenu(this GameProcess game)
    {
        Scenes.Load(GameUtils.MenuSceneName);
        game.Frame();
        Assert.True(game.Until(() => SceneReferences.UIDirector?.VisibleScreens.Any(screen => screen is UIPanel) == true));
    }

    /// <summary>
    /// Sets the clocks of the computer and the server forward, or back if the number is below 0. No frames run for the skipped time.
    /// </summary>
    public static void PassTime(this GameProcess game, int seconds)
    {
        Clock.Set(Clock.UtcNow.AddSeconds(seconds));
        Marrowind.TimeServer = new LocalTimeServer();
        Assert.True(game.Until(static () => Marrowind.GetServerTime() > 0));
        ServerClock.Sync();
    }

    public static void Press(this GameProcess game, params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            Input.Post(new KeyEvent(key, IsDown: true));
            game.Frame();
            Input.Post(new KeyEvent(key, IsDown: false));
            game.Frame();
        }
    }

    /// <summary>Presses an arrow key, looks where the frame is, and presses Enter, as a player without a mouse does at a price.</summary>
    public static void PayWithKeys(this GameProcess game)
    {
        game.Press(Key.Up);
        game.Run(DoublePress.Seconds);
        game.Press(Key.Enter);
    }

    public static void Point(this GameProcess game, PointerPhase phase, Vector2 at)
    {
        Input.Post(new PointerEvent(phase, PointerEvent.Mouse, at));
        game.Frame();
    }

    public static void Tap(this GameProcess game, Component target)
    {
        game.Point(PointerPhase.Down, MiddleOf(target));
        game.Point(PointerPhase.Up, MiddleOf(target));
    }

    /// <summary>Clicks twice at the same place, whatever the first click brings there, and waits until the next click is a new one.</summary>
    public static void DoubleClick(this GameProcess game, Component target)
    {
        var place = MiddleOf(target);
        foreach (var pause in (float[])[0.12f, 0.5f])
        {
            game.Point(PointerPhase.Down, place);
            game.Point(PointerPhase.Up, place);
            game.Run(pause);
        }
    }

    public static Vector2 MiddleOf(Component target) => target.Rect.ToScreen((target.Rect.Min + target.Rect.Max) / 2);
}
