/*
 * Checks how an InterfaceAnimator changes, skips, pauses and restarts its states. Idle moves the
 * card for ever, while Open scales it and writes to calls, which shows how far it has come.
 */
namespace Engine.Tests;

public sealed class InterfaceAnimatorTests : IDisposable
{
    readonly GameProcess game = new();
    readonly List<string> calls = [];
    readonly SceneObject card;
    readonly InterfaceAnimator animator;

    public InterfaceAnimatorTests()
    {
        game.Scenes.Enter(new("Test"));
        card = SceneObject.New("Card");
        animator = card.Add<InterfaceAnimator>()
            .State("Idle", () => Tween.Sequence(card).Append(card.MoveTo(Vector3.UnitY, 1)).Append(card.MoveTo(default, 1)).Repeat())
            .State("Open", () => Tween.Sequence(card).Append(card.ScaleTo(3, 1).With(Ease.Linear)).Call(() => calls.Add("open")).Wait(1)
                .Call(() => calls.Add("done")));
        card.Active = false;
        // Played while the card is off, this has no lasting effect: switching the card on begins
        // with Idle.
        animator.Play("Open");
        card.Active = true;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewStateStopsTheOldState()
    {
        game.Run(0.5f);
        Assert.Equal("Idle", animator.StateName);
        animator.Play("Open");
        var height = card.LocalPosition.Y;
        game.Run(0.5f);
        // Halfway through the linear second from 1 to 3 the scale is 2. The height stays put
        // because Idle no longer runs.
        Assert.Equal((height, 2f), (card.LocalPosition.Y, MathF.Round(card.LocalScale.X, 1)));
        animator.Speed = 0;
        game.Run(1);
        Assert.Empty(calls);
        animator.Speed = 2;
        game.Run(2);
        Assert.Equal(["open", "done"], calls);
    }

    [Fact]
    public void AnAnimationCanSkipItsStartAndBePaused()
    {
        animator.Play("Open", 0.6f);
        // Open lasts 2 s, so 0.6 starts it at 1.2 s: the scaling is over and the call for "open"
        // is skipped, not made late.
        Assert.Equal(3, card.LocalScale.X);
        animator.IsEnabled = false;
        game.Run(2);
        Assert.Empty(calls);
        animator.IsEnabled = true;
        game.Run(1);
        Assert.Equal(["done"], calls);

        animator.Play("Open");
        card.Active = false;
        card.Active = true;
        game.Run(3);
        // Switching off drops Open for good, so calls still holds only the "done" from before.
        Assert.Equal(("Idle", 1), (animator.StateName, calls.Count));
    }
}
