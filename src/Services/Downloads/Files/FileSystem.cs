namespace Brisko.DLC;

/// <summary>A place where files lie: a folder, the app's package, a content server, an archive.</summary>
public abstract class FileSystem : IDisposable
{
    public abstract bool CanCreateFiles { get; }

    public abstract bool CanDeleteFiles { get; }

    /// <summary>Whether streams that are opened here can seek.</summary>
    public abstract bool CanSeek { get; }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    public abstract void DeleteFile(string relativePath);

    public abstract bool FileExists(string relativePath);

    public abstract long GetFileLength(string relativePath);

    public abstract List<FileRef> ListAllFiles();

    /// <returns>A path, a URL or the name of an archive's entry.</returns>
    public abstract string GetFullPath(string relativePath);

    public abstract long GetFreeDiskSpace();

    public abstract Stream Open(string relativePath, FileMode mode, FileAccess access, FileShare share);

    public abstract Stream Create(string relativePath);

    public abstract Stream OpenRead(string relativePath);

    /// <summary>Creates the file if it's missing and leaves what it holds.</summary>
    public abstract Stream OpenWrite(string relativePath);

    /// <summary>Writes a file whole or not at all; a failure leaves what was there.</summary>
    public virtual void WriteWhole(string relativePath, Action<Stream> write) => throw new NotSupportedException();

    protected virtual void Dispose(bool disposing) { }
}
