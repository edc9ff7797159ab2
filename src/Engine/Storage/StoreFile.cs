using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Engine;

/// <summary>
/// Keeps the saves in an SQLite file. The game's thread only appends changes to a log, so it never waits for the disk. Every few minutes a worker
/// folds the log into the file. If a part of the log is damaged, SQLite ignores this part and all later changes. So values never come from different
/// moments.
/// </summary>
sealed class StoreFile : IDisposable
{
    const int PageBytes = 4096;

    /// <summary>How often a fold is repeated if the game writes meanwhile. After that, the log simply goes on.</summary>
    const int MostFolds = 5;

    /// <summary>Damaged saves are kept for support. Before another is added, the oldest files are deleted until this many remain.</summary>
    const int MostDamagedFiles = 6;

    /// <summary>The endings of the files in which SQLite keeps a store: the store itself, its log, and the log's index.</summary>
    static readonly string[] parts = ["", "-wal", "-shm"];

    readonly string path;
    readonly SqliteConnection connection;
    readonly sqlite3_stmt begin, commit, rollback, set, delete;

    /// <summary>Reads all values. A damaged file is replaced by a new one, which keeps the values that can still be read.</summary>
    /// <param name="copy">returns the backup copy, which supplies the values that were lost</param>
    public static (StoreFile File, bool WasDamaged) Open(string path, Dictionary<string, object> values, Func<Dictionary<string, object>> copy)
    {
        try
        {
            try
            {
                if (IsEmpty(path) && copy().Count > 0) throw new InvalidDataException("The file is empty or missing.");
                if (HasForeignLog(path)) throw new InvalidDataException("The log of the latest changes belongs to another file.");
                return (new(path, values), false);
            }
            catch (Exception error) when (IsDamage(error) || IsReadOnly(error) && MayWrite(path))
            {
                Repair(path, copy(), error);
                values.Clear();
                return (new(path, values), true);
            }
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            throw new DataUnavailableException(path, error);
        }
    }

    /// <summary>Replaces the damaged file when the new one is complete, so nothing is lost if the repair fails or the game is killed.</summary>
    static void Repair(string path, Dictionary<string, object> copied, Exception error)
    {
        var aside = CopyAside(path);
        if (HasForeignLog(aside)) File.Move(aside + "-wal", aside + ".log");
        var values = ReadDamaged(aside, copied.Keys);
        var read = values.Count;
        foreach (var (key, value) in copied)
            if (!values.TryGetValue(key, out var own) || StoreCopy.IsRecord(value) && !StoreCopy.IsRecord(own))
                values[key] = value;

        var repaired = path + ".repaired";
        foreach (var part in parts) File.Delete(repaired + part);
        using (var file = new StoreFile(repaired, [])) file.Write(values.Keys, values);
        File.Move(repaired, path, overwrite: true);
        foreach (var part in parts[1..]) File.Delete(path + part);
        Log.Error($"The saves were damaged. They are kept as {Path.GetFileName(aside)}. "
            + $"{read} values could be read from the damaged file, and {copied.Count} from the backup copy.", error);
    }

    /// <summary>A file of one page has no records yet: the game was killed while it created the file.</summary>
    static bool IsEmpty(string path) => !File.Exists(path) || new FileInfo(path).Length <= PageBytes;

    /// <summary>
    /// Whether the log belongs to another store, or to a later state of this one. SQLite would take over its changes all the same. In a log that
    /// belongs to the file, the store's id is the same, or higher by 1: see <see cref="Fold"/>.
    /// </summary>
    static bool HasForeignLog(string path)
    {
        if (IsEmpty(path) || !File.Exists(path + "-wal")) return false;
        try
        {
            var file = "file:" + Uri.EscapeDataString(path);
            using var withoutLog = Connect(file + "?immutable=1");
            using var withLog = Connect(file + "?mode=ro");
            return ReadId(withoutLog) is not 0 and var id && ReadId(withLog) - id is not (0 or 1);
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            return false;
        }
    }

    static bool IsDamage(Exception error) => error switch
    {
        SqliteException { SqliteExtendedErrorCode: raw.SQLITE_IOERR_SHORT_READ } => true,
        SqliteException fault => fault.SqliteErrorCode is not (raw.SQLITE_PERM or raw.SQLITE_BUSY or raw.SQLITE_LOCKED or raw.SQLITE_NOMEM
            or raw.SQLITE_READONLY or raw.SQLITE_IOERR or raw.SQLITE_FULL or raw.SQLITE_CANTOPEN or raw.SQLITE_AUTH),
        _ => error is not (IOException or UnauthorizedAccessException),
    };

