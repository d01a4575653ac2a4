namespace Brisko.Core.Util;

/// <summary>The device's files, for those who want to do without them in tests.</summary>
public interface IFileSystem
{
    IFileSystemDirectory Directory { get; }

    IFileSystemFile File { get; }

    IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share);
}
