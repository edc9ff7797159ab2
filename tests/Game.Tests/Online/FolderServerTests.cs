/*
 * Calls the server in GameServer.Provider directly, without the game's own saving in between, and
 * checks what it does with the files in the shared folder. A test first authenticates with create
 * set, which makes the account, and passes the session it gets to Write or Read. TwoComputers.Wait
 * runs the game until the task ends and passes on its result or exception. Foreign or broken files
 * are put into the folder between such calls.
 */
using LoginType = Game.ServerController.LoginType;

namespace Game.Tests.Online;

public sealed class FolderServerTests : IDisposable
{
    static readonly ServerLogin mara = new(LoginType.AccountId, "a secret");

    readonly TwoComputers computers = new();

    public void Dispose() => computers.Dispose();

    [Fact]
    public void ManyComputersWriteToOneAccount()
    {
        const int many = 4, times = 8;
        // The processes use different keys of the same account. A writer that stored an outdated
        // copy of the account would therefore wipe out another's key.
        Parallel.For(0, many, number =>
        {
            using var game = computers.Start($"{number}");
            var session = TwoComputers.Wait(game, GameServer.Provider.Authenticate(mara, create: true))!;
            for (var time = 1; time <= times; time++) TwoComputers.Wait(game, Write(session, $"{number}", $"{time}"));
        });
        using var last = computers.Start("last");
        var known = TwoComputers.Wait(last, GameServer.Provider.Authenticate(mara))!;
        var stored = TwoComputers.Wait(last, GameServer.Provider.Read(known, "saves", [.. Enumerable.Range(0, many).Select(number => $"{number}")]));
        // Four values of "8" are expected: the last write under each key, with no key missing.
        Assert.Equal(Enumerable.Repeat($"{times}", many), stored.Select(one => one.value));
    }

    [Fact]
    public void AnIncompletePlayerFileIsIgnored()
    {
        using var game = computers.Start("desk");
        TwoComputers.SignIn(game);
        File.WriteAllText(Path.Combine(computers.Shared, "players", "half.json"), """{"name":"J""");
        // Signing out makes the next sign-in show its card, where the player in the half-written
        // file must not appear as the known one.
        PlatformSignIn.SignOut();
        PlayerSignIn.Provider.Authenticate(silently: false).Forget();
        TwoComputers.Play(game, static () => ServiceCard.Shown != null);
        Assert.Equal("Mara", ((SignInCard)ServiceCard.Shown!).known.Object.GetInChildren<Label>()!.Text);
    }

    [Fact]
    public void APlayerEntersOnlyTheirOwnAccount()
    {
        using var game = computers.Start("desk");
        var server = GameServer.Provider;
        Assert.Null(TwoComputers.Wait(game, server.Authenticate(mara)));
        var session = TwoComputers.Wait(game, server.Authenticate(mara, create: true))!;
        // The user id is no secret: it opens the account neither as the login's secret nor, below,
        // as the session's token.
        Assert.Null(TwoComputers.Wait(game, server.Authenticate(mara with { Secret = session.UserId })));
        Assert.Throws<ServerException>(() => TwoComputers.Wait(game, Write(session with { Token = session.UserId }, "saves", "")));
        // Comes last because a day later even the unchanged session is refused.
        Clock.Set(Clock.UtcNow.AddDays(1));
        Assert.Throws<ServerException>(() => TwoComputers.Wait(game, Write(session, "saves", "")));
    }

    [Fact]
    public void ForeignFilesInTheSharedFolderDoNoHarm()
    {
        using var game = computers.Start("desk");
        var session = TwoComputers.Wait(game, GameServer.Provider.Authenticate(mara, create: true))!;
        var account = Directory.GetFiles(Path.Combine(computers.Shared, "accounts")).Single();
        var diary = Path.Combine(computers.FolderOf("desk"), "diary");
        File.WriteAllText(diary, "Dear diary");
        // A write that opened this name beside the account file and followed the link would
        // overwrite the diary.
        File.CreateSymbolicLink(account + ".new", diary);
        TwoComputers.Wait(game, Write(session, "saves", ""));
        Assert.Equal("Dear diary", File.ReadAllText(diary));

        // This is valid JSON, but its object lacks a collection and a value, so the write must
        // fail with the server's own exception.
        File.WriteAllText(account, """{"objects":[{"key":"no value"}]}""");
        Assert.Throws<ServerException>(() => TwoComputers.Wait(game, Write(session, "saves", "")));
        // The login file now names a path outside its folder. The answer is null, as for an
        // unknown login, and not an exception.
        File.WriteAllText(Directory.GetFiles(Path.Combine(computers.Shared, "logins")).Single(), "../../secret");
        Assert.Null(TwoComputers.Wait(game, GameServer.Provider.Authenticate(mara)));
    }

    [Fact]
    public void AnEndlessFileDoesNotFillTheMemory()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no endless files.");
        using var game = computers.Start("desk");
        var session = TwoComputers.Wait(game, GameServer.Provider.Authenticate(mara, create: true))!;
        var account = Directory.GetFiles(Path.Combine(computers.Shared, "accounts")).Single();
        // A link can't be created where a file exists, so the account file goes first.
        File.Delete(account);
        File.CreateSymbolicLink(account, "/dev/zero");
        var error = Assert.Throws<ServerException>(() => TwoComputers.Wait(game, Write(session, "saves", "")));
        // /dev/zero never ends, so reading it to the end would never finish. The inner exception
        // shows that the content was rejected.
        Assert.IsAssignableFrom<FormatException>(error.InnerException);
    }

    /// <summary>
    /// Wait needs a task with a result, so this returns true once the write is done. A failed write
    /// reaches the test as an exception.
    /// </summary>
    static async Task<bool> Write(ServerSession session, string key, string value)
    {
        await GameServer.Provider.Write(session, [new() { collection = "saves", key = key, value = value }]);
        return true;
    }
}
