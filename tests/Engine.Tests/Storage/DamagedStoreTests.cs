/*
 * Damages the files of a store in many ways and checks what the next start can still recover. A
 * test usually saves through one GameProcess, closes or kills it, alters save.db, its -wal log or
 * its .copy on disk, and starts another on the same folder. WasDamaged then tells whether a repair
 * took place, and the stored values show what survived. The tests depend on each game being closed
 * before its files are changed, apart from those that copy files out of a running game.
 */
namespace Engine.Tests;

public sealed class DamagedStoreTests : IDisposable
{
    /// <summary>
    /// The name contains a space, an accent, # and %41, which would be misread if the path were
    /// ever treated as a URI without escaping.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("Zoë's saves #1 %41-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    GameProcess Start(string? within = null) => new(new() { DataFolder = within ?? folder });

    [Fact]
    public void Damaged_stores_keep_most_of_their_records() => DamageStores(24);

    [Fact(Explicit = true)]
    public void Two_hundred_damaged_stores_keep_most_of_their_records() => DamageStores(200);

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
            // Killing after the frame leaves the later changes in the log, so the damaged stores
            // have a log to deal with as well.
            game.Kill();
        }
        var good = Directory.GetFiles(folder, "save.db*").ToDictionary(path => Path.GetFileName(path), File.ReadAllBytes);
        Parallel.For(0, times, number =>
        {
            var own = Directory.CreateDirectory(Path.Combine(folder, number.ToString())).FullName;
            // The number seeds the damage, so a failing store can be produced again.
            var chance = new Random(number);
            var spots = chance.Next(1, 6);
            foreach (var (name, content) in good)
                File.WriteAllBytes(Path.Combine(own, name), name == "save.db" ? Damage([.. content], chance, spots) : content);

            using (var game = Start(own))
            {
                // A record is odd if it is missing or has a text that was never stored under its
                // key. For the first 10 keys both the old and the new text count as good. Each
                // damaged spot may cost two records.
                var odd = Enumerable.Range(0, records).Count(i => game.Store.GetText($"key {i:00}") is var found
                    && found != Saver.RecordOf(i, "first") && (i >= changedLater || found != Saver.RecordOf(i, "second")));
                Assert.InRange(odd, 0, spots * 2);
                game.Store.Set("new", 1);
            }
            using var next = Start(own);
            // The undamaged store would hold 62 keys: the 60 records, "late" and "new".
            Assert.InRange(next.Store.Keys.Count, records + 1, records + 2 + spots);      // a damaged key may be read as a new key
            Assert.True(next.Store.Has("new"));
            // The repair must last: the following start finds a sound store.
            Assert.False(next.Store.WasDamaged);
        });
    }

    [Fact]
    public void A_store_with_an_unknown_version_in_its_header_is_repaired()
    {
        SaveWithUnknownVersion();
        using var next = Start();
        Assert.Equal((true, 1), (next.Store.WasDamaged, next.Store.GetInt("kept")));
    }

    [Fact]
    public void ARepairThatFailsLosesNothing()
    {
        SaveWithUnknownVersion();
        var copy = Path.Combine(folder, "save.db.copy");
        // An empty copy cannot supply the record, so it must still be in save.db after the failed
        // repair.
        File.WriteAllBytes(copy, []);
        // Another program is reading the copy.
        using (File.Open(copy, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Throws<DataUnavailableException>(() => Start());
        using var next = Start();
        Assert.Equal((true, 1), (next.Store.WasDamaged, next.Store.GetInt("kept")));
    }

    [Fact]
    public void ASoundStoreNeedsNoCopy()
    {
        using (var game = Start()) game.Store.Set("kept", 1);
        // Opening requires that the first session has left a copy. The lock lasts through the
        // start, the save and the closing of the second game, none of which may depend on the
        // copy.
        using (File.Open(Path.Combine(folder, "save.db.copy"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (var game = Start())
        {
            Assert.Empty(game.Store.GetMissingTexts());
            game.Store.Set("new", 1);
        }
        using var next = Start();
        Assert.Equal(["kept", "new"], next.Store.Keys.Order());
    }

    void SaveWithUnknownVersion()
    {
        // In the SQLite header, byte 18 is the write version, which is 1 or 2 in a known format.
        const int writeVersion = 18;
        using (var game = Start()) game.Store.Set("kept", 1);
        var file = Path.Combine(folder, "save.db");
        var content = File.ReadAllBytes(file);
        content[writeVersion] = 200;
        File.WriteAllBytes(file, content);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEmptyOrMissingStoreIsRestoredFromTheCopy(bool isMissing)
    {
        using (var game = Start()) game.Store.Set("kept", 1);
        var file = Path.Combine(folder, "save.db");
        if (isMissing) File.Delete(file);
        else File.WriteAllBytes(file, []);
        for (var start = 0; start < 2; start++)
        {
            using var next = Start();
            // Only the first start reports damage. The second finds the restored file, with the
            // record still in it.
            Assert.Equal((start == 0, 1), (next.Store.WasDamaged, next.Store.GetInt("kept")));
        }
    }

    /// <summary>After a power cut, the log may lack some of its last pages. The purse must not come from another moment than the bag.</summary>
    [Fact]
    public void ADamagedLogLosesWhatFollowsTheDamageAndMixesNothing()
    {
        const int frames = 240, pageBytes = 4096;
        var log = KillGame(folder, frames);
        for (var cut = 0; cut < 10; cut++)
        {
            var own = Directory.CreateDirectory(Path.Combine(folder, $"{cut}")).FullName;
            var (found, chance) = (log.ToArray(), new Random(cut));
            // The first half of the log stays whole. Behind it about one block in ten is zeroed,
            // as if it had never reached the disk.
            for (var at = log.Length / 2; at < log.Length - pageBytes; at += pageBytes)
                if (chance.Next(10) == 0) found.AsSpan(at, pageBytes).Clear();
            File.Copy(Path.Combine(folder, "save.db"), Path.Combine(own, "save.db"));
            File.WriteAllBytes(Path.Combine(own, "save.db-wal"), found);
            using var next = Start(own);
            // Each text begins with its frame number, so a single distinct number proves that all
            // keys come from the same frame.
            var frame = Assert.Single(Saver.Keys.Select(key => next.Store.GetText(key)!.Split(' ')[0]).Distinct());
            Assert.InRange(int.Parse(frame), frames / 3, frames);
        }
    }

    [Fact]
    public void TheLogIsFoldedIntoTheFileBeforeTheCopyIsWritten()
    {
        var withoutLog = Directory.CreateDirectory(Path.Combine(folder, "without log")).FullName;
        using (var game = Start())
        {
            game.Store.Set("early", 1);
            game.Run(61);
            // The copy is awaited while the game is still open, so closing the store cannot be
            // what folds the log.
            Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(folder, "save.db.copy")), TimeSpan.FromSeconds(10)));
            // Only save.db is taken along, so "early" is found later only if it had already left
            // the log.
            File.Copy(Path.Combine(folder, "save.db"), Path.Combine(withoutLog, "save.db"));
        }
        using var next = Start(withoutLog);
        Assert.True(next.Store.Has("early"));
    }

    [Fact]
    public void TheLogOfAnotherPlayerReplacesNothing()
    {
        using (var game = Start()) game.Store.Set("mine", 1);
        var log = KillGame(Path.Combine(folder, "other"), frames: 3);
        File.WriteAllBytes(Path.Combine(folder, "save.db-wal"), log);
        using var next = Start();
        // Both logs have the same name and format, so the store has to notice that this one
        // belongs to a different file.
        Assert.Equal(["mine"], next.Store.Keys);
        Assert.True(next.Store.WasDamaged);
    }

    [Fact]
    public void ARestoredBackupIsNotMixedWithALaterLog()
    {
        const int records = 60;
        var file = Path.Combine(folder, "save.db");
        byte[] backup = [], log = [];
        for (var session = 0; session < 4; session++)
        {
            using (var game = Start())
            {
                // Session 0 writes all 60 keys. The later ones overwrite some: session 1 takes 1,
                // 7, 13 and so on, session 3 takes 3, 19, 35 and 51.
                for (var i = session; i < records; i += 1 + session * 5) game.Store.Set($"key {i}", Saver.RecordOf(i, $"session{session}"));
                game.Frame();
                // The log is read before the game closes. The one from session 3 remains in the
                // variable at the end.
                log = File.ReadAllBytes(file + "-wal");
            }
            if (session == 0) backup = File.ReadAllBytes(file);
        }
        // The last session was killed, so its log is still there.
        File.WriteAllBytes(file, backup);
        File.WriteAllBytes(file + "-wal", log);
        using var next = Start();
        // A single key from a later session would mean that the newer log was applied to the older
        // file.
        Assert.Equal(records, next.Store.Keys.Count(key => next.Store.GetText(key)!.Contains("session0")));
    }

    /// <summary>Leaves the files as if the whole program had been killed.</summary>
    /// <returns>the log with the changes that are not in the store's file yet</returns>
    byte[] KillGame(string within, int frames)
    {
        // The first start creates the store and closes it, so the log of the second holds only the
        // changes made below.
        Start(within).Dispose();
        using var game = Start(within);
        for (var frame = 1; frame <= frames; frame++)
        {
            foreach (var key in Saver.Keys) game.Store.Set(key, Saver.RecordOf(frame, key));
            game.Frame();
        }
        var file = Path.Combine(within, "save.db");
        // Both files are read while the game still runs. Putting the old bytes back after Kill
        // undoes anything that closing within this living process did to the file.
        var (saved, log) = (File.ReadAllBytes(file), File.ReadAllBytes(file + "-wal"));
        game.Kill();
        File.WriteAllBytes(file, saved);
        return log;
    }

    static byte[] Damage(byte[] content, Random chance, int spots)
    {
        // One file in five is cut short, and one in twenty of the rest becomes a tiny text file.
        // The others get their spots overwritten in place.
        if (chance.Next(5) == 0) return content[..chance.Next(1, content.Length)];
        if (chance.Next(20) == 0) return [.. "{}"u8];
        for (var spot = 0; spot < spots; spot++)
        {
            var from = chance.Next(content.Length);
            // A spot is 1 to 399 bytes long and stops at the end of the file: from byte 900 of
            // 1000, a length of 300 becomes 100.
            var span = content.AsSpan(from, Math.Min(chance.Next(1, 400), content.Length - from));
            if (chance.Next(2) == 0) span.Clear();
            else chance.NextBytes(span);
        }
        return content;
    }
}
