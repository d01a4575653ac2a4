using SQLitePCL;

namespace Lexaloo.Backend;

/// <summary>
/// One connection, used by one thread at a time. What stands in the holes of a text travels beside it as a parameter,
/// never as a part of it.
/// </summary>
public sealed class Database : IDisposable
{
    private const int OpenMode = raw.SQLITE_OPEN_READWRITE | raw.SQLITE_OPEN_CREATE;

    // Somebody may look into the file with another program.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private readonly sqlite3 _connection;
    private readonly Dictionary<string, Statement> _statements = [];

    static Database() => Batteries_V2.Init();

    /// <param name="file">None keeps everything in memory.</param>
    /// <exception cref="DatabaseException">It can't be opened, or isn't one.</exception>
    public Database(string? file = null)
    {
        var code = raw.sqlite3_open_v2(file ?? ":memory:", out _connection, OpenMode, null);
        try
        {
            DatabaseException.ThrowUnlessDone(_connection, code);
            raw.sqlite3_busy_timeout(_connection, (int)Patience.TotalMilliseconds);
            // Without full synchronisation a power cut could lose the last moves.
            if (file != null)
                Script("pragma journal_mode = wal; pragma synchronous = full;");
            // What is deleted is overwritten. The system has the file in memory anyway: half a megabyte of it will do here.
            Script("pragma secure_delete = on; pragma foreign_keys = on; pragma cache_size = -500;");
        }
        catch
        {
            _connection.Dispose();
            throw;
        }
    }

    /// <summary>How many rows were changed since the file was opened.</summary>
    public long Changes { get; private set; }

    /// <returns>How many rows it changed.</returns>
    public int Run(FormattableString sql)
    {
        var statement = Prepare(sql);
        foreach (var _ in statement.Run()) { }
        var changed = statement.IsReadOnly ? 0 : raw.sqlite3_changes(_connection);
        Changes += changed;
        return changed;
    }

    /// <returns>The number of the new row.</returns>
    public long Insert(FormattableString sql)
    {
        Run(sql);
        return raw.sqlite3_last_insert_rowid(_connection);
    }

    public List<T> All<T>(FormattableString sql, Func<Row, T> read) => [.. Prepare(sql).Run().Select(read)];

    public long? Number(FormattableString sql) => First(sql) as long?;

    public string? Text(FormattableString sql) => First(sql) as string;

    /// <summary>Everything that is changed inside is kept together, or not at all.</summary>
    /// <param name="keep">Whether the outcome is to be kept.</param>
    public T InTransaction<T>(Func<T> work, Predicate<T> keep)
    {
        Run($"begin");
        var isKept = false;
        try
        {
            var outcome = work();
            if (keep(outcome))
            {
                Run($"commit");
                isKept = true;
            }
            return outcome;
        }
        finally
        {
            // A full disk may have ended the transaction already.
            if (!isKept && raw.sqlite3_get_autocommit(_connection) == 0)
                Run($"rollback");
        }
    }

    /// <summary>What was deleted is still in the file's log until that is written anew.</summary>
    internal void ForgetDeleted() => Script("pragma wal_checkpoint(truncate)");

    /// <summary>Runs statements that are part of the program.</summary>
    internal void Script(string statements) =>
        DatabaseException.ThrowUnlessDone(_connection, raw.sqlite3_exec(_connection, statements));

    public void Dispose()
    {
        foreach (var statement in _statements.Values)
            statement.Dispose();
        _connection.Dispose();
    }

    private object? First(FormattableString sql) => Prepare(sql).Run().Select(static row => row[0]).FirstOrDefault();

    private Statement Prepare(FormattableString sql)
    {
        if (!_statements.TryGetValue(sql.Format, out var statement))
        {
            var names = Enumerable.Range(1, sql.ArgumentCount).Select(number => $"?{number}").ToArray<object>();
            statement = new Statement(_connection, string.Format(null, sql.Format, names));
            _statements.Add(sql.Format, statement);
        }
        for (var i = 0; i < sql.ArgumentCount; i++)
            statement.Bind(i + 1, sql.GetArgument(i));
        return statement;
    }
}
