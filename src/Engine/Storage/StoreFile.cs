using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Engine;

/// <summary>
/// The store on the disk. The game's thread only appends to a log, which a killed program does not lose and which waits for no disk.
/// A worker folds the log back into the file from time to time, with a connection of its own.
/// </summary>
sealed class StoreFile : IDisposable
{
    /// <summary>Bytes of changes after which the log is folded back.</summary>
    const int LogLength = 4 << 20;

    /// <summary>The least that a changed value adds to the log.</summary>
    const int PageLength = 4096;

    const string Fold = "PRAGMA wal_checkpoint(PASSIVE)";

    // The first write after a fold begins the log anew, and that one does wait for the disk: so it is not the game that makes it.
    const string BeginLog = "UPDATE folds SET count = count + 1";

    readonly string path;
    readonly SqliteConnection connection;
    readonly sqlite3_stmt begin, commit, rollback, set, delete;
    int written;
    Task folding = Task.CompletedTask;

    /// <summary>Opens the file and reads all it holds. One that cannot be read is put aside, and the game starts with a new one.</summary>
    public static StoreFile Open(string path, Dictionary<string, object> values)
    {
        try
        {
            return new(path, values);
        }
        catch (Exception error) when (IsDamage(error))
        {
            var aside = PutAside(path);
            Log.Error($"The saves could not be read. They are kept as {Path.GetFileName(aside)}, and the game starts anew.", error);
            values.Clear();
            return new(path, values);
        }
    }

    /// <summary>Whether the file's content is to blame. A full disk or a missing right is not: then the saves are good.</summary>
    static bool IsDamage(Exception error) =>
        error is InvalidCastException or SqliteException { SqliteErrorCode: raw.SQLITE_ERROR or raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB };

    StoreFile(string path, Dictionary<string, object> values)
    {
        this.path = path;
        connection = Connect(path);
        try
        {
            Run(connection, """
                PRAGMA journal_mode = WAL;
                PRAGMA wal_autocheckpoint = 0;
                CREATE TABLE IF NOT EXISTS records (key TEXT PRIMARY KEY NOT NULL, value NOT NULL) WITHOUT ROWID;
                CREATE TABLE IF NOT EXISTS folds (count INTEGER NOT NULL);
                INSERT INTO folds SELECT 0 WHERE NOT EXISTS (SELECT * FROM folds);
                """);
            Read(values);
            Run(connection, Fold);
            Run(connection, BeginLog);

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

    /// <summary>Writes the named values, or that they are gone: all of them or, when it throws, none.</summary>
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
                written += PageLength + ((value as string)?.Length ?? 0);
            }
            Run(commit);
        }
        catch
        {
            // Some faults have rolled it back already; the fault itself is what the caller must hear of.
            try { Run(rollback); } catch (SqliteException) { }
            throw;
        }
        if (written < LogLength || !folding.IsCompleted) return;
        written = 0;
        folding = Task.Run(FoldLog);
    }

    public void Dispose()
    {
        ((IAsyncResult)folding).AsyncWaitHandle.WaitOne();
        foreach (var statement in (sqlite3_stmt[])[begin, commit, rollback, set, delete]) statement.Dispose();
        connection.Dispose();
    }

    void Read(Dictionary<string, object> values)
    {
        using var select = connection.CreateCommand();
        select.CommandText = "SELECT key, value FROM records";
        using var rows = select.ExecuteReader();
        while (rows.Read())
        {
            values[rows.GetString(0)] = rows.GetValue(1) switch
            {
                long number => (int)number,
                double number => (float)number,
                string text => text,
                var other => throw new InvalidCastException($"{rows.GetString(0)} holds a {other.GetType().Name}."),
            };
        }
    }

    void FoldLog()
    {
        try
        {
            using var own = Connect(path);
            Run(own, Fold);
            Run(own, BeginLog);
        }
        catch (SqliteException)
        {
            // Nothing is lost: the log stays as it is, and the next time folds it back.
        }
    }

    sqlite3_stmt Prepare(string text)
    {
        Check(raw.sqlite3_prepare_v2(connection.Handle, text, out var statement));
        return statement;
    }

    // The library's own commands wait for at least a second when another program reads the file; a frame cannot.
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

    static string PutAside(string path)
    {
        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged-{number}").First(name => !File.Exists(name));
        File.Move(path, aside);
        foreach (var part in (string[])["-wal", "-shm"])
            if (File.Exists(path + part)) File.Move(path + part, aside + part, overwrite: true);
        return aside;
    }
}
