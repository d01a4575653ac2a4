using SQLitePCL;

namespace Lexaloo.Backend;

/// <summary>What a statement has found, column by column. Each row takes the place of the one before.</summary>
public sealed class Row
{
    private readonly sqlite3_stmt _statement;

    internal Row(sqlite3_stmt statement) => _statement = statement;

    public object this[int column] =>
        raw.sqlite3_column_type(_statement, column) switch
        {
            raw.SQLITE_NULL => DBNull.Value,
            raw.SQLITE_INTEGER => raw.sqlite3_column_int64(_statement, column),
            raw.SQLITE_FLOAT => raw.sqlite3_column_double(_statement, column),
            raw.SQLITE_TEXT => raw.sqlite3_column_text(_statement, column).utf8_to_string(),
            _ => raw.sqlite3_column_blob(_statement, column).ToArray(),
        };

    public object this[string name]
    {
        get
        {
            for (var column = 0; column < raw.sqlite3_column_count(_statement); column++)
            {
                if (raw.sqlite3_column_name(_statement, column).utf8_to_string() == name)
                    return this[column];
            }
            throw new ArgumentException($"There is no column {name}.", nameof(name));
        }
    }

    public bool IsDBNull(int column) => raw.sqlite3_column_type(_statement, column) == raw.SQLITE_NULL;

    public long GetInt64(int column)
    {
        var number = raw.sqlite3_column_int64(_statement, column);
        // An empty column reads as 0, too.
        if (number == 0)
            Filled(column);
        return number;
    }

    public int GetInt32(int column) => checked((int)GetInt64(column));

    public bool GetBoolean(int column) => GetInt64(column) != 0;

    public double GetDouble(int column) => raw.sqlite3_column_double(_statement, Filled(column));

    public string GetString(int column) => raw.sqlite3_column_text(_statement, Filled(column)).utf8_to_string();

    private int Filled(int column) =>
        IsDBNull(column) ? throw new InvalidOperationException($"Column {column} is empty.") : column;
}
