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
        catch (IOException e) when (e.GetType() == typeof(IOException))
        {
            if (!IsInUse())
                throw new HostProblem($"The game can't save: {e.Message}");
            throw new HostProblem(
                "The game is open already. To play as somebody else beside it, start it with --profile NAME."
            );
        }
    }

    public string Path { get; }

    public void Dispose() => _lock.Dispose();

    // A disk that can't be written fails in the same way.
    private bool IsInUse()
    {
        try
        {
            using var file = new FileStream(
                System.IO.Path.Combine(Path, "lock"),
                FileMode.Open,
                FileAccess.Read,
                FileShare.None
            );
            return false;
        }
        catch (FileNotFoundException)
        {
            return false;
        }
        catch (IOException)
        {
            return true;
        }
    }
}
