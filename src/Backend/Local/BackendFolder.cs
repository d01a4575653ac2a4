using System.Text;

namespace Lexaloo.Backend;

/// <summary>The folder of the back end's data, which is the user's alone.</summary>
internal static class BackendFolder
{
    private const UnixFileMode OwnFolder = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    public static void Make(string folder)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, OwnFolder);
    }

    /// <summary>For what takes others a moment.</summary>
    /// <exception cref="IOException">It takes them too long.</exception>
    public static IDisposable WaitForLock(string folder, string name)
    {
        using var pause = new ManualResetEventSlim();
        for (var tries = 0; tries < 2000; tries++)
        {
            if (LockFile.TryTake(Path.Combine(folder, name)) is { } taken)
                return taken;
            pause.Wait(TimeSpan.FromMilliseconds(5));
        }
        throw new IOException($"{Path.Combine(folder, name)} stays locked.");
    }

    public static void WriteSecretly(string file, string text) =>
        WholeFile.Write(file, Encoding.UTF8.GetBytes(text), isSecret: true);
}
