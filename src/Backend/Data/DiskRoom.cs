using SQLitePCL;

namespace Lexaloo.Backend;

/// <summary>Knows when the disk takes nothing any more, and looks whether it does again.</summary>
/// <param name="data">The file that all is kept in; none when it is in memory.</param>
internal sealed class DiskRoom(string? data)
{
    /// <summary>Every answer has it for as long as nothing can be saved.</summary>
    public const string Header = "Backend-Disk";

    /// <summary>For what a player does in some minutes.</summary>
    private const int Enough = 256 * 1024;

    private readonly Lock _turn = new();
    private bool _isMissing;

    public void Learn(DatabaseException failure)
    {
        if (
            data is not null
            && failure.Code is raw.SQLITE_FULL or raw.SQLITE_IOERR or raw.SQLITE_READONLY or raw.SQLITE_CANTOPEN
        )
            _isMissing = true;
    }

    public bool IsMissing()
    {
        if (data is null)
            return false;
        lock (_turn)
            // Some systems let a file be deleted while it is open, and take what is written until it is closed.
            return _isMissing =
                !File.Exists(data) || _isMissing && !HasEnough(Path.Combine(Path.GetDirectoryName(data)!, "room"));
    }

    private static bool HasEnough(string file)
    {
        try
        {
            try
            {
                File.WriteAllBytes(file, new byte[Enough]);
            }
            finally
            {
                File.Delete(file);
            }
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
