namespace Brisko.DLC;

/// <summary>Keeps two fetch threads, of whichever system, from writing the same file.</summary>
internal static class LocalFileLocks
{
    private static readonly HashSet<string> FilesCurrentlyBeingAccessed = [];
    private static readonly AutoResetEvent Released = new(initialState: false);

    public static bool TryEnter(string path)
    {
        lock (FilesCurrentlyBeingAccessed)
            return FilesCurrentlyBeingAccessed.Add(path);
    }

    public static void Leave(string path)
    {
        lock (FilesCurrentlyBeingAccessed)
            FilesCurrentlyBeingAccessed.Remove(path);
        Released.Set();
    }

    /// <returns>Whether some file became free.</returns>
    public static bool WaitForRelease(int timeoutInMilliseconds) => Released.WaitOne(timeoutInMilliseconds);
}
