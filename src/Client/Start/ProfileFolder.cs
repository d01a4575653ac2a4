using Brisko.Core.Util;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>What one player keeps on this machine. One game at a time may use it.</summary>
internal sealed class ProfileFolder : IDisposable
{
    private readonly IDisposable _lock;

    /// <exception cref="HostProblem">The profile is in use, or nothing can be saved there.</exception>
    public ProfileFolder(string dataFolder, string profile)
    {
        try
        {
            Path = Directory.CreateDirectory(System.IO.Path.Combine(dataFolder, "profiles", profile)).FullName;
            // Only the player's own, like the back end's beside it.
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(Path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            _lock = LockFile.TryTake(System.IO.Path.Combine(Path, "lock"))
                ?? throw new HostProblem(
                    "The game is open already. To play as somebody else beside it, start it with --profile NAME."
                );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new HostProblem($"The game can't save: {e.Message}");
        }
    }

    public string Path { get; }

    public void Dispose() => _lock.Dispose();
}
