/*
 * Checks that posted events wait for the next frame, and how held keys and pointers differ from
 * the events of a single frame. Input is reached through its type, and each test runs it with a
 * game of its own.
 */
namespace Engine.Tests;

public sealed class InputTests : IDisposable
{
    readonly GameProcess game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void PostedInputTakesEffectInTheNextFrame()
    {
        Input.Post(new PointerEvent(PointerPhase.Down, 1, new(10, 20)));
        Input.Post(new PointerEvent(PointerPhase.Move, 1, new(30, 20)));
        Input.Post(new KeyEvent(Key.W, IsDown: true));
        Assert.Empty(Input.Held);
        game.Frame();
        // Both events fall into one frame, so the pointer is already at its new place but still
        // knows where it went down.
        Assert.Equal(new HeldPointer(1, new(30, 20), new(10, 20)), Assert.Single(Input.Held));
        Assert.True(Input.IsDown(Key.W) && Input.WentDown(Key.W));
        game.Frame();
        // The key is still held, but its going down belonged to the frame before.
        Assert.True(Input.IsDown(Key.W) && !Input.WentDown(Key.W));
        Assert.Empty(Input.Pointers);
    }

    [Fact]
    public void WithoutMultitouchOnlyTheFirstFingerCounts()
    {
        Input.IsMultitouch = false;
        foreach (var finger in new[] { 1, 2 }) Input.Post(new PointerEvent(PointerPhase.Down, finger, new(10, 20)));
        game.Frame();
        Assert.Equal(1, Assert.Single(Input.Held).Pointer);
        Assert.Single(Input.Pointers);
    }

    [Fact]
    public void LeavingTheWindowReleasesAllKeysAndPointers()
    {
        Input.Post(new PointerEvent(PointerPhase.Down, PointerEvent.Mouse, new(10, 20)));
        Input.Post(new KeyEvent(Key.Space, IsDown: true));
        game.Frame();
        Input.ReleaseAll();
        game.Frame();
        Assert.Empty(Input.Held);
        Assert.False(Input.IsDown(Key.Space));
        // The pointer ends with Cancel and not Up, so that leaving the window can be told from a
        // real release.
        Assert.Equal(PointerPhase.Cancel, Assert.Single(Input.Pointers).Phase);
    }
}
