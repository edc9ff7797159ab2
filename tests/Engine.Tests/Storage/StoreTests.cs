/*
 * Checks when a store writes its changes and what survives kills, locks and restarts. Most tests
 * change values in one GameProcess, end it by Kill or Dispose, and read them back in a second one
 * on the same folder. The kill tests use a real second process, started by Saver, which prints the
 * number of each frame once it is saved. Other tests open save.db through their own SQLite
 * connection to get in the way of the game.
 */
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Engine.Tests;

public sealed class StoreTests : IDisposable
{
    const int Lanes = 8;

    readonly string folder = Directory.CreateTempSubdirectory("saves-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    GameProcess Start(string? within = null) => new(new() { DataFolder = within ?? folder });

    [Fact]
    public void Changes_are_saved_when_their_frame_ends_and_not_before()
    {
        // The text must come back unchanged: not cut at the zero character, and not turned into a
        // date because of its ending.
        const string text = "ä \u2028 \0 \" 😀 2020-01-01T00:00:00Z";
        using (var game = Start())
        {
            game.Store.Set("number", int.MinValue);
            game.Store.Set("part", 3f);
            game.Store.Set("text", text);
            game.Store.Set("empty", "");
            game.Store.Set("gone", 1);
            game.Frame();
            game.Store.Delete("gone");
            game.Frame();
            // No frame ends after this change, so the kill must discard it and the earlier number
            // remains.
            game.Store.Set("number", 7);
            game.Kill();
        }
        using var next = Start();
        Assert.Equal((int.MinValue, 3f, text, ""),
            (next.Store.GetInt("number"), next.Store.GetFloat("part"), next.Store.GetText("text"), next.Store.GetText("empty")));
        Assert.False(next.Store.Has("gone"));
        // For a deleted key GetInt returns the given fallback, and GetText returns null.
        Assert.Equal((5, null), (next.Store.GetInt("gone", 5), next.Store.GetText("gone")));
    }

    [Fact]
    public void A_killed_game_keeps_every_finished_frame_and_never_half_a_frame() => KillGames(16);

    /// <summary>Takes half a minute, so only the full test run includes it.</summary>
    [Fact(Explicit = true)]
    public void Two_hundred_killed_games_keep_every_finished_frame_and_never_half_a_frame() => KillGames(200);

    /// <summary>Kills games at random moments while they save.</summary>
    void KillGames(int kills) => Parallel.For(0, Lanes, new() { MaxDegreeOfParallelism = Lanes }, lane =>
    {
        // Each lane has its own folder and keeps it for all its kills, so later games continue
        // from a store that has already been killed.
        var own = Path.Combine(folder, lane.ToString());
        var chance = new Random(lane);
        // 16 kills give 2 per lane. The division drops a remainder, so the number should be a
        // multiple of 8.
        for (var kill = 0; kill < kills / Lanes; kill++)
        {
            using var saver = Saver.Start(own);
            // Waiting for the first line makes sure that at least one frame is saved before the
            // kill.
            var last = saver.StandardOutput.ReadLine();
            // Spinning allows delays of fractions of a millisecond, so the kill can strike at any
            // point of a frame.
            SpinWait.SpinUntil(() => false, TimeSpan.FromMilliseconds(chance.NextDouble() * 20));
            saver.Kill();
            while (saver.StandardOutput.ReadLine() is { Length: > 0 } line) last = line;
            saver.WaitForExit();

            using var next = Start(own);
            Assert.False(next.Store.WasDamaged);
            var frame = next.Store.GetInt("FRAME");
            // The stored frame may be later than the last one printed, because a kill can fall
            // between saving and printing. It must not be earlier.
            Assert.InRange(frame, int.Parse(last!), int.MaxValue);
            foreach (var key in Saver.Keys) Assert.Equal(Saver.RecordOf(frame, key), next.Store.GetText(key));
            // ODD is set in odd frames and deleted in even ones, so it shows whether deletions
            // belong to the same frame as the texts.
            Assert.Equal(frame % 2 == 1, next.Store.Has("ODD"));
        }
    });

    [Fact]
    public void A_failed_save_is_tried_again_with_the_next_frames()
    {
        using var game = Start();
        using (var other = new SqliteConnection($"Data Source={Path.Combine(folder, "save.db")};Pooling=False"))
        {
            other.Open();
            // BeginTransaction takes the write lock immediately, so the game's save fails until
            // the connection is closed. Without pooling, disposing really closes it.
            using var busy = other.BeginTransaction();
            game.Store.Set("first", 1);
            game.Frame();
            Assert.True(game.Log.Has(LogLevel.Error, "could not be saved"));
        }
        Assert.NotNull(game.Store.Fault);
        game.Store.Set("second", 2);
        game.Run(1);
        Assert.Null(game.Store.Fault);
        // The kill rules out that closing the game saved the values, so the retry must have done
        // it.
        game.Kill();
        using var next = Start();
        Assert.Equal(["first", "second"], next.Store.Keys.Order());
    }

    [Fact]
    public void TheLastChangesWaitForAnotherProgram()
    {
        using (var game = Start())
        {
            var other = new SqliteConnection($"Data Source={Path.Combine(folder, "save.db")};Pooling=False");
            other.Open();
            other.BeginTransaction();
            game.Store.Set("last", 1);
            // The game is disposed at the end of this block while the lock is still held. It has
            // to wait about 0.2 s for the lock instead of giving up its last change.
            Task.Delay(TimeSpan.FromSeconds(0.2)).ContinueWith(_ => other.Dispose());
        }
        using var next = Start();
        Assert.True(next.Store.Has("last"));
    }

    [Fact]
    public void AFullDiskIsNamed()
    {
        // SQLite reports this when it cannot enlarge its shared memory file, with a text that does
        // not mention space. The message must name the cause anyway.
        var error = new SqliteException("disk I/O error", raw.SQLITE_IOERR, raw.SQLITE_IOERR_SHMSIZE);
        Assert.Contains("The disk is full", new DataUnavailableException(folder, error).Message);
    }

    [Fact]
    public void AGameThatIsKilledWhileItCreatesItsFileIsNotDamaged()
    {
        var killed = Directory.CreateDirectory(Path.Combine(folder, "killed")).FullName;
        using (var store = new SqliteConnection($"Data Source={Path.Combine(folder, "save.db")};Pooling=False"))
        {
            store.Open();
            using var command = store.CreateCommand();
            command.CommandText = "PRAGMA journal_mode = WAL";
            command.ExecuteNonQuery();
            // The files are copied while the connection is open, which captures a store that has
            // its journal mode but no tables yet.
            foreach (var file in Directory.GetFiles(folder)) File.Copy(file, Path.Combine(killed, Path.GetFileName(file)));
        }
        using var game = Start(killed);
        Assert.False(game.Store.WasDamaged);
    }

    [Fact]
    public void A_second_game_cannot_start_on_the_same_saves()
    {
        using (var game = Start())
        {
            Assert.Contains(folder, Assert.Throws<DataInUseException>(() => Start()).Message);
            // The failed start must not replace the running game as the current one.
            Assert.Same(game, GameProcess.Current);
        }
        Start().Dispose();
    }

    [Fact]
    public void A_written_file_can_be_read_immediately_and_after_a_restart()
    {
        using (var game = Start())
        {
            for (var i = 0; i <= 20; i++) game.Data!.Write("kit/settings.json", $"{{{i}}}");
            Assert.Equal("{20}", game.Data!.ReadText("kit/settings.json"));
            game.Frame();
        }
        using var next = Start();
        Assert.Equal("{20}", next.Data!.ReadText("kit/settings.json"));
        Assert.Null(next.Data.Read("other"));
        // No temporary file may be left beside the result of the 21 writes.
        Assert.Equal(["settings.json"], Directory.GetFiles(Path.Combine(folder, "kit")).Select(Path.GetFileName));
    }
}
