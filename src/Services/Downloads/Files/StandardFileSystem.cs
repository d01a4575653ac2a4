using Brisko.Core.Util;

namespace Brisko.DLC;

/// <summary>A folder of the device. Nothing outside of it is ever opened or deleted.</summary>
public class StandardFileSystem : FileSystem
{
    private readonly IGetFreeDiskSpace _getFreeDiskSpace;
    private readonly string _absoluteRootPath;

    /// <param name="rootPath">The current directory if it is empty.</param>
    public StandardFileSystem(string? rootPath, bool allowCreatingFolders, IGetFreeDiskSpace getFreeDiskSpace)
    {
        ArgumentNullException.ThrowIfNull(getFreeDiskSpace);
        RootPath = string.IsNullOrEmpty(rootPath) ? Directory.GetCurrentDirectory() : rootPath;
        AllowCreatingFolders = allowCreatingFolders;
        _getFreeDiskSpace = getFreeDiskSpace;
        _absoluteRootPath = Path.GetFullPath(RootPath);
    }

    public string RootPath { get; }

    public bool AllowCreatingFolders { get; }

    public override bool CanCreateFiles => true;

    public override bool CanDeleteFiles => true;

    public override bool CanSeek => true;

    public override void DeleteFile(string relativePath) => File.Delete(Locate(relativePath));

    public override bool FileExists(string relativePath) => File.Exists(Locate(relativePath));

    public override long GetFileLength(string relativePath) => new FileInfo(Locate(relativePath)).Length;

    // With slashes on every system, as manifests name files: else none would be known again.
    public override List<FileRef> ListAllFiles() =>
        Directory.Exists(_absoluteRootPath)
            ?
            [
                .. Directory
                    .EnumerateFiles(_absoluteRootPath, "*", SearchOption.AllDirectories)
                    .Select(path =>
                        Path.GetRelativePath(_absoluteRootPath, path).Replace(Path.DirectorySeparatorChar, '/')
                    )
                    .Select(path => new FileRef(this, path)),
            ]
            : [];

    public override string GetFullPath(string relativePath) =>
        Path.GetFullPath(Path.Combine(_absoluteRootPath, relativePath));

    public override long GetFreeDiskSpace() => _getFreeDiskSpace.GetFreeDiskSpace(RootPath);

    public override Stream Open(string relativePath, FileMode mode, FileAccess access, FileShare share)
    {
        var path = Locate(relativePath);
        if (mode is FileMode.CreateNew or FileMode.Create or FileMode.OpenOrCreate)
            CreateFolderOf(path);
        return new FileStream(path, mode, access, share);
    }

    public override Stream Create(string relativePath) =>
        Open(relativePath, FileMode.Create, FileAccess.Write, FileShare.None);

    public override Stream OpenRead(string relativePath) =>
        Open(relativePath, FileMode.Open, FileAccess.Read, FileShare.Read);

    public override Stream OpenWrite(string relativePath) =>
        Open(relativePath, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);

    public override void WriteWhole(string relativePath, Action<Stream> write)
    {
        var path = Locate(relativePath);
        if (!AllowCreatingFolders && !Directory.Exists(Path.GetDirectoryName(path)))
            throw new DirectoryNotFoundException($"There is no folder for {path}.");
        WholeFile.Write(path, write);
    }

    private void CreateFolderOf(string path)
    {
        if (AllowCreatingFolders)
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
    }

    private string Locate(string relativePath)
    {
        var path = GetFullPath(relativePath);
        var fromRoot = Path.GetRelativePath(_absoluteRootPath, path);
        return Path.IsPathRooted(fromRoot) || fromRoot.Split(Path.DirectorySeparatorChar)[0] == ".."
            ? throw new IOException($"{relativePath} lies outside of {RootPath}.")
            : path;
    }
}
