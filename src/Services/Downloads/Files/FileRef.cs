namespace Brisko.DLC;

/// <summary>A file by name, whether it exists or not. Two are equal when their full paths are.</summary>
public class FileRef : IEquatable<FileRef>
{
    public FileRef(FileSystem fileSystem, string path)
    {
        ArgumentNullException.ThrowIfNull(fileSystem);
        ArgumentNullException.ThrowIfNull(path);
        FileSystem = fileSystem;
        Path = path;
        FullPath = fileSystem.GetFullPath(path);
    }

    public FileSystem FileSystem { get; }

    /// <summary>From the root of the file system.</summary>
    public string Path { get; }

    public string FullPath { get; }

    public bool Exists => FileSystem.FileExists(Path);

    public long Length => FileSystem.GetFileLength(Path);

    public static bool operator ==(FileRef? left, FileRef? right) => left is null ? right is null : left.Equals(right);

    public static bool operator !=(FileRef? left, FileRef? right) => !(left == right);

    public void Delete() => FileSystem.DeleteFile(Path);

    public Stream Open(FileMode mode, FileAccess access, FileShare share) => FileSystem.Open(Path, mode, access, share);

    public Stream Create() => FileSystem.Create(Path);

    public Stream OpenRead() => FileSystem.OpenRead(Path);

    public Stream OpenWrite() => FileSystem.OpenWrite(Path);

    public bool Equals(FileRef? other) => FullPath == other?.FullPath;

    public override bool Equals(object? obj) => Equals(obj as FileRef);

    public override int GetHashCode() => FullPath.GetHashCode(StringComparison.Ordinal);

    public override string ToString() => FullPath;

    /// <summary>Replaces the destination once everything is copied; a failure leaves it as it was.</summary>
    public virtual void CopyTo(FileRef dest, StreamCopyArgs streamCopyArgs)
    {
        using var source = OpenRead();
        dest.FileSystem.WriteWhole(dest.Path, destination => StreamUtil.Copy(source, destination, streamCopyArgs));
    }
}
