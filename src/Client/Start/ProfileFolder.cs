using Lightbox;

namespace Lexaloo.Client;

/// <summary>What one player keeps on this machine. One game at a time may use it.</summary>
internal sealed class ProfileFolder : IDisposable
{
    private readonly FileStream _lock;

    /// <exception cref="HostProblem">The profile is in use.</exception>
    public ProfileFolder(string dataFolder, string profile)
    {
        Path = Directory.CreateDirectory(System.IO.Path.Combine(dataFolder, "profiles", profile)).FullName;
        try
        {
            _lock = new FileStream(
                System.IO.Path.Combine(Path, "lock"),
                FileMode.OpenOrCreate,
                FileAccess.Write,
                FileShare.None
            );
        }
        // Others, such as a folder that can't be written, say more by themselves.
        catch (IOException e) when (e.GetType() == typeof(IOException))
        {
            throw new HostProblem(
                "The game is open already. To play as somebody else beside it, start it with --profile NAME."
            );
        }
    }

    public string Path { get; }

    public void Dispose() => _lock.Dispose();
}
