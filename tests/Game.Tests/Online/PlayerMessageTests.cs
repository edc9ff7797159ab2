/*
 * Checks what the game tells players unasked, namely announcements, new versions and chest
 * reminders, and which addresses it opens. Start can be called repeatedly: it ends the running
 * game and begins another on the same saves, so a test can see what is remembered between runs.
 * GoHome then brings the new game to the menu, where popups can be opened.
 */
namespace Game.Tests;

public sealed class PlayerMessageTests : SavedGameTests
{
    const int Hour = 3600;

    public PlayerMessageTests() => game = Start();

    static DeskNotifications Reminders => (DeskNotifications)AndroidNotificationScheduler.Service;

    GameProcess Start()
    {
        // The old game must end before another one opens the same saves.
        game?.Dispose();
        game = Quellmark.Start(saves, seed: 1);
        TutorialFlow.ForceMainComplete();
        return game;
    }

    void GoHome()
    {
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => ServerClock.IsSynchronised && SceneReferences.UIDirector?.GetPanel<MenuViewer>()?.GetCurrentView() != null));
    }

    [Fact]
    public void OnlyNewAnnouncementsOpenThePopup()
    {
        // Id 5 is stored as seen below, so only "a" and "b" are new. The unknown icon must not
        // spoil the list.
        const string three = """[{"title":"a","id":0,"icon":"of a later version"},{"title":"b","id":3},{"title":"c","id":5}]""";
        GameStorage.Save(new GlobalAnnouncementPopup.Data { seenIndexes = [5] });
        Assert.Equal(["a", "b"], Read(three));
        Start();
        Assert.Empty(Read(three));
        Start();
        Assert.Empty(Read("""{"array":[{"title":"a"}]}"""));
        Start();
        Assert.Empty(Read("no list"));

        List<string> Read(string announcements)
        {
            Corvane.gameConfig.global_announcement = announcements;
            if (!GlobalAnnouncementPopup.ShouldShow()) return [];
            GoHome();
            SceneReferences.UIDirector!.PrependPopup<GlobalAnnouncementPopup>(withAnimation: false);
            // Opening the popup is enough to mark its items as seen, even within the same run.
            Assert.False(GlobalAnnouncementPopup.ShouldShow());
            return [.. SceneReferences.UIDirector.GetPopup<GlobalAnnouncementPopup>()!.layout.Object.AllInChildren<NewsItem>()
                .Select(item => item.title.Text)];
        }
    }

    /// <summary>
    /// Each word in the last argument is one run of the game. With a cooldown of 2, two runs pass
    /// without the popup, the third shows it, and the fourth starts the wait again.
    /// </summary>
    [Theory]
    [InlineData("1.10", 0, "yes yes yes")]
    [InlineData("1.10", 2, "no no yes no")]
    [InlineData(Quellmark.Version, 0, "no no")]
    public void ThePopupAboutANewVersionWaitsForItsCooldown(string newest, int cooldown, string runs)
    {
        foreach (var comes in runs.Split(' '))
        {
            Start();
            GoHome();
            (Corvane.gameConfig.newest_version, Corvane.gameConfig.newest_version_cooldown) = (newest, cooldown);
            if (NewVersionPopup.ShouldShowUp()) NewVersionPopup.Open();
            Assert.Equal(comes == "yes", SceneReferences.UIDirector!.IsPopupFirst<NewVersionPopup>());
            // Asking again in the same run must not count towards the cooldown, or the popup would
            // come a run too early.
            Assert.False(newest == "1.10" && NewVersionPopup.ShouldShowUp());
        }
    }

    [Fact]
    public void LeavingTheWindowSchedulesAReminder()
    {
        GoHome();
        var now = Utils.GetTimestamp();
        // The first chest has not been started, so it must not count. Of the other two, the one
        // with 61 seconds left opens first.
        SceneReferences.ChestController!.data.ownedChests =
            [new() { timeTotal = Hour }, new() { timeTotal = 61, timeStarted = now }, new() { timeTotal = Hour, timeStarted = now }];
        var told = new List<Reminder?>();
        Reminders.Due += told.Add;
        Application.SetFocus(false);
        Assert.Empty(Reminders.Pending);

        Application.SetFocus(true);
        GameStorage.SetNotificationsSetting(1);
        Application.SetFocus(false);
        // A second call must replace the pending reminder or leave it, not add another.
        NotificationManager.OnFocusLost();
        // 61 seconds are rounded up to 2 minutes, so the reminder is due after 120 seconds: not
        // yet at 119, but at 121.
        Assert.Equal(2, Assert.Single(Reminders.Pending).Minutes);
        told.Clear();
        game.Frame(119);
        Assert.Empty(told);
        game.Frame(2);
        game.Frame();
        Assert.Equal("Your chest is open", Assert.Single(told)?.Title);
        Application.SetFocus(true);
        // Coming back to the window raises Due with null.
        Assert.Null(told[^1]);
    }

    [Theory]
    [InlineData("https://quellmark.example/news?id=3", true)]
    [InlineData("mailto:help@quellmark.example?subject=A%20question", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("launcher://run/1", false)]
    [InlineData("C:\\Windows\\notepad.exe", false)]
    [InlineData("--help", false)]
    public void OnlyWebPagesAndEmailsAreOpened(string address, bool opens)
    {
        Assert.Equal(opens, Opener.Open(address));
        // OriginalString keeps escapes such as %20, so this also shows that the address is passed
        // on unchanged. A refused address leaves Last null.
        Assert.Equal(opens ? address : null, Opener.Last?.OriginalString);
    }
}
