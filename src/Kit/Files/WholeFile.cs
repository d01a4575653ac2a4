namespace Brisko.Core.Util;

/// <summary>
/// Writes a file whole or not at all: whoever reads it, after a kill at any moment too, finds the old content or the new.
/// </summary>
public static class WholeFile
{
    /// <summary>Makes the folder too, if it's missing.</summary>
    /// <exception cref="IOException">Nothing was written.</exception>
    public static void Write(string path, byte[] content, bool isSecret = false) =>
        Write(path, stream => stream.Write(content), isSecret);

    /// <param name="write">What it throws leaves the file as it was.</param>
    /// <param name="isSecret">Nobody but the user may read it.</param>
    /// <exception cref="IOException">Nothing was written.</exception>
    public static void Write(string path, Action<Stream> write, bool isSecret = false)
    {
        path = Path.GetFullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        var options = new FileStreamOptions
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            Share = FileShare.None,
        };
        if (isSecret && !OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            // A file that is there already keeps its own mode.
            File.Delete(fresh);
        }
        using var stream = new FileStream(fresh, options);
        try
        {
            write(stream);
            // Else the disk may know of the new name before it has the content.
            stream.Flush(flushToDisk: true);
            stream.Dispose();
            HeldFile.Move(fresh, path);
        }
        catch
        {
            stream.Dispose();
            File.Delete(fresh);
            throw;
        }
    }
}
