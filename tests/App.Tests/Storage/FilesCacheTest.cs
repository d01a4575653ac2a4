using Lexaloo.App;

namespace Lexaloo.Tests.App;

public sealed class FilesCacheTest : IDisposable
{
    private const int MB = 1024 * 1024;

    private readonly string _root = Directory.CreateTempSubdirectory().FullName;
    private readonly RecordedLog _log = new();

    public void Dispose()
    {
        _log.Dispose();
        Directory.Delete(_root, recursive: true);
    }

    [Fact]
    public async Task The_files_written_longest_ago_make_room_for_a_new_one()
    {
        var cache = Open("art", megabytes: 2)["Art"]!;
        foreach (var (age, name) in new[] { "new", "old" }.Index())
        {
            Assert.True(await cache.PutData(name, new byte[MB]));
            File.SetLastWriteTimeUtc(Path.Combine(_root, "art", name), DateTime.UnixEpoch.AddDays(-age));
        }

        Assert.True(await cache.PutData("third", [1, 2, 3]));
        Assert.Equal(["new", "third"], Names());
        Assert.Equal([1, 2, 3], await cache.GetData("third"));
        Assert.Null(await cache.GetData("old"));

        Assert.False(await cache.PutData("huge", new byte[(3 * MB) + 1]));
        Assert.Equal("Requested size is larger than max folder size", _log.Messages[^1].Message);
        Assert.Equal(["new", "third"], Names());
    }

    [Fact]
    public async Task Folders_that_no_row_names_are_deleted()
    {
        await Open("art", megabytes: 0)["Art"]!.PutData("star", [1]);
        Directory.CreateDirectory(Path.Combine(_root, "from-before"));

        Assert.True(Open("art", megabytes: 0)["Art"]!.IsFileCached("star"));
        Assert.Equal("art", Path.GetFileName(Assert.Single(Directory.GetDirectories(_root))));
    }

    [Theory]
    [InlineData("..")]
    [InlineData("../other")]
    [InlineData("/tmp")]
    [InlineData("")]
    public void A_folder_elsewhere_is_refused(string folder)
    {
        Directory.CreateDirectory(Path.Combine(_root, "kept"));
        Assert.Throws<InvalidDataException>(() => Open(folder, megabytes: 1)["Art"]);
        Assert.True(Directory.Exists(Path.Combine(_root, "kept")));
    }

    private FilesCache Open(string folder, int megabytes) => new(_root, () => [
                new()
                {
                    Id = "Art",
                    DiskFolderName = folder,
                    DiskCacheSizeMB = megabytes,
                },
            ]);

    private IEnumerable<string> Names() =>
        Directory.EnumerateFiles(Path.Combine(_root, "art")).Select(Path.GetFileName).Order()!;
}
