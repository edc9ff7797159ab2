/*
 * Gives interface tests a running game, boxes to place on its canvas and a mouse to operate. Input
 * goes through Post, which also runs a frame, so its effect is there when the call returns.
 */
namespace Engine.Tests;

/// <summary>A game with an empty canvas of 1827 x 2436 units, and methods that move and press the mouse.</summary>
sealed class InterfaceGame : IDisposable
{
    readonly GameProcess game = new();

    public InterfaceGame()
    {
        game.Scenes.Enter(new("Test"));
        Root = Scenes.Active.Add(Canvas.Build("Canvas")).Wake();
    }

    public SceneObject Root { get; }

    public Rect Box(float x, float y, float width, float height, SceneObject? on = null)
    {
        var rect = Rect(on);
        rect.Size = new(width, height);
        rect.AnchoredPosition = new(x, y);
        // Only boxes placed directly on the canvas are anchored at (0, 0); a box on another object
        // keeps the anchor it was created with.
        if (on == null) rect.Anchor(0, 0);
        rect.Object.Add<Image>();
        return rect;
    }

    public Rect Rect(SceneObject? on = null) => SceneObject.New("Box", on ?? Root).Add<Rect>();

    public void Frame(int times = 1)
    {
        for (; times > 0; times--) game.Frame();
    }

    public void Run(float seconds) => game.Run(seconds);

    public void Press(float x, float y) => Post(PointerPhase.Down, x, y);

    public void Move(float x, float y) => Post(PointerPhase.Move, x, y);

    public void Release(float x, float y) => Post(PointerPhase.Up, x, y);

    /// <summary>
    /// Press and release take a frame each, so a tap lasts two frames.
    /// </summary>
    public void Tap(float x, float y)
    {
        Press(x, y);
        Release(x, y);
    }

    public void Post(PointerPhase phase, float x, float y, Vector2 wheel = default)
    {
        Input.Post(new PointerEvent(phase, PointerEvent.Mouse, new(x, y), wheel));
        Frame();
    }

    public void Dispose() => game.Dispose();
}
