namespace Brisko.DLC;

public abstract class ReadOnlyFileSystem : FileSystem
{
    public override bool CanCreateFiles => false;

    public override bool CanDeleteFiles => false;

    public override void DeleteFile(string relativePath) => throw new NotSupportedException();

    public override List<FileRef> ListAllFiles() => throw new NotSupportedException();

    public override long GetFreeDiskSpace() => throw new NotSupportedException();

    public override Stream Create(string relativePath) => throw new NotSupportedException();

    public override Stream OpenRead(string relativePath) =>
        Open(relativePath, FileMode.Open, FileAccess.Read, FileShare.Read);

    public override Stream OpenWrite(string relativePath) => throw new NotSupportedException();
}
