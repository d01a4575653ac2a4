using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

/// <summary>Made-up content as a content server holds it: every other file is sent compressed.</summary>
public sealed class ContentTree
{
    private readonly List<(ManifestFile File, byte[] Content)> _files = [];

    public ContentTree(FileSystem server, int count, int length)
    {
        var publisher = new ContentPublisher(server, QuondleDLCInitHelper.CompressorFactory);
        var random = new Random(count);
        for (var i = 0; i < count; i++)
        {
            var content = new byte[length];
            // Half of it is random, so that it can be compressed to half.
            random.NextBytes(content.AsSpan(length / 2));
            _files.Add((publisher.Publish($"folder{i % 7}/file{i}.bin", content, compress: i % 2 == 1), content));
        }
        Manifest = new Manifest
        {
            BuildTime = 1,
            Groups =
            [
                .. _files
                    .Chunk(10)
                    .Select(
                        (part, i) => new ManifestGroup { Name = $"group{i}", Files = [.. part.Select(x => x.File)] }
                    ),
            ],
        };
    }

    public Manifest Manifest { get; }

    public IEnumerable<ManifestFile> Files => _files.Select(x => x.File);

    /// <summary>How many bytes cross the network when nothing goes wrong.</summary>
    public long LengthOnServer => Files.Sum(file => file.CompressedHash == null ? file.Size : file.CompressedSize);

    /// <summary>The disk has exactly these files, whole.</summary>
    public void AssertIsAllOf(FileSystem disk, params ManifestFile[] except)
    {
        var expected = _files.Where(x => !except.Contains(x.File)).ToList();
        Assert.Equal(
            expected.Select(x => x.File.MakeUncompressedFileRef(disk)!.FullPath).Order(),
            disk.ListAllFiles().Select(file => file.FullPath).Order()
        );
        foreach (var (file, content) in expected)
            Assert.Equal(content, File.ReadAllBytes(file.MakeUncompressedFileRef(disk)!.FullPath));
    }
}
