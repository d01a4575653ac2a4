using System.IO.Compression;

namespace Brisko.DLC;

public sealed class ZipArchiveFile(Stream stream) : IArchiveFile
{
    private readonly ZipArchive archive = new(stream, ZipArchiveMode.Read, leaveOpen: true);

    public IEnumerable<IArchiveEntry> Entries => archive.Entries.Select(entry => new ZipArchiveEntry(entry));

    public IArchiveEntry? GetEntry(string entryName) =>
        archive.GetEntry(entryName) is { } entry ? new ZipArchiveEntry(entry) : null;

    public void Dispose() => archive.Dispose();
}
