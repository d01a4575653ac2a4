using System.Text.RegularExpressions;

namespace Brisko.DLC;

/// <summary>The files that came with the app, which lie in a folder or, on Android, in the app's package.</summary>
public sealed partial class StreamingAssetsFileSystem : ReadOnlyFileSystem
{
    private readonly string _prefix = string.Empty;
    private FileSystem? _files;

    /// <param name="rootPath">Where the platform says that the files are.</param>
    public StreamingAssetsFileSystem(
        string rootPath,
        IArchiveFileFactory archiveFileFactory,
        IGetFreeDiskSpace getFreeDiskSpace
    )
    {
        RootPath = rootPath;
        var package = PackageLocation().Match(rootPath);
        if (!package.Success)
        {
            _files = new StandardFileSystem(rootPath, allowCreatingFolders: false, getFreeDiskSpace);
            return;
        }
        // The files are in the main package, also when the location names one that was split off.
        var apkPath = package.Groups["apkPath"].Value;
        var folder = apkPath[..Math.Max(0, apkPath.LastIndexOf('/'))];
        _prefix = package.Groups["internalPath"].Value;
        _files = new ArchiveFileSystem_Path(archiveFileFactory, $"{folder}/base.apk");
    }

    public string RootPath { get; }

    public override bool CanSeek => _files?.CanSeek ?? false;

    private FileSystem Files => _files ?? throw new ObjectDisposedException(nameof(StreamingAssetsFileSystem));

    public override void DeleteFile(string relativePath) =>
        throw new NotSupportedException("Deleting files from StreamingAssets is not supported.");

    public override bool FileExists(string relativePath) => Files.FileExists(Inside(relativePath));

    public override long GetFileLength(string relativePath) => Files.GetFileLength(Inside(relativePath));

    public override string GetFullPath(string relativePath) => Path.Combine(RootPath, relativePath);

    public override Stream Open(string relativePath, FileMode mode, FileAccess access, FileShare share)
    {
        var source = Files;
        return mode == FileMode.Open && access == FileAccess.Read
            ? source.Open(Inside(relativePath), mode, access, share)
            : throw new NotSupportedException(
                "StreamingAssetsFileSystem only supports FileMode.Open, FileAccess.Read."
            );
    }

    public override Stream Create(string relativePath) =>
        throw new NotSupportedException("StreamingAssetsFileSystem does not support creating new files.");

    public override Stream OpenWrite(string relativePath) =>
        throw new NotSupportedException("StreamingAssetsFileSystem does not support writing to files.");

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            _files?.Dispose();
        _files = null;
        base.Dispose(disposing);
    }

    // With slashes on every system, as packages name their files.
    private string Inside(string relativePath) => _prefix.Length == 0 ? relativePath : $"{_prefix}/{relativePath}";

    [GeneratedRegex("jar:file://(?<apkPath>.*?)!/(?<internalPath>.*)")]
    private static partial Regex PackageLocation();
}
