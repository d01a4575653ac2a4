using SQLitePCL;

namespace Lexaloo.Backend;

/// <summary>One text of SQL, read once and run as often as it is needed.</summary>
internal sealed class Statement : IDisposable
{
    private readonly sqlite3 _connection;
    private readonly sqlite3_stmt _statement;
    private readonly Row _row;

    public Statement(sqlite3 connection, string sql)
    {
        _connection = connection;
        DatabaseException.ThrowUnlessDone(connection, raw.sqlite3_prepare_v2(connection, sql, out _statement));
        _row = new Row(_statement);
    }

    public bool IsReadOnly => raw.sqlite3_stmt_readonly(_statement) != 0;

    /// <param name="place">Counts from 1.</param>
    public void Bind(int place, object? value) =>
        DatabaseException.ThrowUnlessDone(
            _connection,
            value switch
            {
                null => raw.sqlite3_bind_null(_statement, place),
                string text => raw.sqlite3_bind_text(_statement, place, text),
                byte[] bytes => raw.sqlite3_bind_blob(_statement, place, bytes),
                double number => raw.sqlite3_bind_double(_statement, place, number),
                bool or int or long or Enum => raw.sqlite3_bind_int64(_statement, place, Convert.ToInt64(value, null)),
                _ => throw new ArgumentException($"A column can't hold a {value.GetType().Name}.", nameof(value)),
            }
        );

    /// <summary>Runs as far as rows are asked for. Each takes the place of the one before.</summary>
    public IEnumerable<Row> Run()
    {
        try
        {
            while (Step())
                yield return _row;
        }
        finally
        {
            // So that it holds nothing any more. It repeats the error of the last step.
            raw.sqlite3_reset(_statement);
            raw.sqlite3_clear_bindings(_statement);
        }
    }

    public void Dispose() => _statement.Dispose();

    /// <returns>Whether there is a row.</returns>
    private bool Step()
    {
        var code = raw.sqlite3_step(_statement);
        DatabaseException.ThrowUnlessDone(_connection, code);
        return code == raw.SQLITE_ROW;
    }
}
