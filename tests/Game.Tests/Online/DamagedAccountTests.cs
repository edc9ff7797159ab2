/*
 * Plays one game process after another against a shared folder and, between two runs, damages or
 * edits the account's JSON file there. A computer's name stands for its stored save: a second
 * start under the same name continues that save, and a new name begins another. The usual path is
 * that the desk signs in and so fills the account, ChangeObject or a direct file write spoils it,
 * and the next process must ask, keep or recover. Levels, cash and the text in Noted differ
 * between the saves, so the asserts can tell whose progress survived.
 */
using System.Text.RegularExpressions;
using static Game.Tests.Online.TwoComputers;

namespace Game.Tests.Online;

/// <summary>Files of the shared folder are lost or damaged, or the saves are copied. No progress may be replaced unasked, or for good.</summary>
public sealed class DamagedAccountTests : IDisposable
{
    readonly TwoComputers computers = new();

    public void Dispose() => computers.Dispose();

    /// <summary>
    /// Single throws unless the folder holds exactly one account file. Use this only before a test
    /// step that leaves a second account there.
    /// </summary>
    string AccountFile => Directory.GetFiles(Path.Combine(computers.Shared, "accounts"), "*.json").Single();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AllRejectedSavesOfADayAreKept(bool isKilled)
    {
        // The names of the backups contain the day, so the clock is set to a known one. Noon keeps
        // the test away from midnight, when the date in the name would change.
        computers.StartsAt = new(2026, 12, 31, 12, 0, 0, DateTimeKind.Local);
        using (var desk = computers.StartAtHome("desk", level: 9)) SignIn(desk);
        // The order decides the names: the laptop's rejected level 20 gets the plain name of the
        // day, and the tablet's level 12, rejected second, gets the ending "-2".
        foreach (var (computer, level) in (ReadOnlySpan<(string, int)>)[("laptop", 20), ("tablet", 12)])
        {
            using var game = computers.StartAtHome(computer, level);
            BeginSignIn(game).Forget();
            Answer(game, keepsLocal: false);
            Play(game, static () => Account.GetLevel() == 9);
            // A kill as soon as level 9 appears proves that the rejected save is stored by then,
            // not at an orderly exit.
            if (isKilled) game.Kill();
            else game.Run(1);
        }
        using var laptop = computers.StartAtHome("laptop");
        foreach (var (ending, level) in (ReadOnlySpan<(string, int)>)[("", 20), ("-2", 12)])
        {
            // The laptop is still signed in from its earlier run, so it must sign out before it
            // can enter under a backup's name.
            PlatformSignIn.SignOut();
            BeginSignIn(laptop, "Mara-bck-2026-12-31" + ending).Forget();
            Answer(laptop, keepsLocal: false);
            Play(laptop, () => IsHome() && Account.GetLevel() == level);
        }
    }

    [Fact]
    public void APlayerWithALongNameGetsARejectedSaveBack()
    {
        using var game = computers.Start("desk");
        var name = new string('M', 36);
        // The ending adds 17 characters to the 36 of the name. The 53 must be accepted whole,
        // while the 39 typed in the second round are cut to 36.
        var backup = name + "-bck-2026-12-31-2";
        foreach (var (typed, chosen) in (ReadOnlySpan<(string, string)>)[(backup, backup), (name + "ara", name)])
        {
            var answer = SignInCard.Show([]);
            SayName(game, static () => ServiceCard.Shown != null, typed);
            Assert.Equal(chosen, Wait(game, answer));
        }
    }

