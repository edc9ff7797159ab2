namespace Game.Tests;

/// <summary>A scene with a <see cref="UIDirector"/>, and methods that press keys and move the pointer like a player.</summary>
sealed class InterfaceGame : IDisposable
{
    readonly GameProcess game = new();

    public InterfaceGame(Action<TestDirector>? fill = null)
    {
        var scene = new Scene("Test");
        var canvas = Canvas.Build("Canvas");
        Director = canvas.Add<TestDirector>();
        fill?.Invoke(Director);
        scene.Add(canvas);
        game.Scenes.Enter(scene);
        game.Frame();
    }

    public TestDirector Director { get; }

    public SceneObject Root => Director.Object;

    public ProcessLog Log => game.Log;

    public void Frame(float seconds = GameProcess.UsualFrame) => game.Frame(seconds);

    public void Run(float seconds) => game.Run(seconds);

    public void Press(Component target) => Post(PointerPhase.Down, target.Rect.ToScreen());

    public void Press(params ReadOnlySpan<Key> keys) => game.Press(keys);

    public void Tap(Component target) => game.Tap(target);

    public void Post(PointerPhase phase, Vector2 at) => game.Point(phase, at);

    public void PressBackKey()
    {
        Press(Key.Escape);
        // Another press just after this one would count as a bouncing key.
        Run(0.1f);
    }

    public void Dispose() => game.Dispose();
}

sealed class TestDirector : UIDirector;
