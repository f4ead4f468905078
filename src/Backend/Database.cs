using System.Data.Common;
using Microsoft.Data.Sqlite;

namespace Lanternhold.Online;

/// <summary>
/// The tables, in a file of SQLite or in a PostgreSQL that many servers share. The rules above are written once, in the SQL that both understand.
/// </summary>
public sealed class Database
{
    /// <summary>A change met another, two waited for each other, two made the same new thing: the database ended one of them, who begins anew.</summary>
    static readonly string[] collisions = ["40001", "40P01", "23505", "42P07", "42710"];

    readonly DbDataSource source;

    /// <summary>What is only in memory lasts as long as somebody is connected.</summary>
    DbConnection? kept;

    /// <summary>SQLite has one writer at a time. Who finds the file busy sleeps long, so writers queue here instead.</summary>
    readonly SemaphoreSlim? writer;

    Database(DbDataSource source, bool isFile) => (this.source, writer) = (source, isFile ? new(1) : null);

    /// <summary>A database that several servers use at once.</summary>
    public static Database Shared(DbDataSource source) => new(source, isFile: false);

    /// <summary>For a club on a file. Each change is on the disk before it is answered, so that even a power cut loses nothing. It costs some milliseconds.</summary>
    public static Database File(string path) => new(new SqliteSource(path, "FULL"), isFile: true);

    /// <summary>
    /// For one player alone, among people who are invented: a power cut may cost him the last seconds, and a damaged file is put aside for a new one.
    /// </summary>
    public static Database Alone(string path)
    {
        // a file answers at once
        if (!IsWhole(path).GetAwaiter().GetResult())
            foreach (var end in new[] { "", "-wal", "-shm" })
                if (System.IO.File.Exists(path + end)) System.IO.File.Move(path + end, $"{path}.damaged{end}", overwrite: true);
        return new(new SqliteSource(path, "NORMAL"), isFile: true);
    }

    /// <summary>Without a file, for as long as the game runs.</summary>
    public static Database Memory()
    {
        var source = new SqliteSource($"memory-{Guid.NewGuid():N}", "OFF", SqliteOpenMode.Memory);
        return new(source, isFile: true) { kept = source.OpenConnection() };
    }

    /// <summary>Nobody asks any more: all is in the one file.</summary>
    public void Close()
    {
        kept?.Dispose();
        if (source is SqliteSource) SqliteConnection.ClearPool(new(source.ConnectionString));
    }

    static async Task<bool> IsWhole(string path)
    {
        try
        {
            using var connection = new SqliteConnection($"{new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }}");
            connection.Open();
            return await connection.First<string>("PRAGMA quick_check(1)") == "ok"
                // scripts that were changed after they had run, or those of a later game: its tables are not the ones that are asked for
                && (await connection.First<int>("SELECT count(*) FROM sqlite_master WHERE name = 'schema_step'") == 0 || !(await connection.All<string>("SELECT name FROM schema_step")).Except(steps.Keys).Any());
        }
        catch (SqliteException cause) when (cause.SqliteErrorCode is 11 or 26) { return false; }
    }

    /// <summary>Ends a query for rows that nobody else may change until this change is done.</summary>
    public string Held => writer == null ? " FOR UPDATE" : "";

    public async Task<T> Read<T>(Func<DbConnection, Task<T>> work)
    {
        await using var connection = await source.OpenConnectionAsync();
        return await work(connection);
    }

    /// <summary>All of it happens or nothing.</summary>
    public async Task<T> Change<T>(Func<DbConnection, Task<T>> work)
    {
        for (var attempt = 1; ; attempt++)
        {
            if (writer != null) await writer.WaitAsync();
            try
            {
                await using var connection = await source.OpenConnectionAsync();
                await using var change = await connection.BeginTransactionAsync();
                var result = await work(connection);
                await change.CommitAsync();
                return result;
            }
            catch (DbException cause) when (collisions.Contains(cause.SqlState) && attempt < 8) { }
            finally { writer?.Release(); }
            await Task.Delay(Random.Shared.Next(10 * attempt));
        }
    }

    /// <summary>
    /// Brings the tables to the newest form: the scripts in each folder, one after the other, each once. Servers that start together take turns.
    /// </summary>
    public async Task Prepare()
    {
        await Change(connection => connection.Execute("CREATE TABLE IF NOT EXISTS schema_step (name text PRIMARY KEY)"));
        var done = await Read(connection => connection.All<string>("SELECT name FROM schema_step"));
        foreach (var step in steps.Keys.Except(done))
            await Change(async connection =>
                await connection.Execute("INSERT INTO schema_step VALUES (@step) ON CONFLICT DO NOTHING", new { step }) == 0 ? 0 : await connection.Execute(steps[step]));
    }

    /// <summary>The scripts in their order. To its name belongs what is in it.</summary>
    static readonly SortedDictionary<string, string> steps = Steps();

    static SortedDictionary<string, string> Steps()
    {
        var (found, scripts) = (new SortedDictionary<string, string>(StringComparer.Ordinal), typeof(Database).Assembly);
        foreach (var name in scripts.GetManifestResourceNames())
        {
            using var script = new StreamReader(scripts.GetManifestResourceStream(name)!);
            var text = script.ReadToEnd().ReplaceLineEndings("\n");
            found[$"{name} {Secret.Hash(text)[..8]}"] = text;
        }
        return found;
    }

    sealed class SqliteSource(string path, string synchronous, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate) : DbDataSource
    {
        /// <summary>Another program that has the file open is waited for, but not for long.</summary>
        readonly string text = $"{new SqliteConnectionStringBuilder { DataSource = path, DefaultTimeout = 5, Mode = mode, Cache = mode == SqliteOpenMode.Memory ? SqliteCacheMode.Shared : SqliteCacheMode.Default }}";

        public override string ConnectionString => text;
        protected override DbConnection CreateDbConnection() => new SqliteConnection(text);

        protected override DbConnection OpenDbConnection()
        {
            var connection = CreateDbConnection();
            connection.Open();
            connection.Execute($"PRAGMA journal_mode = WAL; PRAGMA synchronous = {synchronous}").GetAwaiter().GetResult();
            return connection;
        }

        protected override ValueTask<DbConnection> OpenDbConnectionAsync(CancellationToken stop) => new(OpenDbConnection());
    }
}
