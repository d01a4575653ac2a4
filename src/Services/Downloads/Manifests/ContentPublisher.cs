namespace Brisko.DLC;

/// <summary>Puts files where clients look for them on a content server.</summary>
public sealed class ContentPublisher(FileSystem server, ICompressorFactory compressorFactory)
{
    /// <param name="compress">Whether to send it compressed, if that makes it shorter.</param>
    /// <returns>The file as the manifest has to name it.</returns>
    public ManifestFile Publish(string path, byte[] content, bool compress)
    {
        var file = new ManifestFile
        {
            Path = path,
            PublishLocation = PublishLocation.Download,
            Compress = compress,
            Hash = HashUtil.ComputeSHA1HashString(content),
            Size = content.Length,
        };
        var published = content;
        if (compress && Compress(content) is var compressed && compressed.Length < content.Length)
        {
            file.CompressedHash = HashUtil.ComputeSHA1HashString(compressed);
            file.CompressedSize = compressed.Length;
            published = compressed;
        }
        using var stream = file.MakeCompressedOrUncompressedFileRef(server)!.Create();
        stream.Write(published);
        return file;
    }

    private byte[] Compress(byte[] content)
    {
        using var compressed = new MemoryStream();
        using (
            var compressor = compressorFactory.CreateCompressionStream(
                compressed,
                CompressionMode.Compress,
                leaveOpen: true
            )
        )
            compressor.Write(content);
        return compressed.ToArray();
    }
}
