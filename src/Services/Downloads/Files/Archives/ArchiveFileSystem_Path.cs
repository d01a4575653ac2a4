namespace Brisko.DLC;

/// <summary>Opens the archive's file anew for every reader.</summary>
public sealed class ArchiveFileSystem_Path(IArchiveFileFactory archiveFileFactory, string path)
    : ArchiveFileSystem(archiveFileFactory)
{
    public string Path { get; } = path;

    protected override Stream AcquireArchiveStream() =>
        new FileStream(Path, FileMode.Open, FileAccess.Read, FileShare.Read);

    protected override void ReleaseArchiveStream(Stream stream) => stream.Dispose();
}
