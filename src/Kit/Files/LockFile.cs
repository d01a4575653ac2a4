namespace Brisko.Core.Util;

/// <summary>A file by which one process at a time has a folder for itself. A kill frees it too.</summary>
public static class LockFile
{
    /// <summary>By which Linux, macOS and Windows say that another process has the file.</summary>
    private static readonly int[] Taken = [11, 35, unchecked((int)0x80070020)];

    /// <returns>None while another process has it.</returns>
    /// <exception cref="IOException">It can't be written.</exception>
    /// <exception cref="UnauthorizedAccessException">It can't be written.</exception>
    public static IDisposable? TryTake(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException e) when (Taken.Contains(e.HResult))
        {
            return null;
        }
    }
}
