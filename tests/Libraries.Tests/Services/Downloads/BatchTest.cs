/*
 * Checks how a download batch names its files, gathers groups and guards which version of a file
 * is in use. A fresh batch is made for each test over two temporary folders, one as the disk and
 * one as the server, and Add puts single files into it. Entries acquire and release through the
 * ActiveFileTable of the batch's configuration, which counts users per path.
 */
using Brisko.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public sealed class BatchTest : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly Batch _batch;

    public BatchTest() => _batch = new Device(_folder.Open("disk"), _folder.Open("server")).CreateBatch();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void A_file_is_looked_for_under_the_hash_of_the_form_in_which_it_lies_there()
    {
        var plain = Add(new ManifestFile { Path = "a", Hash = "AA" });
        var compressed = Add(
            new ManifestFile
            {
                Path = "b",
                Hash = "BB",
                CompressedHash = "CC",
            }
        );
        // Takes effect for files added from here on: the two earlier entries keep their CDN
        // reference, and only "c" has none.
        _batch.EnableCDN = false;
        var local = Add(new ManifestFile { Path = "c", Hash = "DD" });

        // Names are path and hash joined by an underscore. The CDN reference follows the
        // compressed form if there is one, otherwise the plain one.
        Assert.Equal(("a_AA", null, "a_AA"), Places(plain));
        Assert.Equal(("b_BB", "b_CC", "b_CC"), Places(compressed));
        Assert.Equal(("c_DD", null, null), Places(local));

        static (string?, string?, string?) Places(BatchEntry entry) =>
            (entry.UncompressedFileRef?.Path, entry.CompressedFileRef?.Path, entry.CdnFileRef?.Path);
    }

    [Fact]
    public void A_batch_may_know_another_server_for_a_file()
    {
        var other = _folder.Open("other");
        // Shares the configuration of the first batch, so the overridden GetCdnFileSystem is the
        // only difference.
        using var batchWithServers = new BatchWithServers(_batch.Config, other);

        var entry = batchWithServers.AddFile(new ManifestGroup(), new ManifestFile { Path = "a", Hash = "AA" }, null);

        Assert.Equal(other, entry.CdnFileRef?.FileSystem);
    }

    [Fact]
    public void Groups_bring_what_they_need_and_no_file_twice()
    {
        var shared = new ManifestFile { Path = "shared" };
        var needed = new ManifestGroup { Files = [shared, new ManifestFile { Path = "needed" }] };
        var group = new ManifestGroup { Files = [new ManifestFile { Path = "own" }, shared], Groups = [needed] };
        // Makes the two groups need each other, so the walk has to stop at groups it has already
        // seen.
        needed.Groups = [group];
        var (own, others) = (new List<BatchEntry>(), new List<BatchEntry>());

        _batch.AddGroupAndDependencies(group, own, others);

        // "shared" is listed in both groups but counts as the group's own, which leaves three
        // entries for four listings.
        Assert.Equal(["own", "shared"], own.Select(entry => entry.File.Path));
        Assert.Equal(["needed"], others.Select(entry => entry.File.Path));
        Assert.Equal(3, _batch.Entries.Count);
    }

    [Fact]
    public void One_version_of_a_file_is_in_use_at_a_time()
    {
        var (first, second) = (Add(new() { Path = "a", Hash = "AA" }), Add(new() { Path = "a", Hash = "AA" }));
        var newer = Add(new() { Path = "a", Hash = "BB" });

        // The user count of "a" with hash AA runs 0, 1, 1, 2, then 1 after the second entry's
        // release and 0 after the first is disposed. Only at 0 can the version with hash BB be
        // acquired.
        Assert.Equal(ReleaseResult.NotAcquiredByThisBatchEntry, first.TryRelease());
        Assert.Equal(AcquireResult.Success_RefCountIsOne, first.TryAcquire());
        Assert.Equal(AcquireResult.AlreadyAcquiredByThisBatchEntry, first.TryAcquire());
        Assert.Equal(AcquireResult.Success_RefCountIsGreaterThanOne, second.TryAcquire());
        Assert.Equal(AcquireResult.AlreadyAcquiredWithADifferentHash, newer.TryAcquire());

        Assert.Equal(ReleaseResult.Success_RefCountIsGreaterThanZero, second.TryRelease());
        // Disposing an entry gives up what it has acquired, just as TryRelease does.
        first.Dispose();
        Assert.Equal(AcquireResult.Success_RefCountIsOne, newer.TryAcquire());

        var table = _batch.Config.ActiveFileTable;
        // Asking the table directly skips the entries' own check. The table now holds "a" with BB,
        // so AA is the wrong hash. After the count reaches 0 the path is still remembered: one
        // more release is ReleasedTooManyTimes, not NotAcquired.
        Assert.Equal(ReleaseResult.NotAcquired, table.TryRelease(new() { Path = "b" }));
        Assert.Equal(ReleaseResult.NotAcquiredWithThisHash, table.TryRelease(first.File));
        Assert.Equal(ReleaseResult.Success_RefCountIsZero, table.TryRelease(newer.File));
        Assert.Equal(ReleaseResult.ReleasedTooManyTimes, table.TryRelease(newer.File));
    }

    private BatchEntry Add(ManifestFile file) => _batch.AddFile(new ManifestGroup(), file, null);

    private sealed class BatchWithServers(DlcFrameworkConfig config, FileSystem server) : Batch(config, "batch")
    {
        protected override FileSystem? GetCdnFileSystem(ManifestFile file) => server;
    }
}
