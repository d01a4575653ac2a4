namespace Brisko.DLC;

public sealed class ZipArchiveFileFactory : IArchiveFileFactory
{
    public IArchiveFile Read(Stream stream) => new ZipArchiveFile(stream);
}
