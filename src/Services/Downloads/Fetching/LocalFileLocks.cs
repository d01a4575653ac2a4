namespace Brisko.DLC;

/// <summary>Keeps two fetch threads, of whichever system, from writing the same file.</summary>
internal static class LocalFileLocks
{
    private static readonly HashSet<string> filesCurrentlyBeingAccessed = [];
    private static readonly AutoResetEvent released = new(initialState: false);

    public static bool TryEnter(string path)
    {
        lock (filesCurrentlyBeingAccessed)
            return filesCurrentlyBeingAccessed.Add(path);
    }

    public static void Leave(string path)
    {
        lock (filesCurrentlyBeingAccessed)
            filesCurrentlyBeingAccessed.Remove(path);
        released.Set();
    }

    /// <returns>Whether some file became free.</returns>
    public static bool WaitForRelease(int timeoutInMilliseconds) => released.WaitOne(timeoutInMilliseconds);
}
