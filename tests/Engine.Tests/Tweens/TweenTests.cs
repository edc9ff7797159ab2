/*
 * Tests single tweens, delayed calls and the clocks they follow. A test starts tweens on box, or
 * without an owner, moves time on with Run or Frame and compares values and the order of the notes
 * in calls. Lamp, a small component with one tweened property, serves as an owner other than the
 * box itself. The constructor gives each test its own game and scene, and Dispose ends the game.
 */
namespace Engine.Tests;

public sealed class TweenTests : IDisposable
{
    readonly GameProcess game = new(new() { Seed = 1 });
    readonly List<string> calls = [];
    readonly SceneObject box;

    public TweenTests()
    {
        game.Scenes.Enter(new("Test"));
        box = SceneObject.New("box");
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void ATweenReadsItsStartValueAfterItsDelay()
    {
        box.MoveLocalTo(new(10, 5, 0), seconds: 1).After(0.5f).With(Ease.Linear).AtStart(Note("starts")).Then(Note("ends"));
        game.Run(0.4f);
        // Moved during the delay, the box starts from x = 2, so at 1.0 second, half of the way
        // from 2 to 10, it stands at 6.
        box.LocalPosition = new(2, 5, 0);
        Assert.Empty(calls);
        game.Run(0.6f);
        Assert.Equal(new(6, 5, 0), box.LocalPosition, Near);
        Assert.Equal(["starts"], calls);
        game.Run(0.5f);
        Assert.Equal(new Vector3(10, 5, 0), box.LocalPosition);
        Assert.Equal(["starts", "ends"], calls);
    }

    [Fact]
    public void IfTwoTweensChangeTheSameValueTheNewerOneWins()
    {
        box.ScaleTo(1.35f, seconds: 0.5f);
        box.ScaleTo(0, seconds: 0.5f);
        game.Run(0.5f);
        Assert.Equal(Vector3.Zero, box.LocalScale);
    }

    [Fact]
    public void RelativeMovesAddUpAndATurnMayExceed180Degrees()
    {
        box.MoveLocalBy(new(4, 0, 0), seconds: 1);
        box.MoveLocalBy(new(0, 3, 0), seconds: 0.5f);
        // Going out and back adds nothing in the end, so the sum stays 4 in x and 3 in y.
        box.MoveLocalBy(new(1, 0, 0), seconds: 0.5f).BackAndForth(2);
        box.TurnBy(new(0, 270, 0), seconds: 1).With(Ease.Linear);
        game.Run(2 / 3f);
        Assert.Equal(180, box.LocalEulerAngles.Y, 0.1f);
        game.Run(1 / 3f);
        Assert.Equal(new(4, 3, 0), box.LocalPosition, Near);
        Assert.Equal(270, box.LocalEulerAngles.Y, 0.1f);
        box.TurnLocalTo(new(0, 10, 0), seconds: 1).With(Ease.Linear);
        game.Run(0.5f);
        Assert.Equal(320, box.LocalEulerAngles.Y, 0.1f);       // halfway from 270 through 360 to 10
    }

    [Fact]
    public void ShakesAndPunchesEndAtTheirStartValue()
    {
        box.ShakePlace(new(1, 1, 0), seconds: 0.5f, swingsPerSecond: 20);
        box.PunchScale(new(0.2f), seconds: 0.2f);
        var farthest = 0f;
        var largest = 0f;
        // The condition is run again and again as a probe; by returning false it keeps the game
        // going for the whole 0.5 seconds.
        game.Until(() =>
        {
            farthest = Math.Max(farthest, box.LocalPosition.Length());
            largest = Math.Max(largest, box.LocalScale.X);
            Assert.Equal(0, box.LocalPosition.Z);
            return false;
        }, within: 0.5f);
        Assert.InRange(farthest, 0.3f, 1.5f);
        Assert.Equal(1.2f, largest, 0.01f);
        Assert.Equal(Vector3.Zero, box.LocalPosition, Near);
        Assert.Equal(Vector3.One, box.LocalScale, Near);
    }

    [Fact]
    public void JumpsAndCurvesReachTheirPoints()
    {
        box.JumpTo(new(4, 1, 0), height: 5, seconds: 1).With(Ease.Linear);
        game.Run(0.5f);
        // Half way along the straight line is (2, 0.5), and the full height of 5 is added there.
        Assert.Equal(new(2, 5.5f, 0), box.Position, Near);
        game.Run(0.5f);
        Assert.Equal(new Vector3(4, 1, 0), box.Position);

        box.Position = default;
        box.MoveAlong([new(1, 1, 0), new(2, 0, 0)], seconds: 1).With(Ease.Linear);
        game.Run(0.5f);
        Assert.Equal(new(1, 1, 0), box.Position, Near);
        game.Run(0.5f);
        Assert.Equal(new(2, 0, 0), box.Position, Near);
    }

    [Fact]
    public void KillStopsOnlyTheTweensOfTheGivenOwners()
    {
        var light = box.Add<Lamp>();
        light.FadeTo(0, seconds: 1).With(Ease.Linear).Then(Note("dark"));
        box.ScaleTo(3, seconds: 1).With(Ease.Linear).Then(Note("large")).Finally(Note("over"));
        Tween.Delay(box, 0.7f, Note("called"));
        Tween.Sequence(box).Append(Tween.Value(null, 0f, 1, 1, _ => { }).Finally(Note("part over"))).Then(Note("sequence"));
        game.Run(0.5f);
        // The lamp sits on box but owns its own tween, so killing by box leaves it running. Null
        // and an empty list among the owners are passed over.
        Tween.Kill([box, null, .. new List<SceneObject>()]);
        game.Run(1);
        Assert.Equal(new(2), box.LocalScale, Near);
        Assert.Equal(0, light.Brightness);
        // A kill skips Then but still runs Finally, also for a part inside a killed sequence.
        Assert.Equal(["over", "part over", "dark"], calls);
    }

    [Fact]
    public void ATweenCanBeCompletedAndRestarted()
    {
        box.ScaleTo(2, seconds: 1).After(1).Then(Note("ends"));
        // Completing skips the rest of the delay as well as the duration and still makes the Then
        // call.
        Tween.Complete(box);
        Assert.Equal(new Vector3(2), box.LocalScale);

        var flash = box.ScaleTo(4, seconds: 0.1f).KeepAlive().Then(Note("flashed"));
        game.Run(0.5f);
        Assert.True(flash is { IsPlaying: false, IsAlive: true });
        // Restart puts the scale back to the start value 2 at once, before the new delay is over.
        flash.After(0.2f).Restart();
        Assert.Equal(new Vector3(2), box.LocalScale);
        Assert.True(flash.IsPlaying);
        game.Run(0.5f);
        Assert.Equal(new Vector3(4), box.LocalScale);
        Assert.Equal(["ends", "flashed", "flashed"], calls);
        Tween.Kill(new List<SceneObject> { box });
        Assert.False(flash.IsAlive);
        var another = box.ScaleTo(9, seconds: 1);       // the ended flash must not change this tween
        game.Frame();
        flash.Complete();
        flash.With(Ease.Linear).Kill();
        Assert.True(another.IsPlaying);
    }

    [Fact]
    public void DelayedCallsComeInOrderAndNeverImmediately()
    {
        Tween.Delay(null, 0.2f, Note("c"));
        Tween.Delay(null, 0.1f, Note("a"));
        Tween.Delay(null, 0.1f, Note("b"));
        // The outer call runs in the first frame and starts the inner one, which has to wait for
        // the second.
        Tween.Delay(null, 0, () => Tween.Delay(null, 0, Note("0")));
        Tween.Delay(null, 0.3f, Note("real")).RealTime();
        Tween.Delay(null, 0.3f, Note("play")).PlayTime();
        Assert.Empty(calls);
        game.Frame();
        Assert.Empty(calls);
        game.Frame();
        Assert.Equal(["0"], calls);
        Time.Scale = 0;
        game.Run(1);
        Assert.Equal(["0", "real"], calls);
        Time.Scale = 0.5f;
        game.Run(0.4f);
        // Play time stands still at scale 0 but is not slowed at 0.5, or its 0.3 seconds would not
        // fit into this 0.4; c needs 0.2 seconds of slowed time and comes last.
        Assert.Equal(["0", "real", "a", "b", "play", "c"], calls);
    }

    [Fact]
    public void SwitchingOffAComponentEndsItsDelayedCalls()
    {
        var lamp = box.Add<Lamp>();
        lamp.After(0.1f, Note("lives"));
        game.Run(0.1f);
        lamp.After(0.1f, Note("old life"));
        Scene.After(0.1f, Note("scene"));
        // Switching off drops the lamp's pending call for good, and switching on does not bring it
        // back; the call of the scene goes on.
        box.Active = false;
        box.Active = true;
        lamp.AfterReal(0.2f, Note("new life"));
        game.Run(0.2f);
        Assert.Equal(["lives", "scene", "new life"], calls);
        lamp.After(0.1f, Note("destroyed"));
        Scene.After(0.1f, Note("unloaded"));
        box.ScaleTo(2, seconds: 0.1f).Then(Note("grown")).Finally(Note("over"));
        game.Scenes.Enter(new("Next"));
        game.Run(0.2f);
        // Leaving the scene ends its tweens silently, so even Finally is not called.
        Assert.Equal(3, calls.Count);
    }

    [Fact]
    public void AnExceptionIsLoggedAndTheOtherCallsContinue()
    {
        Tween.Sequence(box).Call(() => throw new InvalidOperationException("lost")).Call(Note("next"));
        Tween.Value(box, 0f, 1, 1, _ => throw new InvalidOperationException("broken")).Finally(Note("over"));
        Tween.Delay(box, 0, Note("last"));
        game.Run(0.1f);
        // A throwing call does not stop its sequence, while a throwing setter ends its tween,
        // which still runs Finally.
        Assert.Equal(["next", "over", "last"], calls);
        Assert.Equal(["lost", "broken"], game.Log.Entries.Select(entry => entry.Error!.Message));
    }

    [Fact]
    public void ATweenWithStepTimeMovesOncePerPhysicsStep()
    {
        var moves = 0;
        box.MoveTo(Vector3.UnitX, seconds: 1).StepTime().EachStep(() =>
        {
            Assert.Equal(Time.FixedDelta, Time.Delta);
            moves++;
        });
        game.Run(1.1f);
        Assert.InRange(moves, 50, 51);
        Assert.Equal(1, box.Position.X);
    }

    [Fact]
    public void RunningTweensAllocateNoMemory()
    {
        for (var i = 0; i < 300; i++)
        {
            var mover = SceneObject.New("mover");
            if (i % 3 == 0) mover.MoveTo(new(1, 2, 3), seconds: 0.3f).BackAndForth();
            else if (i % 3 == 1) mover.TurnBy(new(0, 360, 0), seconds: 0.3f).Repeat();
            else Tween.Sequence(mover).Append(mover.ScaleTo(2, 0.2f)).Wait(0.1f).Append(mover.ScaleTo(1, 0.2f)).Repeat();
        }
        // The tweens repeat without end, so they are all still running when the memory is
        // measured; this first second lets each finish whole rounds.
        game.Run(1);
        // One round without allocation is enough, out of at most eight, so late growth of a buffer
        // does not fail the test.
        WarmLoop.AllocatesNothing(() => game.Run(1));
        // Exceptions in tweens are logged and not thrown, so an empty log is needed to show that
        // they ran undisturbed.
        Assert.Empty(game.Log.Entries);
    }

    Action Note(string call) => () => calls.Add(call);

    static bool Near(Vector3 expected, Vector3 actual) => Vector3.Distance(expected, actual) < 0.001f;

    sealed class Lamp : Component
    {
        static readonly TweenProperty<Lamp, float> Light = new(lamp => lamp.Brightness, (lamp, light) => lamp.Brightness = light);

        public float Brightness { get; private set; } = 1;

        public Tween FadeTo(float light, float seconds) => Light.To(this, light, seconds);
    }
}
