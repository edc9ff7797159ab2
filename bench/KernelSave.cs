/*
 * Times saving a wallet, an inventory and equipment through the game's storage, then writing the
 * same records with plain SQLite. Both measurements change the same three objects before each
 * round, outside the timing. Only the ratio of the two medians is held against a goal; the times
 * themselves are just printed.
 */
using Game;
using Microsoft.Data.Sqlite;

namespace Bench;

/// <summary>Measures how long the game takes to save three records, and how long the database library alone takes to write them.</summary>
static class KernelSave
{
    /// <summary>
    /// Measure repeats this warm-up, at most 15 times, until the runtime compiles no new methods.
    /// </summary>
    const int WarmUp = 20000;
    const int Rounds = 5000;
    const double MostTimesBare = 1.5;

    /// <summary>
    /// Write pairs these with its texts by index, so the serialized records must keep this order:
    /// wallet, inventory, equipment.
    /// </summary>
    static readonly string[] keys = ["CURRENCIES_STORAGE", "PLAYER INVENTORY", "PLAYER_EQUIPMENT"];

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("bench-save-").FullName;
        try
        {
            using var game = new GameProcess(new() { DataFolder = folder });
            using var bare = new BareStore(Path.Combine(folder, "bare.db"));
            var wallet = new CurrencyData { cash = 12500, gems = 340, wrenches = 7, pistolParts = 61 };
            var inventory = new Inventory.Data { weapons = [.. Enumerable.Range(1, 8).Select(MakeWeapon)], slotCount = 30, slotCountGear = 30 };
            var equipment = new Equipment.Data { loadouts = [new() { weapons = [.. inventory.weapons!.Select(weapon => weapon.uuid)] }] };

            // Gives each round other values than the one before, so no round saves unchanged
            // records.
            void Change()
            {
                wallet.cash++;
                inventory.slotCount++;
                equipment.activeLoadout++;
            }

            var saved = new Measure(() =>
            {
                GameStorage.Save(wallet, keys[0]);
                GameStorage.Save(inventory, keys[1]);
                GameStorage.Save(equipment, keys[2]);
                game.Store.Commit();
            }, Rounds, warmUp: WarmUp, before: Change);

            string[] texts = [];
            var written = new Measure(() => bare.Write(texts), Rounds, warmUp: WarmUp, before: () =>
            {
                Change();
                // Serializing here keeps it out of the bare time. The work captures the variable,
                // not its first empty array, so it sees these texts.
                texts = [GameStorage.Serialize(wallet), GameStorage.Serialize(inventory), GameStorage.Serialize(equipment)];
            });

            Console.WriteLine($"Saving three records, p99: {saved.P99:0.000} ms, with the database library alone {written.P99:0.000} ms.");
            Console.WriteLine($"Saving three records, median: {saved.Median:0.000} ms, with the database library alone {written.Median:0.000} ms.");
            Measure.Report("saving records, compared with the database library alone", saved.Median / written.Median, MostTimesBare, "times");
        }
        finally
        {
            // Both stores are declared inside the try block, so they are disposed before their
            // folder is deleted.
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// The number fills the first eight digits of the id, so 3 gives
    /// 00000003-0000-4000-8000-000000000000 and the eight weapons stay distinct.
    /// </summary>
    static ItemWeapon MakeWeapon(int number) => new()
    {
        uuid = $"{number:D8}-0000-4000-8000-000000000000",
        weaponID = (WeaponId)number,
        rarity = Rarity.RARE,
        itemLevel = number,
    };

    /// <summary>Writes records with the database library alone, using the same settings as the game.</summary>
    sealed class BareStore : IDisposable
    {
        readonly SqliteConnection connection;
        readonly SqliteCommand set;

        public BareStore(string path)
        {
            // Without pooling, disposing the connection closes the file instead of keeping it open
            // for reuse.
            connection = new($"Data Source={path};Pooling=False");
            connection.Open();
            using var prepare = connection.CreateCommand();
            // A wal_autocheckpoint of 0 turns automatic checkpoints off, so no commit also has to
            // copy the log into the database file.
            prepare.CommandText = """
                PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0;
                CREATE TABLE records (key TEXT PRIMARY KEY NOT NULL, value NOT NULL) WITHOUT ROWID;
                """;
            prepare.ExecuteNonQuery();
            set = connection.CreateCommand();
            // The key is the primary key, so later rounds replace the same three rows and the
            // table doesn't grow.
            set.CommandText = "REPLACE INTO records VALUES ($key, $value)";
            set.Parameters.Add("$key", SqliteType.Text);
            set.Parameters.Add("$value", SqliteType.Text);
        }

        public void Write(string[] texts)
        {
            using var transaction = connection.BeginTransaction();
            // The library refuses to execute a command whose transaction isn't the connection's
            // current one, so this is set anew for each write.
            set.Transaction = transaction;
            for (var i = 0; i < texts.Length; i++)
            {
                set.Parameters[0].Value = keys[i];
                set.Parameters[1].Value = texts[i];
                set.ExecuteNonQuery();
            }
            transaction.Commit();
        }

        public void Dispose()
        {
            set.Dispose();
            connection.Dispose();
        }
    }
}
