using Microsoft.Data.Sqlite;

namespace Lexaloo.Backend;

/// <summary>
/// One connection, used by one thread at a time. What stands in the holes of a text travels beside it as a parameter,
/// never as a part of it.
/// </summary>
public sealed class Database : IDisposable
{
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    /// <param name="file">None keeps everything in memory.</param>
    public Database(string? file = null)
    {
        _connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = file ?? ":memory:", Pooling = false }.ToString()
        );
        _connection.Open();
        // Without full synchronisation a power cut could lose the last moves. What is deleted is overwritten.
        if (file != null)
            Script("pragma journal_mode = wal; pragma synchronous = full;");
        Script("pragma secure_delete = on; pragma foreign_keys = on;");
    }

    /// <summary>How many rows were changed since the file was opened.</summary>
    public long Changes { get; private set; }

    /// <returns>How many rows it changed.</returns>
    public int Run(FormattableString sql)
    {
        var changed = Math.Max(0, Prepare(sql).ExecuteNonQuery());
        Changes += changed;
        return changed;
    }

    /// <returns>The number of the new row.</returns>
    public long Insert(FormattableString sql)
    {
        Run(sql);
        return Number($"select last_insert_rowid()") ?? 0;
    }

    public List<T> All<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        var rows = new List<T>();
        using var reader = Prepare(sql).ExecuteReader();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    public long? Number(FormattableString sql) => Prepare(sql).ExecuteScalar() as long?;

    public string? Text(FormattableString sql) => Prepare(sql).ExecuteScalar() as string;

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
            if (!isKept && SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) == 0)
                Run($"rollback");
        }
    }

    /// <summary>What was deleted is still in the file's log until that is written anew.</summary>
    internal void ForgetDeleted() => Script("pragma wal_checkpoint(truncate)");

    /// <summary>Runs statements that are part of the program.</summary>
    internal void Script(string statements)
    {
        using var command = _connection.CreateCommand();
        command.CommandText = statements;
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        foreach (var command in _commands.Values)
            command.Dispose();
        _connection.Dispose();
    }

    private SqliteCommand Prepare(FormattableString sql)
    {
        if (!_commands.TryGetValue(sql.Format, out var command))
        {
            command = _connection.CreateCommand();
            var names = Enumerable.Range(1, sql.ArgumentCount).Select(number => $"?{number}").ToArray<object>();
            command.CommandText = string.Format(null, sql.Format, names);
            foreach (string name in names)
                command.Parameters.Add(new SqliteParameter { ParameterName = name });
            _commands.Add(sql.Format, command);
        }
        for (var i = 0; i < sql.ArgumentCount; i++)
            command.Parameters[i].Value = sql.GetArgument(i) ?? DBNull.Value;
        return command;
    }
}
