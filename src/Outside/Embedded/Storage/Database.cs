using Lumavale.Outside.PlayFab;
using Microsoft.Data.Sqlite;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// The backend's SQLite file. Values reach SQL only as parameters, numbered from $1. A file that is damaged or written by a newer game is never changed.
/// </summary>
sealed class Database : IDisposable
{
    public const string FileName = "backend.db";

    /// <summary>Each step leads to the next version of the schema; a step that has been released is never changed.</summary>
    static readonly string[] schema =
    [
        """
        CREATE TABLE players (number INTEGER PRIMARY KEY AUTOINCREMENT, id TEXT UNIQUE, document TEXT);
        CREATE TABLE logins (kind TEXT, hash TEXT, player TEXT NOT NULL, PRIMARY KEY (kind, hash)) WITHOUT ROWID;
        CREATE TABLE sessions (hash TEXT PRIMARY KEY, kind TEXT NOT NULL, player TEXT NOT NULL, expires INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE answers (number INTEGER PRIMARY KEY, player TEXT NOT NULL, request TEXT NOT NULL, answer TEXT NOT NULL, UNIQUE (player, request));
        CREATE TABLE orders (id TEXT PRIMARY KEY) WITHOUT ROWID;
        CREATE TABLE scores (version INTEGER, player TEXT, score INTEGER NOT NULL, PRIMARY KEY (version, player)) WITHOUT ROWID;
        CREATE TABLE files (player TEXT, name TEXT, content TEXT, download TEXT, pending TEXT, upload TEXT, PRIMARY KEY (player, name));
        """,
    ];

    /// <summary>The endings of the database file and of the two files that SQLite keeps beside it.</summary>
    static readonly string[] endings = ["", "-wal", "-shm"];

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];

    Database(string file) =>
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 5 }.ToString());

    public static Database Open(string file)
    {
        if (!Path.Exists(file)) Make(file);
        // An empty file is a damaged one. Opening it would create a new player without a word.
        if (new FileInfo(file) is { Exists: true, Length: 0 }) throw Refusal.Damaged("it is empty");
        return OpenAny(file);
    }

    /// <summary>Fills the database under another name and then renames it, so a program that is killed meanwhile leaves no half-made file.</summary>
    static void Make(string file)
    {
        string aside = file + ".new";
        foreach (string ending in endings) File.Delete(aside + ending);
        OpenAny(aside).Dispose();
        SetAside(file); // an old journal without its database would be applied to the new one
        File.Move(aside, file);
    }

    static Database OpenAny(string file)
    {
        var database = new Database(file);
        try
        {
            database.connection.Open();
            database.Upgrade(database.CheckedVersion());
            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>Renames a closed database, together with its journal, and returns the new name. Files that were set aside before are kept.</summary>
    public static string SetAside(string file)
    {
        string aside = Enumerable.Range(1, int.MaxValue).Select(number => Path.ChangeExtension(file, $"damaged-{number}.db")).First(name => !File.Exists(name));
        foreach (string ending in endings)
            if (File.Exists(file + ending)) File.Move(file + ending, aside + ending, overwrite: true);
        return aside;
    }

    /// <summary>When this returns, the work is on the disk; when it throws, nothing has changed.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            var result = work();
            Run("COMMIT");
            return result;
        }
        finally
        {
            // After some errors, a full disk among them, SQLite has rolled back by itself.
            bool isStillOpen = SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0;
            if (isStillOpen) Run("ROLLBACK");
        }
    }

    /// <summary>Returns the number of changed rows.</summary>
    public int Run(string sql, params object?[] values) => Command(sql, values).ExecuteNonQuery();

    public string? Text(string sql, params object?[] values) => Command(sql, values).ExecuteScalar() as string;

    public long? Number(string sql, params object?[] values) => Command(sql, values).ExecuteScalar() as long?;

    public List<T> Rows<T>(Func<SqliteDataReader, T> read, string sql, params object?[] values)
    {
        using var reader = Command(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    public void Dispose()
    {
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
    }

    /// <summary>The version of the file's schema. Throws when the file must not be used, and never writes.</summary>
    int CheckedVersion()
    {
        long version = Number("PRAGMA user_version") ?? 0;
        if (version > schema.Length)
            throw Refusal.Trouble(PlayFabErrorCode.StorageTooNew, $"{FileName} was written by a newer version of the game and is left as it is");
        if (version < 0 || (version == 0 && Number("SELECT count(*) FROM sqlite_schema") > 0)) throw Refusal.Damaged("it is another program's");
        string? finding = Text("PRAGMA quick_check(1)");
        if (finding != "ok") throw Refusal.Damaged(finding ?? "");
        return (int)version;
    }

    void Upgrade(int version)
    {
        // With these settings a commit is one write and one flush, and deleted data leaves no trace in the file.
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA secure_delete = ON");
        if (version < schema.Length) InTransaction(() => Run($"{string.Concat(schema[version..])} PRAGMA user_version = {schema.Length}"));
    }

    SqliteCommand Command(string sql, object?[] values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = new SqliteCommand(sql, connection);
            commands[sql] = command;
        }
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }
}
