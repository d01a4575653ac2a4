/*
 * Tests the unpacking of zip bundles with real files in a temporary directory that Dispose
 * removes. Write makes a.bundle beside the bundles folder, and RefTo wraps it as the FileRef that
 * Unpack takes together with a key. The tests cover reuse, removal through Keep, callers in
 * parallel, and bundles that must be turned down without a trace.
 */
using System.IO.Compression;
using Brisko.DLC;
using Lexaloo.App;
using Quondle.DLC;

namespace Lexaloo.Tests;

public sealed class BundleFolderTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly BundleFolder _bundles;

    public BundleFolderTest() => _bundles = new BundleFolder(Path.Combine(_folder, "bundles"));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_bundle_is_there_whole_until_nobody_needs_it()
    {
        var bundle = Write("views/Panel.xml", "pictures/leaf.svg");
        var unpacked = _bundles.Unpack(bundle, "first");
        Assert.True(File.Exists(Path.Combine(unpacked, "views/Panel.xml")));
        Assert.Equal(unpacked, _bundles.Unpack(bundle, "first"));
        _bundles.Unpack(bundle, "second");

        // Keep takes the keys to spare, so the first bundle goes because it isn't named.
        _bundles.Keep(["second"]);
        Assert.False(Directory.Exists(unpacked));
    }

    [Fact]
    public void Several_who_need_a_bundle_at_once_share_it()
    {
        var bundle = Write([.. Enumerable.Range(0, 50).Select(static number => $"pictures/{number}.svg")]);
        // A race shows only now and then, hence 20 rounds with a new key each. All eight callers
        // must find the 50 files as soon as Unpack returns, so none may get a folder that another
        // is still filling.
        for (var round = 0; round < 20; round++)
        {
            Parallel.For(0, 8, _ => Assert.Equal(50, CountFiles(_bundles.Unpack(bundle, $"{round}"))));
            _bundles.Keep([]);
        }

        static int CountFiles(string folder) => Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Length;
    }

    /// <summary>
    /// The second path goes down one folder and up three, so it ends two levels above its start.
    /// The third is absolute.
    /// </summary>
    [Theory]
    [InlineData("../outside.txt")]
    [InlineData("views/../../../outside.txt")]
    [InlineData("/tmp/outside.txt")]
    public void Nothing_is_written_outside_of_its_folder(string path)
    {
        // An ordinary entry stands before the bad one, so the checks below also fail if that one
        // is unpacked and left behind.
        Assert.Throws<InvalidDataException>(() => _bundles.Unpack(Write("views/Panel.xml", path), "bad"));
        Assert.Empty(Directory.EnumerateFiles(_folder, "outside.txt", SearchOption.AllDirectories));
        Assert.Empty(Directory.EnumerateFileSystemEntries(Path.Combine(_folder, "bundles")));
    }

    [Fact]
    public void What_is_no_bundle_leaves_nothing()
    {
        var file = Path.Combine(_folder, "a.bundle");
        File.WriteAllText(file, "no archive");
        // ThrowsAny also accepts a subclass of the exception, where Throws wants that very type.
        Assert.ThrowsAny<InvalidDataException>(() => _bundles.Unpack(RefTo("a.bundle"), "bad"));
        Assert.Empty(Directory.EnumerateFileSystemEntries(Path.Combine(_folder, "bundles")));
    }

    private FileRef Write(params string[] paths)
    {
        // The archive has to be disposed before anyone reads it, as its directory is written only
        // then. Create mode throws if the file exists, so each test can call Write just once.
        using (var archive = ZipFile.Open(Path.Combine(_folder, "a.bundle"), ZipArchiveMode.Create))
        {
            foreach (var path in paths)
                using (archive.CreateEntry(path).Open()) { }
        }
        return RefTo("a.bundle");
    }

    private FileRef RefTo(string name) =>
        new(new StandardFileSystem(_folder, allowCreatingFolders: false, QuondleDLCInitHelper.GetFreeDiskSpace), name);
}
