namespace Brisko.DLC;

public interface IArchiveEntry
{
    /// <summary>With its folder, as it stands in the archive.</summary>
    string FileName { get; }

    long UncompressedSize { get; }

    Stream OpenReader();
}
