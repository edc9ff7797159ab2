/*
 * Keeps a game open on "desk" while whole sessions on "laptop" save to the same shared folder. The
 * constructor signs the desk in, takes its focus away and plays the first laptop session. Each
 * test then alternates laptop sessions with frames of the desk, and tells by the word in the note
 * which save the desk has.
 */
using static Game.Tests.Online.TwoComputers;

namespace Game.Tests.Online;

/// <summary>The game stays open on one computer, and its player sits down at another.</summary>
public sealed class TwoGamesAtOnceTests : IDisposable
{
    readonly TwoComputers computers = new();
    readonly GameProcess desk;

    public TwoGamesAtOnceTests()
    {
        desk = computers.StartAtHome("desk", level: 7);
        SignIn(desk);
        Application.SetFocus(false);
        // Level 1 gives the laptop its first save. Later sessions pass no level and continue from
        // it.
        PlayOnLaptop("", level: 1);
    }

    public void Dispose()
    {
        desk.Dispose();
        computers.Dispose();
    }

    [Fact]
    public void APlayerWhoComesBackFindsWhatWasPlayedElsewhere()
    {
        PlayOnLaptop("first");
        Application.SetFocus(true);
        BeginAnew(desk);
        Assert.Contains("first", Noted);

        // The player returns and immediately starts a fight. The newer save does not interrupt it.
        Application.SetFocus(false);
        PlayOnLaptop("second");
        Application.SetFocus(true);
        GameScene.Play();
        Play(desk, static () => Scenes.IsLoaded(GameUtils.GameSceneName));
        // The desk gets two seconds in which it could restart or ask. The note must still be
        // "first" afterwards, although the cloud already holds "second".
        desk.Run(2);
        Assert.True(Scenes.IsLoaded(GameUtils.GameSceneName));
        Assert.Null(ServiceCard.Shown);
        Assert.Contains("first", Noted);
    }

    [Fact]
    public void ANewerSaveOpensTheConflictPopupAgain()
    {
        PlayOnLaptop("first");
        // The desk now has a change of its own while the cloud holds "first", so neither save
        // simply follows the other.
        Noted = "desk";
        CloudController.SetDirtyOffline(true);
        Play(desk, static () => ServiceCard.Shown is DataConflictPopup);
        // An ad waits until the popup is closed.
        var ad = AdCard.Show();
        desk.Run(1);
        Assert.IsType<DataConflictPopup>(ServiceCard.Shown);

        PlayOnLaptop("second");
        // This answer was given to a popup that opened before "second" arrived, so it doesn't
        // settle the matter: the ad gets its turn, and then the question returns.
        Answer(desk, keepsLocal: true);
        Play(desk, static () => ServiceCard.Shown is AdCard);
        ((AdCard)ServiceCard.Shown!).OnThanksButton();
        Assert.True(Wait(desk, ad));
        Answer(desk, keepsLocal: false);
        BeginAnew(desk);
        Assert.Contains("second", Noted);
    }

    /// <summary>
    /// Blocks until the laptop has sent its save and closed, so the desk takes no frames during the
    /// session.
    /// </summary>
    void PlayOnLaptop(string note, int level = 0) => Task.Run(() =>
    {
        using var laptop = computers.StartAtHome("laptop", level);
        SignIn(laptop);
        Play(laptop, IsHome);
        Noted = note;
        Assert.True(Send(laptop));
    }).GetAwaiter().GetResult();
}
