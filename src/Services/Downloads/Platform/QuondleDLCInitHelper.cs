/*
 * Creates the serializers, factories and helpers once and shares the same instances with whoever
 * uses them. Static fields are set in the order in which they are written, so JsonSerializer and
 * ArchiveFileFactory must stay above the fields whose constructors take them.
 */
using Brisko.DLC;

namespace Quondle.DLC;

/// <summary>What all downloads share.</summary>
public static class QuondleDLCInitHelper
{
    public static readonly IWeaklyTypedJsonSerializer JsonSerializer = new JsonUtilSerializerAdapter();
    public static readonly ICompressorFactory CompressorFactory = new ZlibCompressorFactory();
    public static readonly IArchiveFileFactory ArchiveFileFactory = new ZipArchiveFileFactory();
    public static readonly IGetFreeDiskSpace GetFreeDiskSpace = new QuondleGetFreeDiskSpace();
    public static readonly ManifestSerializer ManifestSerializer = new(JsonSerializer);
    public static readonly ManifestDeserializer ManifestDeserializer = new(JsonSerializer);
    public static readonly ManifestUtil ManifestUtil = new(
        ManifestSerializer,
        ManifestDeserializer,
        ArchiveFileFactory
    );
}
