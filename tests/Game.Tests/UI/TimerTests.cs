/*
 * Checks the countdown text, the fill of an image timer and the event that reports the end. Timers
 * are added to a bare object under the game's root, and the label or image they drive is added to
 * the same object before InitTimer. Time moves just through the game helper, so the results are
 * exact to the frame.
 */
namespace Game.Tests;

public sealed class TimerTests : IDisposable
{
    readonly InterfaceGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// One frame after the start the time left is a little below the given seconds and the fraction
    /// is dropped: 100 gives 99, or "01:39". Days are rounded up, so 172,861 s reads "3 days";
    /// 86,460 s is still written in hours, while 90,000 s already gives "2 days".
    /// </summary>
    [Theory]
    [InlineData(TimerFormat.SECONDS, "", 100, "99")]
    [InlineData(TimerFormat.MINUTES, "", 100, "01:39")]
    [InlineData(TimerFormat.MINUTES, "in [M] min [S]", 61, "in 01 min 00")]
    [InlineData(TimerFormat.HOURS, "", 90_001, "25:00:00")]
    [InlineData(TimerFormat.DAYS, "", 172_862, "3 days")]
    [InlineData(TimerFormat.DAYS, "", 90_001, "2 days")]
    [InlineData(TimerFormat.DAYS, "", 86_461, "24:01:00")]
    [InlineData(TimerFormat.DAYS, "[D]d [H]:[M]:[S]", 90_001, "01d 01:00:00")]
    [InlineData(TimerFormat.MAJOR_MINOR, "", 86_400, "23<size=45>h</size>:59<size=45>m</size>")]
    [InlineData(TimerFormat.MAJOR_MINOR, "[MJ] [MN]", 60, "0<size=45>m</size> 59<size=45>s</size>")]
    public void ACountdownFormatsTheRemainingTime(TimerFormat format, string words, int seconds, string text)
    {
        var timer = Add<UITextTimer>();
        var label = timer.Object.Add<Label>();
        (timer.format, timer.formattingString) = (format, words);
        timer.InitTimer(seconds);
        game.Frame();

        Assert.Equal(text, label.Text);
    }

    [Fact]
    public void ATimerTellsOnceThatTheTimeIsUp()
    {
        var (text, image) = (Add<UITextTimer>(), Add<UIImageTimer>());
        var ups = new List<string>();
        text.OnTimerUp += () => ups.Add("text");
        image.OnTimerUp += () => ups.Add("image");
        var fill = image.Object.Add<Image>();
        text.InitTimer(0);
        image.InitTimer(2);
        game.Run(1);
        // Half of the two seconds is gone. The five seconds that follow must not count, so the
        // fill stays at 0.5.
        image.Pause();
        game.Run(5);
        Assert.Equal(0.5f, fill.FillAmount, 0.02f);
        Assert.Equal(["text"], ups);
        image.Resume();
        game.Run(3);
        Assert.Equal(["text", "image"], ups);

        image.InitTimer(0);
        // A timer of zero length empties the fill inside InitTimer, without waiting for a frame.
        Assert.Equal(0, fill.FillAmount);
    }

    [Fact]
    public void ACountdownIsRightAfterALongFrame()
    {
        var timer = Add<UITextTimer>();
        var label = timer.Object.Add<Label>();
        timer.InitTimer(100);
        // A single frame of 20.5 s leaves 79.5 s, shown as 79: the countdown must subtract the
        // whole frame, not one second per update.
        game.Frame(20.5f);
        Assert.Equal("01:19", label.Text);
    }

    T Add<T>() where T : Component, new() => SceneObject.New("Timer", game.Root).Add<T>();
}
