/*
 * Tests how a sequence lays out its parts in time, repeats, runs backwards, applies an ease and
 * guards its parts. Each test builds a sequence, moves the game's clock on with Run and then
 * compares the scene objects or the notes in calls. xUnit makes a new instance for each test, so
 * game, box and calls begin fresh, and Dispose ends the game.
 */
namespace Engine.Tests;

public sealed class SequenceTests : IDisposable
{
    readonly GameProcess game = new();
    readonly SceneObject box;
    readonly List<string> calls = [];

    public SequenceTests()
    {
        game.Scenes.Enter(new("Test"));
        box = SceneObject.New("box");
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void EachPartPlaysAtItsTimeInTheSequence()
    {
        // Appended parts start where the last one ends: a fills 0 to 0.2, the wait lasts to 0.3, b
        // starts at 0.3 plus its own delay of 0.1, and the nested parts begin at 0.5 and 0.6.
        Tween.Sequence(box)
            .Append(Part("a", 0.2f))
            .Join(Part("beside", 0.1f))
            .Wait(0.1f)
            .Call(Note("call"))
            .Append(Part("b", 0.1f).After(0.1f))
            .Insert(0.05f, Part("inserted", 0.1f))
            .Append(Tween.Sequence(null).Append(Part("nested 1", 0.1f)).Append(Part("nested 2", 0.1f)))
            .Then(Note("end"));
        game.Run(0.9f);
        // The last digit of each text is its time in tenths of a second.
        Assert.Equal(["a>0", "beside>0", "<beside1", "<a2", "call3", "b>4", "<b5", "nested 1>5", "<nested 16",
            "nested 2>6", "<nested 27", "end7"], calls.Where(call => !call.Contains("inserted", StringComparison.Ordinal)));
        // Its calls fall at 0.05 and 0.15 seconds, half way between two tenths, where rounding may
        // go either way, so they are just counted.
        Assert.Equal(2, calls.Count(call => call.Contains("inserted", StringComparison.Ordinal)));
    }

    [Fact]
    public void ARepeatedSequenceResetsItsValuesAndRepeatsItsCalls()
    {
        box.LocalScale = new(2);
        var pulse = Tween.Sequence(box).Append(box.ScaleTo(4, 0.1f).With(Ease.Linear)).Call(Note("top"))
            .Append(box.ScaleTo(3, 0.1f).With(Ease.Linear)).Repeat(3);
        game.Run(0.25f);
        Assert.Equal(3, box.LocalScale.X, 0.01f);       // the second round begins at 2 again, and is now half way to 4
        pulse.Pause();
        game.Run(1);
        Assert.Equal(3, box.LocalScale.X, 0.01f);
        pulse.Play();
        pulse.AtSpeed(2);
        // A round lasts 0.2 seconds, so 0.35 of the 0.6 are left, which take 0.175 at double
        // speed.
        game.Run(0.2f);
        Assert.Equal(3, box.LocalScale.X);
        Assert.False(pulse.IsAlive);
        Assert.Equal(3, calls.Count);
    }

    [Fact]
    public void ASequenceCanPlayBackAndForth()
    {
        Tween.Sequence(box)
            .Append(box.MoveTo(Vector3.UnitX, 0.5f).With(Ease.Linear)).Call(Note("corner")).Append(box.MoveTo(new(1, 1, 0), 0.5f).With(Ease.Linear)).BackAndForth(4);
        game.Run(1.25f);
        // 1.25 lies 0.25 into the way back, which is place 0.75 of the sequence: half way along
        // the second move.
        Assert.Equal(new(1, 0.5f, 0), box.Position, Near);
        game.Run(0.5f);
        Assert.Equal(new(0.5f, 0, 0), box.Position, Near);
        game.Run(1);
        Assert.Equal(new(1, 0.5f, 0), box.Position, Near);
        game.Run(2);
        Assert.Equal(Vector3.Zero, box.Position, Near);
        Assert.Equal(2, calls.Count);
    }

    [Fact]
    public void TheEaseOfASequenceAppliesToItsWholeLength()
    {
        Tween.Sequence(box).Append(box.MoveTo(Vector3.UnitX, 0.5f).With(Ease.Linear)).Append(box.MoveTo(new(1, 1, 0), 0.5f).With(Ease.Linear)).With(Ease.InQuad);
        game.Run(0.5f);
        // InQuad turns half the time into 0.5 * 0.5 = 0.25 of the sequence, which is half of the
        // first move.
        Assert.Equal(new(0.5f, 0, 0), box.Position, Near);
    }

    [Fact]
    public void APartOfASequenceCannotBeKilledAlone()
    {
        var other = SceneObject.New("other");
        var part = other.ScaleTo(2, 0.2f).Then(Note("part"));
        var sequence = Tween.Sequence(box).Append(part).Append(box.ScaleTo(5, 0.2f)).Call(() => box.Destroy()).Wait(1).Then(Note("end"));
        Tween.Kill(other);
        part.Kill();
        game.Run(0.2f);
        Assert.Equal(new Vector3(2), other.LocalScale);
        game.Run(0.25f);
        Assert.True(box.IsDestroyed);
        Assert.False(sequence.IsAlive || part.IsAlive);
        sequence.Append(other.ScaleTo(9, 0.1f));
        game.Run(2);
        Assert.Equal(new Vector3(2), other.LocalScale);
        // Cutting off the time digit leaves the name; the single entry also shows that the end
        // call is not made once box is destroyed.
        Assert.Equal(["part0"], calls.Select(call => call[..4] + "0"));
    }

    Tween Part(string name, float seconds) => Tween.Value(null, 0f, 1, seconds, _ => { }).AtStart(Note(name + ">")).Then(Note("<" + name));

    /// <summary>
    /// The time is read when the returned action runs, not when the note is made.
    /// </summary>
    Action Note(string call) => () => calls.Add(call + MathF.Round(Time.Now * 10));

    static bool Near(Vector3 expected, Vector3 actual) => Vector3.Distance(expected, actual) < 0.001f;
}
