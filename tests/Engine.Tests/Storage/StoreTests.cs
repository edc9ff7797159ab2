using Microsoft.Data.Sqlite;

namespace Engine.Tests;

public sealed class StoreTests : IDisposable
{
    const int Lanes = 8;

    readonly string folder = Directory.CreateTempSubdirectory("saves-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    GameProcess Start(string? within = null) => new(new() { DataFolder = within ?? folder });

    [Fact]
    public void What_a_frame_changed_is_there_at_the_next_start_and_nothing_else()
    {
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
            game.Store.Set("number", 7);
            game.Kill();
        }
        using var next = Start();
        Assert.Equal((int.MinValue, 3f, text, ""), (next.Store.GetInt("number"), next.Store.GetFloat("part"), next.Store.GetText("text"), next.Store.GetText("empty")));
        Assert.False(next.Store.Has("gone"));
        Assert.Equal((5, null), (next.Store.GetInt("gone", 5), next.Store.GetText("gone")));
    }

    [Fact]
    public void A_killed_game_loses_no_finished_frame_and_keeps_no_half_one() => KillGames(16);

    /// <summary>The same at length: half a minute of work for the machine, so only the full test run asks for it.</summary>
    [Fact(Explicit = true)]
    public void Two_hundred_killed_games_lose_no_finished_frame_and_keep_no_half_one() => KillGames(200);

    /// <summary>Real processes are killed at random moments while they save, again and again on the same files.</summary>
    void KillGames(int kills) => Parallel.For(0, Lanes, new() { MaxDegreeOfParallelism = Lanes }, lane =>
    {
        var own = Path.Combine(folder, lane.ToString());
        var chance = new Random(lane);
        for (var kill = 0; kill < kills / Lanes; kill++)
        {
            using var saver = Saver.Start(own);
            var last = saver.StandardOutput.ReadLine();
            SpinWait.SpinUntil(() => false, TimeSpan.FromMilliseconds(chance.NextDouble() * 20));
            saver.Kill();
            while (saver.StandardOutput.ReadLine() is { Length: > 0 } line) last = line;
            saver.WaitForExit();

            using var next = Start(own);
            var frame = next.Store.GetInt("FRAME");
            Assert.InRange(frame, int.Parse(last!), int.MaxValue);
            foreach (var key in Saver.Keys) Assert.Equal(Saver.RecordOf(frame, key), next.Store.GetText(key));
            Assert.Equal(frame % 2 == 1, next.Store.Has("ODD"));
        }
    });

    [Fact]
    public void A_damaged_store_loses_only_what_was_damaged_or_came_after_the_last_copy() => DamageStores(24);

    [Fact(Explicit = true)]
    public void Two_hundred_damaged_stores_lose_only_what_was_damaged_or_came_after_the_last_copy() => DamageStores(200);

    void DamageStores(int times)
    {
        const int records = 60, changedLater = 10;
        using (var game = Start())
            for (var i = 0; i < records; i++) game.Store.Set($"key {i:00}", Saver.RecordOf(i, "first"));
        using (var game = Start())
        {
            for (var i = 0; i < changedLater; i++) game.Store.Set($"key {i:00}", Saver.RecordOf(i, "second"));
            game.Store.Set("late", 1);
            game.Frame();
            game.Kill();
        }
        var good = Directory.GetFiles(folder, "save.db*").ToDictionary(path => Path.GetFileName(path), File.ReadAllBytes);
        Parallel.For(0, times, number =>
        {
            var own = Directory.CreateDirectory(Path.Combine(folder, number.ToString())).FullName;
            var chance = new Random(number);
            var spots = chance.Next(1, 6);
            foreach (var (name, content) in good)
                File.WriteAllBytes(Path.Combine(own, name), name == "save.db" ? Damage([.. content], chance, spots) : content);

            using (var game = Start(own))
            {
                var odd = Enumerable.Range(0, records).Count(i => game.Store.GetText($"key {i:00}") is var found
                    && found != Saver.RecordOf(i, "first") && (i >= changedLater || found != Saver.RecordOf(i, "second")));
                Assert.InRange(odd, 0, spots * 2);
                game.Store.Set("new", 1);
            }
            using var next = Start(own);
            Assert.InRange(next.Store.Keys.Count, records + 1, records + 2 + spots);      // a damaged key is one more
            Assert.True(next.Store.Has("new"));
            Assert.False(next.Store.WasDamaged);
        });
    }

    /// <summary>The library takes such a file for a protected one.</summary>
    [Fact]
    public void A_store_whose_head_names_an_unknown_form_is_mended()
    {
        const int writeVersion = 18;
        using (var game = Start()) game.Store.Set("kept", 1);
        var file = Path.Combine(folder, "save.db");
        var content = File.ReadAllBytes(file);
        content[writeVersion] = 200;
        File.WriteAllBytes(file, content);
        using var next = Start();
        Assert.Equal((true, 1), (next.Store.WasDamaged, next.Store.GetInt("kept")));
    }

    static byte[] Damage(byte[] content, Random chance, int spots)
    {
        if (chance.Next(5) == 0) return content[..chance.Next(1, content.Length)];
        if (chance.Next(20) == 0) return [.. "{}"u8];
        for (var spot = 0; spot < spots; spot++)
        {
            var from = chance.Next(content.Length);
            var span = content.AsSpan(from, Math.Min(chance.Next(1, 400), content.Length - from));
            if (chance.Next(2) == 0) span.Clear();
            else chance.NextBytes(span);
        }
        return content;
    }

    [Fact]
    public void A_failed_save_is_tried_again_with_the_next_frames()
    {
        using var game = Start();
        using (var other = new SqliteConnection($"Data Source={Path.Combine(folder, "save.db")};Pooling=False"))
        {
            other.Open();
            using var busy = other.BeginTransaction();
            game.Store.Set("first", 1);
            game.Frame();
            Assert.True(game.Log.Has(LogLevel.Error, "could not be saved"));
        }
        Assert.NotNull(game.Store.Fault);
        game.Store.Set("second", 2);
        game.Run(1);
        Assert.Null(game.Store.Fault);
        game.Kill();
        using var next = Start();
        Assert.Equal(["first", "second"], next.Store.Keys.Order());
    }

    [Fact]
    public void A_second_game_on_the_same_saves_says_so()
    {
        using (var game = Start())
        {
            Assert.Contains(folder, Assert.Throws<DataInUseException>(() => Start()).Message);
            Assert.Same(game, GameProcess.Current);
        }
        Start().Dispose();
    }

    [Fact]
    public void A_written_file_is_read_back_at_once_and_whole_after_the_end()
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
        Assert.Equal(["settings.json"], Directory.GetFiles(Path.Combine(folder, "kit")).Select(Path.GetFileName));
    }
}
