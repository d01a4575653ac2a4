using System.IO.Compression;

namespace Brisko.DLC;

/// <summary>Reads and writes the archive in which a manifest is stored and sent.</summary>
public sealed class ManifestUtil
{
    /// <summary>No honest manifest is as long, neither its text nor its archive.</summary>
    public const long MaxLength = 32 << 20;

    private readonly ManifestSerializer _manifestSerializer;
    private readonly ManifestDeserializer _manifestDeserializer;
    private readonly IArchiveFileFactory _archiveFileFactory;

    public ManifestUtil(
        ManifestSerializer manifestSerializer,
        ManifestDeserializer manifestDeserializer,
        IArchiveFileFactory archiveFileFactory
    )
    {
        ArgumentNullException.ThrowIfNull(manifestSerializer);
        ArgumentNullException.ThrowIfNull(manifestDeserializer);
        ArgumentNullException.ThrowIfNull(archiveFileFactory);
        _manifestSerializer = manifestSerializer;
        _manifestDeserializer = manifestDeserializer;
        _archiveFileFactory = archiveFileFactory;
    }

    /// <param name="fileStream">Can seek, and stays open.</param>
    public Manifest LoadFromArchive(Stream fileStream, bool validateHash)
    {
        using var archive = new ArchiveFileSystem_Stream(_archiveFileFactory, fileStream, disposeInnerStream: false);
        using var entry = archive.OpenRead(Manifest.kDefaultInputFilename);
        using var document = new MemoryStream();
        StreamUtil.Copy(entry, document, new StreamCopyArgs(MaxLength: MaxLength));
        document.Position = 0;
        using var reader = new StreamReader(document);
        return _manifestDeserializer.Deserialize(reader.ReadToEnd(), validateHash);
    }

    /// <summary>The same manifest always gives the same bytes.</summary>
    public void SaveToArchive(Manifest manifest, Stream fileStream)
    {
        using var archive = new ZipArchive(fileStream, ZipArchiveMode.Create, leaveOpen: true);
        var entry = archive.CreateEntry(Manifest.kDefaultInputFilename);
        entry.LastWriteTime = new DateTimeOffset(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using var writer = new StreamWriter(entry.Open());
        writer.Write(_manifestSerializer.Serialize(manifest));
    }
}
