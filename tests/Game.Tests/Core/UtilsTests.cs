/*
 * Checks the helpers of Utils, the extensions for lists and flags, and Optional, mostly by
 * comparing a result with a worked example. The tests for timers and tweens let the game run, so
 * their results depend on its frames and its time. Each test case has a game of its own, which is
 * why the JSON test can count log entries from zero.
 */
namespace Game.Tests;

public sealed class UtilsTests : IDisposable
{
    readonly GameProcess game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The stamp advances from 1000 in whole intervals of 100, so 1299 gives 1200. A forced reset
    /// at 1050 is reported as due, but it leaves the stamp at 1000 because no interval is complete.
    /// </summary>
    [Theory]
    [InlineData(1250, false, true, 1200)]       // the stamp becomes 1200, so the next reset is due at 1300
    [InlineData(1299, false, true, 1200)]
    [InlineData(1099, false, false, 1000)]
    [InlineData(1050, true, true, 1000)]
    public void ALateResetDoesNotDelayTheNextOne(int now, bool force, bool due, int newStamp)
    {
        var stamp = 1000;
        Assert.Equal(due, Utils.TestResetTimestampSequential(ref stamp, 100, now, force));
        Assert.Equal(newStamp, stamp);
    }

    [Fact]
    public void AfterTheFirstResetTheNextOneIsDueOneIntervalLater()
    {
        var stamp = 0;
        Assert.True(Utils.TestResetTimestampSequential(ref stamp, 100, 5000));
        Assert.Equal(5000, stamp);
        Assert.False(Utils.TestResetTimestampSequential(ref stamp, 100));       // the server's time is not known yet
        Assert.Equal(5000, stamp);
        // With TestResetTimestampInstant, the next reset is due a full interval from now, even if this reset is late.
        stamp = 1000;
        Assert.True(Utils.TestResetTimestampInstant(ref stamp, 100, 1250));
        Assert.Equal(1250, stamp);
        // From 1250 to 1349 only 99 seconds have passed, one less than the interval.
        Assert.False(Utils.TestResetTimestampInstant(ref stamp, 100, 1349));
    }

    [Fact]
    public void TimersAndTimestamps()
    {
        // A step counts if it carries the time past a multiple of the interval: 0.9 + 0.2 passes
        // 1, 1 + 0.5 passes nothing, and 0.5 + 0.5 only reaches 1.
        Assert.True(Utils.IntervalTimeStep(0.9f, 0.2f, 1));
        Assert.False(Utils.IntervalTimeStep(1, 0.5f, 1));
        Assert.False(Utils.IntervalTimeStep(0.5f, 0.5f, 1));
        var calls = 0;
        var timer = new Utils.Timer(1);
        timer.call += () => calls++;
        var last = Time.Now;
        var executed = 0;
        game.On(FrameStep.End, () =>
        {
            timer.Run();
            if (Utils.ExecuteEvery(0.5f, ref last)) executed++;
        });
        // In 3.1 seconds there are three whole seconds for the timer and six halves for
        // ExecuteEvery. The last tenth leaves room for the length of the frames.
        game.Run(3.1f);
        Assert.Equal((3, 6), (calls, executed));
        Assert.Equal(DateTime.UnixEpoch.AddDays(1), Utils.TimestampToDateTime(86400));
        // The added millionth of a day is about 0.09 seconds, and the conversion drops it.
        Assert.Equal(86400, Utils.DateTimeToTimestamp(Utils.GetEpochStart().AddDays(1.000001)));
    }

    /// <summary>
    /// Numbers are shortened from 10000 on, and negative ones stay as they are. The unit is chosen
    /// before rounding, so 999999 becomes 1000.0K and not 1.0M.
    /// </summary>
    [Theory]
    [InlineData(9999, "9999")]
    [InlineData(-50000, "-50000")]
    [InlineData(10000, "10.0K")]
    [InlineData(12350, "12.4K")]
    [InlineData(999999, "1000.0K")]
    [InlineData(9999999, "10.0M")]
    [InlineData(int.MaxValue, "2.1G")]
    [InlineData(long.MaxValue, "9.2E")]
    public void LargeNumbersAreShort(long number, string text) => Assert.Equal(text, Utils.GetNumberExpression(number));

    [Fact]
    public void HelpersForNumbersAndText()
    {
        Assert.Equal("$1,234,567", Utils.GetNumberDollar(1234567));
        Assert.Equal(["MCMXCIV", "MMMM", "IX", "", ""], new[] { 1994, 4000, 9, 0, -3 }.Select(Utils.ToRoman));
        // A run of capitals stays together except for its last letter, which begins the next word.
        // A digit after a letter is split off too.
        Assert.Equal(["HTML Parser", "move Speed", "level 2"], new[] { "HTMLParser", "moveSpeed", "level2" }.Select(Utils.SplitCamelCase));
        // The result is a multiple of the step: -17 gives -15 and not -20, and 0.37 holds seven
        // steps of 0.05.
        Assert.Equal((15, -15, 0.35f), (Utils.StepValue(17, 5), Utils.StepValue(-17, 5), Utils.StepValue(0.37f, 0.05f, 2)));
        // k runs from 1 to 3 while n stays 3, which gives 3 + 6 + 9.
        Assert.Equal(18, Utils.Sum(1, 3, (k, n) => k * n));
        // Upper and lower case count as different letters, and the distance from an empty text is
        // the length of the other one.
        Assert.Equal([2, 1, 3],
            new[] { ("flaw", "lawn"), ("Arm", "arm"), ("", "arm") }.Select(pair => Utils.LevenshteinDistance.Compute(pair.Item1, pair.Item2)));
    }