    /// <summary>Whether SQLite reports that the file is read-only. SQLite also reports this for some damaged files.</summary>
    static bool IsReadOnly(Exception error) => error is SqliteException { SqliteExtendedErrorCode: raw.SQLITE_READONLY };

    static bool MayWrite(string path)
    {
        try
        {
            using var file = File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    StoreFile(string path, Dictionary<string, object> values)
    {
        this.path = path;
        var isNew = IsEmpty(path);
        connection = Connect(path);
        try
        {
            if (!isNew) ThrowIfDamaged();
            Run(connection, "PRAGMA journal_mode = WAL; PRAGMA wal_autocheckpoint = 0");
            // This must be a command of its own. A command hides errors that come after its first result.
            Run(connection, "CREATE TABLE IF NOT EXISTS records (key TEXT PRIMARY KEY NOT NULL, value NOT NULL) WITHOUT ROWID");
            Read(values);
            if (ReadId(connection) == 0) WriteId(connection, RandomNumberGenerator.GetInt32(1, int.MaxValue / 2));
            Fold(connection);

            begin = Prepare("BEGIN IMMEDIATE");
            commit = Prepare("COMMIT");
            rollback = Prepare("ROLLBACK");
            set = Prepare("INSERT INTO records VALUES (?, ?) ON CONFLICT DO UPDATE SET value = excluded.value");
            delete = Prepare("DELETE FROM records WHERE key = ?");
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Saves the values of these keys, and deletes the keys that have no value. If one change fails, none is made.</summary>
    public void Write(IReadOnlyCollection<string> keys, Dictionary<string, object> values)
    {
        Run(begin);
        try
        {
            foreach (var key in keys)
            {
                var statement = values.TryGetValue(key, out var value) ? set : delete;
                raw.sqlite3_bind_text(statement, 1, key);
                if (value is string text) raw.sqlite3_bind_text(statement, 2, text);
                else if (value is int number) raw.sqlite3_bind_int(statement, 2, number);
                else if (value is float part) raw.sqlite3_bind_double(statement, 2, part);
                Run(statement);
            }
            Run(commit);
        }
        catch
        {
            // This fails if SQLite has already rolled back by itself.
            try { Run(rollback); } catch (SqliteException) { }
            throw;
        }
    }

    /// <returns>the path of the copy</returns>
    public string CopyTo(string ending)
    {
        var copy = NewName($"{path}.{ending}");
        using var command = connection.CreateCommand();
        command.CommandText = "VACUUM INTO $copy";
        command.Parameters.AddWithValue("$copy", copy);
        command.ExecuteNonQuery();
        return copy;
    }

    public void Dispose()
    {
        foreach (var statement in (sqlite3_stmt[])[begin, commit, rollback, set, delete]) statement.Dispose();
        connection.Dispose();
    }

    void ThrowIfDamaged()
    {
        using var check = connection.CreateCommand();
        check.CommandText = "SELECT count(*) FROM sqlite_master WHERE name = 'records'";
        if (check.ExecuteScalar() is not 1L) throw new InvalidDataException("The file has no records.");
        check.CommandText = "PRAGMA quick_check(1)";
        if (check.ExecuteScalar() is not "ok" and var fault) throw new InvalidDataException($"{fault}");
    }

    /// <returns>0 if the store has no id yet</returns>
    static long ReadId(SqliteConnection connection) => Ask(connection, "PRAGMA user_version");

    static void WriteId(SqliteConnection connection, long id) => Run(connection, $"PRAGMA user_version = {id}");

    void Read(Dictionary<string, object> values)
    {
        using var select = connection.CreateCommand();
        select.CommandText = "SELECT key, value FROM records";
        using var rows = select.ExecuteReader();
        while (rows.Read()) values[rows.GetString(0)] = ReadValue(rows);
    }

    static object ReadValue(SqliteDataReader row) => row.GetValue(1) switch
    {
        long number => (int)number,
        double number => (float)number,
        string text => text,
        var other => throw new InvalidCastException($"{row.GetString(0)} holds a {other.GetType().Name}."),
    };

    /// <summary>
    /// Reads as much as possible from a damaged file: first from the start up to the damage, then from the end back to the damage. Known keys that
    /// are still missing are then tried one by one.
    /// </summary>
    static Dictionary<string, object> ReadDamaged(string path, IReadOnlyCollection<string> knownKeys)
    {
        var values = new Dictionary<string, object>();
        try
        {
            using var damaged = Connect(path);
            ReadUntilFault(damaged, "SELECT key, value FROM records ORDER BY key", null, values);
            ReadUntilFault(damaged, "SELECT key, value FROM records ORDER BY key DESC", null, values);
            foreach (var key in knownKeys)
                if (!values.ContainsKey(key)) ReadUntilFault(damaged, "SELECT key, value FROM records WHERE key = $key", key, values);
        }
        catch (SqliteException)
        {
            // The file is too damaged to be opened.
        }
        return values;
    }

    static void ReadUntilFault(SqliteConnection damaged, string text, string? key, Dictionary<string, object> values)
    {
        try
        {
            using var select = damaged.CreateCommand();
            select.CommandText = text;
            if (key != null) select.Parameters.AddWithValue("$key", key);
            using var rows = select.ExecuteReader();
            while (rows.Read()) values.TryAdd(rows.GetString(0), ReadValue(rows));
        }
        catch (Exception fault) when (fault is SqliteException or InvalidCastException or InvalidOperationException or ArgumentException)
        {
            // The rows before the fault are kept.
        }
    }

    /// <summary>Waits for the disk, so call this on a worker thread.</summary>
    public void FoldLog()
    {
        try
        {
            using var own = Connect(path);
            Fold(own);
        }
        catch (SqliteException)
        {
            // Nothing is lost. The changes stay in the log, and the next fold tries again.
        }
    }

    /// <summary>Copies the log's changes into the file, and begins the log anew.</summary>
    static void Fold(SqliteConnection connection)
    {
        // A passive fold lets the game go on writing while it waits for the disk. If the game has written, the next fold copies that, too.
        var hasAll = false;
        for (var folds = 0; folds < MostFolds && !hasAll; folds++)
        {
            var version = Ask(connection, "PRAGMA data_version");
            Run(connection, "PRAGMA wal_checkpoint(PASSIVE)");
            hasAll = Ask(connection, "PRAGMA data_version") == version;
        }
        // This command would copy the rest while the game waits, so it must not run before all is copied.
        if (!hasAll || Ask(connection, "PRAGMA wal_checkpoint(RESTART)") != 0) return;
        // The first write after a fold is slow, because it waits for the disk. With this small write, the game's own writes stay fast. The log gets
        // the file's id plus 1. So it can't be mistaken for the log of an older backup of the file.
        WriteId(connection, ReadId(connection) + 1);
    }

    sqlite3_stmt Prepare(string text)
    {
        Check(raw.sqlite3_prepare_v2(connection.Handle, text, out var statement));
        return statement;
    }

    // SqliteCommand would make the game wait a second or more for a busy file.
    void Run(sqlite3_stmt statement)
    {
        var result = raw.sqlite3_step(statement);
        raw.sqlite3_reset(statement);
        if (result != raw.SQLITE_DONE) Check(result);
    }

    void Check(int result)
    {
        if (result != raw.SQLITE_OK) throw new SqliteException(raw.sqlite3_errmsg(connection.Handle).utf8_to_string(), result);
    }

    static SqliteConnection Connect(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        Run(connection, "PRAGMA busy_timeout = 100; PRAGMA synchronous = NORMAL;");
        return connection;
    }

    static void Run(SqliteConnection connection, string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    /// <returns>the first number of the answer</returns>
    static long Ask(SqliteConnection connection, string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        return (long)command.ExecuteScalar()!;
    }

    static string CopyAside(string path)
    {
        var folder = Path.GetDirectoryName(path)!;
        foreach (var old in Directory.GetFiles(folder, Path.GetFileName(path) + ".damaged-*").OrderByDescending(File.GetLastWriteTimeUtc)
            .Skip(MostDamagedFiles))
            File.Delete(old);
        var aside = NewName(path + ".damaged");
        foreach (var part in parts[..2])
            if (File.Exists(path + part)) File.Copy(path + part, aside + part, overwrite: true);
        return aside;
    }

    static string NewName(string path) => Enumerable.Range(1, int.MaxValue).Select(number => $"{path}-{number}").First(name => !File.Exists(name));
}
