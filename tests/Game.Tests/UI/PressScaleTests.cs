/*
 * Checks that a button shrinks to nine tenths while a pressed pointer is over it and grows back
 * when the pointer leaves or lets go. Scale changes take time, so 0.1 seconds run after each
 * posted pointer event before the scale is read.
 */
namespace Game.Tests;

public sealed class PressScaleTests : IDisposable
{
    readonly InterfaceGame game = new();
    readonly Button button;

    public PressScaleTests()
    {
        button = game.Root.Get<Rect>()!.Button("ok");
        button.Object.Wake();
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    float Scale => button.Object.LocalScale.X;

    [Fact]
    public void AButtonIsSmallerWhileThePointerPressesIt()
    {
        game.Press(button);
        game.Run(0.1f);
        Assert.Equal(0.9f, Scale, 0.001f);

        // The pointer is still down here; leaving the button is enough to restore its size, and
        // coming back shrinks it again.
        game.Post(PointerPhase.Move, new(10, 10));
        game.Run(0.1f);
        Assert.Equal(1, Scale, 0.001f);
        game.Post(PointerPhase.Move, button.Rect.ToScreen());
        game.Run(0.1f);
        Assert.Equal(0.9f, Scale, 0.001f);

        game.Post(PointerPhase.Up, new(10, 10));
        game.Run(0.1f);
        Assert.Equal(1, Scale, 0.001f);
    }

    [Fact]
    public void AButtonThatCannotBeUsedKeepsItsSize()
    {
        button.Interactable = false;
        game.Press(button);
        game.Run(0.1f);
        Assert.Equal(1, Scale);
    }
}