    [Fact]
    public void NoMoreNumbersAreShownAfterTheLabelIsDestroyed()
    {
        game.Scenes.Enter(new("Menu"));
        var label = SceneObject.New("label").Add<Label>();
        var shown = new List<float>();
        var count = Utils.DOTextWithNumber(label, 100, 200, 1, shown.Add);
        game.Run(0.5f);
        Assert.InRange(shown[^1], 150, 199);
        // Destroying the label must end the calls of shown.Add, although the tween itself plays on
        // to its full second.
        label.Object.Destroy();
        shown.Clear();
        game.Run(0.25f);
        Assert.Empty(shown);
        Assert.True(count.IsPlaying);

        var goal = TimeSpan.FromSeconds(100);
        var time = TimeSpan.Zero;
        // The goal is passed as a function, so the change to 90 seconds halfway must still decide
        // where the time ends.
        Utils.DOTimeDynamic(TimeSpan.Zero, () => goal, now => time = now, 1);
        game.Run(0.5f);
        goal = TimeSpan.FromSeconds(90);
        game.Run(0.5f);
        Assert.Equal(goal, time);
    }

    [Fact]
    public void ReadingArraysFromJson()
    {
        Assert.Equal([1, 2, 3], Utils.JsonWrap<int>.FromJson("[1,2,3]"));
        Assert.Equal([4, 5], Utils.JsonWrap<int>.FromJson("{\"array\":[4,5]}"));
        Assert.Equal([Rarity.EPIC], Utils.JsonWrap<Rarity>.FromJson($"[{(int)Rarity.EPIC}]"));
        // Fields missing from the JSON keep the initial values of Row, hence level 9 in the first
        // row.
        Assert.Equal([(1, 9), (0, 2)],
            Utils.JsonWrap<Row>.FromJson("""[{"weight":1},{"weight":0,"level":2}]""").Select(row => (row.weight, row.level)));
        Assert.Equal([[1, 2], [3]], Utils.JsonWrap2<int>.FromJson(" [[1,2],[3]] "));
        Assert.Equal("a", Utils.JsonWrap2<Row>.FromJson("""[[{"name":"a"}]]""")[0][0].name);
        // Empty text is no error: the result is empty, the fallback is not used and nothing is
        // logged. Text that cannot be read gives the fallback and one log entry.
        Assert.Empty(Utils.JsonWrap<int>.FromJson("", "[7]"));
        Assert.Empty(game.Log.Entries);
        Assert.Equal([7], Utils.JsonWrap<int>.FromJson("1,2", "[7]"));
        Assert.Single(game.Log.Entries);
        // An empty inner array and one nested too deeply both lead to the fallback. Without a
        // fallback, the rows before the bad one are returned. Each of these three calls adds a log
        // entry.
        Assert.Equal([[0]], Utils.JsonWrap2<int>.FromJson("[[1,2],[]]", "[[0]]"));
        Assert.Equal([[0]], Utils.JsonWrap2<int>.FromJson("[[[1]]]", "[[0]]"));
        Assert.Equal([[1, 2]], Utils.JsonWrap2<int>.FromJson("[[1,2],[x]]"));
        Assert.Equal(4, game.Log.Entries.Count);
    }

    [Fact]
    public void ListsAndFlags()
    {
        var list = new List<string> { "A", "B", "C", "D" };
        list.Move(0, 2);
        Assert.Equal(["B", "C", "A", "D"], list);
        // E is not in the list, so nothing moves. Then D goes to the front, giving D, B, C, A, and
        // the swap exchanges B and A.
        list.Move("E", 0);
        list.Move("D", 0);
        list.Swap(1, 3);
        Assert.Equal(["D", "A", "C", "B"], list);
        Assert.Equal(("D", 3), (list.TakeFirst(), list.Count));
        Assert.Equal(0, new List<int>().TakeFirst());
        // None is zero and so is contained in every combination, which puts it in the result.
        Assert.Equal([Parts.None, Parts.A, Parts.C], (Parts.A | Parts.C).GetFlags());
        Assert.Equal([Parts.None, Parts.A, Parts.B, Parts.C], Utils.GetEnumList<Parts>());
        var buffer = new int[2];
        // The second 5 is refused because it was already gathered. 6 fills the buffer, so 7 and 8
        // are left out.
        Assert.Equal(2, Utils.NonAllocUniques([5, 5, 6, 7, 8], buffer, (number, gathered) => !gathered.Contains(number), number => number));
        Assert.Equal([5, 6], buffer);
        var optional = new Optional<int>();
        Assert.True(optional.IsEmpty());
        optional.Set(4);
        Assert.False(optional.IsEmpty());
        optional.Clear();
        // Clear marks the optional as empty but leaves the old value readable.
        Assert.Equal((true, 4), (optional.IsEmpty(), optional.GetValue()));
    }

    [Flags]
    enum Parts { None = 0, A = 1, B = 2, C = 4 }

    sealed class Row
    {
        public string name = "";
        public int weight = 0;
        public int level = 9;
    }

    sealed class Label : Component;
}
