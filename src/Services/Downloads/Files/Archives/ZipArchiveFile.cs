using System.IO.Compression;

namespace Brisko.DLC;

public sealed class ZipArchiveFile(Stream stream) : IArchiveFile
{
    private readonly ZipArchive _archive = new(stream, ZipArchiveMode.Read, leaveOpen: true);

    public IEnumerable<IArchiveEntry> Entries => _archive.Entries.Select(entry => new ZipArchiveEntry(entry));

    public IArchiveEntry? GetEntry(string entryName) =>
        _archive.GetEntry(entryName) is { } entry ? new ZipArchiveEntry(entry) : null;

    public void Dispose() => _archive.Dispose();
}
