namespace Brisko.DLC;

public interface IArchiveFile : IDisposable
{
    IEnumerable<IArchiveEntry> Entries { get; }

    IArchiveEntry? GetEntry(string entryName);
}
