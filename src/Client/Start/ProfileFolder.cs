using Brisko.Core.Util;

namespace Lexaloo.Client;

/// <summary>What one player keeps on this machine. One game at a time may use it.</summary>
internal sealed class ProfileFolder : IDisposable
{
    private readonly IDisposable _lock;

    private ProfileFolder(string path, IDisposable taken) => (Path, _lock) = (path, taken);

    public string Path { get; }

    public static string PathOf(CommandLine line) => System.IO.Path.Combine(line.DataFolder, "profiles", line.Profile);

    /// <returns>None while another game has it.</returns>
    /// <exception cref="IOException">Nothing can be saved there.</exception>
    /// <exception cref="UnauthorizedAccessException">Nothing can be saved there.</exception>
    public static ProfileFolder? TryTake(CommandLine line)
    {
        var path = Directory.CreateDirectory(PathOf(line)).FullName;
        // Only the player's own, like the back end's beside it.
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        return LockFile.TryTake(System.IO.Path.Combine(path, "lock")) is { } taken
            ? new ProfileFolder(path, taken)
            : null;
    }

    public void Dispose() => _lock.Dispose();
}
