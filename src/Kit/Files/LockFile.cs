namespace Brisko.Core.Util;

/// <summary>A file by which one process at a time has a folder for itself. A kill frees it too.</summary>
public static class LockFile
{
    /// <returns>None while another process has it.</returns>
    /// <exception cref="IOException">It can't be written.</exception>
    /// <exception cref="UnauthorizedAccessException">It can't be written.</exception>
    public static IDisposable? TryTake(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException e) when (HeldFile.IsHeld(e))
        {
            return null;
        }
    }
}
