/*
 * Drives a TimeScaleController inside a started game and checks Time.Scale after given stretches
 * of real time. The constructor enters a scene with the controller and runs one frame, and each
 * test then alternates requests with game.Run.
 */
namespace Game.Tests;

public sealed class TimeScaleTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start();
    readonly TimeScaleController time;

    public TimeScaleTests()
    {
        var scene = new Scene("Test");
        time = scene.Add(new("Time")).Add<TimeScaleController>();
        game.Scenes.Enter(scene);
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheLengthOfSlowMotionIsInRealSeconds()
    {
        time.AnimateHold(0.15f, 1.25f, 1.5f);
        game.Run(1.2f);
        // FixedDelta shrinks with the scale: 0.02 * 0.15 = 0.003. The hold of 1.25 s and the
        // return of 1.5 s end at 2.75 s, just before the second check at 2.8 s.
        Assert.Equal((0.15f, 0.003f), (Time.Scale, Time.FixedDelta));
        game.Run(1.6f);
        Assert.Equal((1f, 0.02f), (Time.Scale, Time.FixedDelta));
    }

    /// <summary>The death of a miniboss and the aiming of a dash both slow down time.</summary>
    [Fact]
    public void SlowMotionsThatOverlapDoNotEndEachOther()
    {
        time.AnimateHold(0.15f, 1.25f, 1.5f);
        time.Animate(0.4f, 0.5f);
        time.AnimateTo(0.2f, 0.5f);
        // While requests overlap the lowest scale wins, so 0.15 hides 0.2 until its own time is
        // over.
        game.Run(1);
        Assert.Equal(0.15f, Time.Scale, 3);
        game.Run(3);
        Assert.Equal(0.2f, Time.Scale, 3);
        time.AnimateTo(1, 0.5f);
        game.Run(0.6f);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void ASlowMotionContinuesAfterAPause()
    {
        time.AnimateHold(0.15f, 1, 1);
        game.Run(0.5f);
        time.SetPaused(true);
        game.Run(5);
        Assert.Equal(0, Time.Scale);
        time.SetPaused(false);
        // Only 0.9 s of the 1 s hold have passed here, because the five paused seconds don't
        // count.
        game.Run(0.4f);
        Assert.Equal(0.15f, Time.Scale);
        game.Run(1.2f);
        Assert.Equal(1, Time.Scale);
    }
}
