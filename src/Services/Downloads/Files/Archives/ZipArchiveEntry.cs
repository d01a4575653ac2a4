using PlatformEntry = System.IO.Compression.ZipArchiveEntry;

namespace Brisko.DLC;

public sealed class ZipArchiveEntry(PlatformEntry entry) : IArchiveEntry
{
    public string FileName => entry.FullName;

    public long UncompressedSize => entry.Length;

    public Stream OpenReader() => entry.Open();
}
