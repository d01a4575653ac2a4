using System.IO.Compression;
using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public sealed class ManifestLoaderTest : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly RecordedDownloadLog _log = new();
    private readonly StandardFileSystem _disk;
    private readonly StandardFileSystem _package;

    public ManifestLoaderTest()
    {
        _disk = _folder.Open("disk");
        _package = _folder.Open("package");
    }

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData(100L, 200L, 200L)]
    [InlineData(200L, 100L, 200L)]
    [InlineData(null, 100L, 100L)]
    [InlineData(100L, null, 100L)]
    [InlineData(null, null, null)]
    public void The_newest_manifest_is_loaded_and_kept(long? stored, long? packaged, long? newest)
    {
        Save(_disk, stored);
        Save(_package, packaged);

        var manifest = Load(_disk, new FileRef(_package, "manifest.zip"));

        Assert.Equal(newest, manifest?.BuildTime);
        Assert.Equal(newest, Load(_disk)?.BuildTime);
        Assert.DoesNotContain(_disk.ListAllFiles(), file => file.Path != "manifest.zip");
    }

    [Fact]
    public void Of_two_that_are_equally_new_the_later_is_taken()
    {
        Save(_disk, 100);
        Save(_package, 100);
        var loader = CreateLoader(_disk, new FileRef(_package, "manifest.zip"));

        loader.Load(copyToPersistentDataPath: false, out var source, default);

        Assert.Equal(new FileRef(_package, "manifest.zip"), source);
    }

    [Theory]
    [InlineData("another version", null)]
    [InlineData("damaged", "Manifest hash does not match its contents.")]
    [InlineData("empty", "Central Directory")]
    public void A_manifest_that_can_not_be_used_is_passed_over(string fault, string? reason)
    {
        Save(_disk, 300, appVersion: fault == "another version" ? "1.2.0" : "1.2");
        Save(_package, 200);
        var stored = new FileRef(_disk, "manifest.zip");
        if (fault == "damaged")
            using (var archive = ZipFile.Open(stored.FullPath, ZipArchiveMode.Update))
            using (var document = archive.GetEntry("manifest.json")!.Open())
                document.Write("{\"buildTime\":400"u8);
        if (fault == "empty")
            stored.Create().Dispose();
        var loader = CreateLoader(_disk, new FileRef(_package, "manifest.zip"));
        loader.RequireManifestAppVersion = "1.2";

        var manifest = loader.Load(copyToPersistentDataPath: true, out _, default);

        Assert.Equal(200, manifest?.BuildTime);
        if (reason == null)
            Assert.Empty(loader.Exceptions);
        else
            Assert.StartsWith($"Failed to load manifest: {stored}\n", loader.Exceptions.Single().Message);
        Assert.Contains(reason ?? "", loader.Exceptions.SingleOrDefault()?.Message ?? "");
    }

    [Fact]
    public void Only_without_any_other_manifest_is_a_fallback_taken()
    {
        Save(_package, 100);
        var loader = CreateLoader(_disk);
        loader.FallbackFileRefs.AddRange([new FileRef(_package, "nowhere"), new FileRef(_package, "manifest.zip")]);

        Assert.Equal(100, loader.Load(copyToPersistentDataPath: true, out _, default)?.BuildTime);
        Assert.Contains("warning: No primary manifests could be loaded.  Trying fallbacks.", _log.Lines);
    }

    [Fact]
    public async Task A_manifest_comes_from_the_server_whole_or_not_at_all()
    {
        Save(_disk, 100);
        Save(_package, 200);
        await using var server = await ContentServer.Start(_package.RootPath);
        var remote = new FileRef(new HttpFileSystem(server.Address, 60_000, 60_000, _log), "manifest.zip");

        ContentServer.Fault?[] faults = [server.Cut, server.Vanish, server.NeverEnd, null];
        server.FindFault = (_, attempt) => faults[attempt - 1];
        Assert.Throws<HttpIOException>(() => Load(_disk, remote));
        Assert.Throws<HttpRequestException>(() => Load(_disk, remote));
        Assert.Throws<InvalidDataException>(() => Load(_disk, remote));
        Assert.Equal(100, Load(_disk)?.BuildTime);

        Assert.Equal(200, Load(_disk, remote)?.BuildTime);
        Assert.Equal(200, Load(_disk)?.BuildTime);
        Assert.Equal("manifest.zip", _disk.ListAllFiles().Single().Path);
    }

    [Fact]
    public void A_process_that_is_killed_at_any_moment_leaves_a_manifest()
    {
        Save(_package, 200);
        var finished = false;
        for (var moment = 0; !finished; moment++)
        {
            Save(_disk, 100);
            var failure = Record.Exception(() =>
                Load(FragileDisk.KilledAfter(moment, _disk.RootPath), new FileRef(_package, "manifest.zip"))
            );
            finished = failure == null;

            Assert.Equal(finished ? 200 : 100, Load(_disk)?.BuildTime);
        }
    }

    private static void Save(FileSystem place, long? buildTime, string appVersion = "1.2")
    {
        if (buildTime is not { } time)
            return;
        using var file = new FileRef(place, "manifest.zip").Create();
        var manifest = new Manifest { BuildTime = time, AppVersion = appVersion };
        QuondleDLCInitHelper.ManifestUtil.SaveToArchive(manifest, file);
    }

    private Manifest? Load(FileSystem disk, params FileRef[] others) =>
        CreateLoader(disk, others).Load(copyToPersistentDataPath: true, out _, default);

    private ManifestLoader CreateLoader(FileSystem disk, params FileRef[] others)
    {
        var loader = new ManifestLoader(
            new FileRef(disk, "manifest.zip"),
            new FileRef(disk, "tempManifest.zip"),
            QuondleDLCInitHelper.ManifestUtil,
            _log
        );
        loader.PrimaryFileRefs.AddRange(others);
        return loader;
    }
}
