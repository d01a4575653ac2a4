namespace Brisko.DLC;

public interface IArchiveFileFactory
{
    /// <param name="stream">Can seek, and stays open.</param>
    IArchiveFile Read(Stream stream);
}
