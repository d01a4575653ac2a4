using SQLitePCL;

namespace Lexaloo.Backend;

/// <summary>What SQLite refuses, and why.</summary>
internal sealed class DatabaseException(string message, int code) : Exception(message)
{
    /// <summary>As SQLite counts its errors.</summary>
    public int Code { get; } = code;

    public static void ThrowUnlessDone(sqlite3 connection, int code)
    {
        if (code is not (raw.SQLITE_OK or raw.SQLITE_ROW or raw.SQLITE_DONE))
            throw new DatabaseException(raw.sqlite3_errmsg(connection).utf8_to_string(), code);
    }
}