    [Fact]
    public void UnreadableMetadataCountsAsUnknownProgress()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        ChangeMetadata(static _ => "?");
        // The desk starts without going to the home screen, because the question about the two
        // saves comes first and has to be answered on the way.
        using (var desk = computers.Start("desk"))
        {
            Noted = "after the damage";
            Scenes.Load(GameUtils.FirstSceneName);
            Answer(desk, keepsLocal: true);
            Play(desk, static () => IsHome() && !CloudController.IsDirtyOffline());
        }
        using var laptop = computers.StartAtHome("laptop", level: 1);
        // The sign-in is awaited with no answer given: a level 1 save gives way unasked, and the
        // note shows that the desk's upload repaired the account.
        Assert.True(SignIn(laptop));
        Play(laptop, static () => IsHome());
        Assert.Contains("after the damage", Noted);
    }

    [Fact]
    public void AnImpossibleUploadNumberHidesNoProgress()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        // Replaces the number of the first entry in uploads, so {"ab":3} becomes
        // {"ab":2147483647}. An int can't count any higher, so the next upload can't simply add
        // one.
        ChangeMetadata(static text => Regex.Replace(text, """(?<="uploads":{"\w+":)\d+""", $"{int.MaxValue}"));
        foreach (var computer in (string[])["laptop", "tablet"])
        {
            using var game = computers.StartAtHome(computer, level: 1);
            SignIn(game);
            Play(game, static () => IsHome() && Account.GetLevel() == 7);
            Noted = computer;
            Assert.True(Send(game));
        }
        // The laptop comes back after the tablet has uploaded. Finding the tablet's note proves
        // that the later upload is still recognised as newer.
        using (computers.StartAtHome("laptop")) Assert.Contains("tablet", Noted);
    }

    [Fact]
    public void AnAccountThatStaysDamagedBeginsAnew()
    {
        using (var desk = computers.StartAtHome("desk", level: 7)) SignIn(desk);
        // The text breaks off inside a property name, as in a file that has arrived only in part.
        File.WriteAllText(AccountFile, """{"hasPlat""");
        using (var desk = computers.StartAtHome("desk"))
        {
            Noted = "after the damage";
            Assert.False(Send(desk));       // the rest of the file may still arrive
            Assert.True(CloudController.HasUnsentChanges());
            // A file last written ten minutes ago no longer counts as one still arriving. Only
            // then does the same Send succeed, and a notice waits for the player.
            File.SetLastWriteTimeUtc(AccountFile, Clock.UtcNow.AddMinutes(-10));
            Assert.True(Send(desk));
            Assert.Equal((false, true), (CloudController.HasUnsentChanges(), SaveNotices.AreWaiting));
        }
        using var laptop = computers.StartAtHome("laptop", level: 1);
        Assert.True(SignIn(laptop));
        Play(laptop, static () => IsHome() && Account.GetLevel() == 7);
        Assert.Contains("after the damage", Noted);
    }

    /// <summary>
    /// The desk has played last. A record of its upload is damaged. The laptop keeps its own older save, but the new tablet takes over what is left.
    /// In the end, the desk's whole save is everywhere.
    /// </summary>
    [Theory]
    [InlineData("laptop", 9, "first")]
    [InlineData("tablet", 12, "second")]
    public void ADamagedRecordCostsNoProgress(string computer, int level, string note)
    {
        // The sum marks the desk's second save. Less than this means that the damaged record was
        // not taken over, and at least this means that the whole save came back.
        const int cash = 1_000_000;
        using (var desk = computers.StartAtHome("desk", level: 9))
        {
            Noted = "first";
            SignIn(desk);
        }
        // Has to run before the desk's second upload, so that the laptop is left with the first
        // save: level 9 and the note "first".
        computers.StartWithSignIn("laptop").Dispose();
        using (var desk = computers.StartAtHome("desk"))
        {
            Noted = "second";
            CurrencyWallet.SetCash(cash);
            CurrencyWallet.Save(raiseEvent: false);
            GameStorage.Save(new Account.Data { level = 12 });
            Assert.True(Send(desk));
        }
        // Without its first character the record is no longer valid JSON. The other records of the
        // account stay readable, which is why the tablet still reaches level 12.
        ChangeObject(CloudController.SERVER_DATA_COLLECTION, "CURRENCIES_STORAGE", static text => text[1..]);

        // The tablet has no save yet and must sign in, while the laptop is signed in from before.
        using (var game = computer == "tablet" ? computers.StartWithSignIn(computer) : computers.StartAtHome(computer))
        {
            Play(game, static () => !CloudController.IsDirtyOffline());
            Assert.Equal(level, Account.GetLevel());
            Assert.Contains(note, Noted);
            Assert.InRange(CurrencyWallet.GetCash(), 0, cash - 1);
            Assert.True(IsTold());
            // The second file shows that the damaged account was not simply overwritten. From here
            // on AccountFile would throw.
            Assert.Equal(2, Directory.GetFiles(Path.Combine(computers.Shared, "accounts"), "*.json").Length);
        }
        // The notice is given once: a restart of the same computer doesn't repeat it.
        using (computers.StartAtHome(computer)) Assert.False(IsTold());
        using (var desk = computers.Start("desk"))
        {
            Scenes.Load(GameUtils.FirstSceneName);
            Answer(desk, keepsLocal: true);
            Play(desk, static () => IsHome() && !CloudController.IsDirtyOffline());
            Assert.Equal(12, Account.GetLevel());
            Assert.InRange(CurrencyWallet.GetCash(), cash, int.MaxValue);
        }

        // The notice may still wait or may already be on the screen, depending on how far the game
        // has come, so either counts.
        static bool IsTold() => SaveNotices.AreWaiting || Scenes.Active.FindFirst<SaveNoticePopup>() is { IsVisible: true };
    }

    [Fact]
    public void AFirstEveningIsKeptEvenIfTheRecordThatTellsOfItIsDamaged()
    {
        using (var desk = computers.StartAtHome("desk", level: 1)) SignIn(desk);
        // At level 1 little besides this record tells that someone has played. With it damaged,
        // the desk's save must still be kept, as the second account file shows.
        ChangeObject(CloudController.SERVER_DATA_COLLECTION, TutorialFlow.KEY, static text => text[1..]);
        using var laptop = computers.StartAtHome("laptop", level: 1);
        SignIn(laptop);
        Assert.Equal(2, Directory.GetFiles(Path.Combine(computers.Shared, "accounts"), "*.json").Length);
    }

    /// <summary>Older versions of the game did not number the uploads. They only remembered the time of the last one.</summary>
    [Theory]
    [InlineData("""{"timestamp":1000,"version":"1.3.1"}""", false)]
    [InlineData("?", true)]
    public void ASaveOfAnOlderVersionKnowsOnlyItsOwnUpload(string metadata, bool isAsked)
    {
        using (var desk = computers.StartAtHome("desk", level: 7))
        {
            Noted = "sent";
            SignIn(desk);
            var data = CloudController.GetData();
            // Puts the cloud data back into the older form, with the same account and secret so
            // that the desk stays signed in. The 1000 equals the timestamp in the first case's
            // metadata, so that upload is known as the desk's own and nothing is asked. Unreadable
            // metadata can't be matched, so the player is asked.
            GameStorage.SetString(CloudController.KEY, $$"""
                {"accountId":"{{data.accountId}}","saveTimestamp":1000,"secret":"{{data.secret}}","socialLoggedIn":true}
                """);
            Noted = "not sent yet";
            // One frame stores the new note on the desk, and the kill follows before it is
            // uploaded.
            desk.Frame();
            desk.Kill();
        }
        ChangeMetadata(_ => metadata);
        using (var desk = computers.Start("desk"))
        {
            Scenes.Load(GameUtils.FirstSceneName);
            if (isAsked) Answer(desk, keepsLocal: true);
            Play(desk, IsHome);
            desk.Run(1);
            Assert.Contains("not sent yet", Noted);
            Assert.True(Send(desk));
            // The upload must move the time past the 1000 written above.
            Assert.InRange(CloudController.GetData().saveTimestamp, 1001, int.MaxValue);
        }
    }

    void ChangeMetadata(Func<string, string> change) => ChangeObject(CloudController.METADATA_COLLECTION, CloudController.METADATA_KEY, change);

    /// <summary>
    /// The object has to exist: for a missing one FindIndex gives -1 and the indexer throws, so a
    /// test can't pass on an undamaged file by mistake.
    /// </summary>
    void ChangeObject(string collection, string key, Func<string, string> change)
    {
        var account = GameStorage.Deserialize<FolderServer.Account>(File.ReadAllText(AccountFile));
        var index = account.objects.FindIndex(one => (one.collection, one.key) == (collection, key));
        account.objects[index] = account.objects[index] with { value = change(account.objects[index].value!) };
        File.WriteAllText(AccountFile, GameStorage.Serialize(account));
    }
}
