namespace Brisko.Core.Util;

/// <summary>
/// Writes a file whole or not at all: whoever reads it, after a kill at any moment too, finds the old content or the new.
/// </summary>
public static class WholeFile
{
    /// <summary>Makes the folder too, if it's missing.</summary>
    /// <exception cref="IOException">Nothing was written.</exception>
    public static void Write(string path, byte[] content) => Write(path, stream => stream.Write(content));

    /// <param name="write">What it throws leaves the file as it was.</param>
    /// <exception cref="IOException">Nothing was written.</exception>
    public static void Write(string path, Action<Stream> write)
    {
        path = Path.GetFullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        using var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None);
        try
        {
            write(stream);
            // Else the disk may know of the new name before it has the content.
            stream.Flush(flushToDisk: true);
            stream.Dispose();
            File.Move(fresh, path, overwrite: true);
        }
        catch
        {
            stream.Dispose();
            File.Delete(fresh);
            throw;
        }
    }
}
