/*
 * Checks a file-backed job storage by copying its folder as a kill would leave it and opening a
 * new storage on the copy to see which jobs load. JobOwner drives the storage and waits for its
 * work, AssertComesBack makes the copy and compares, and Restart begins from bytes written by
 * hand. BeginBatch closes the set of jobs stored so far and gives an id, and EndBatch with that id
 * drops them. Two file systems replace the plain one where a test needs a disk that is full or
 * that stops taking changes.
 */
using System.Text;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Services;

public sealed class FileJobStorageTest : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case sees another's files. The copies
    /// made by AfterKill lie inside this folder and go with it.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("jobs").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Whenever_the_app_is_killed_every_job_that_was_not_sent_comes_back()
    {
        using var owner = new JobOwner(_folder);
        AssertComesBack(owner);

        owner.Store("a", "b");
        AssertComesBack(owner, "a", "b");

        // The batch holds "a" and "b", which stay on disk until EndBatch. "c" arrives in between,
        // so it belongs to the following batch and outlives the end of this one.
        var first = owner.BeginBatch();
        AssertComesBack(owner, "a", "b");
        owner.Store("c");
        AssertComesBack(owner, "a", "b", "c");
        owner.EndBatch(first);
        AssertComesBack(owner, "c");

        // The next run, from its first moment to the end of the batch that takes the old jobs along.
        using var next = owner.AfterKill();
        AssertComesBack(next, "c");
        next.Store("d");
        AssertComesBack(next, "c", "d");
        // Takes "c", which was stored again when it was loaded, together with "d". Only "e" comes
        // after the batch has begun.
        var both = next.BeginBatch();
        next.Store("e");
        AssertComesBack(next, "c", "d", "e");
        next.EndBatch(both);
        AssertComesBack(next, "e");
    }

    [Fact]
    public void What_a_batch_could_not_deliver_comes_back_once_whenever_the_app_is_killed()
    {
        var disk = new DyingDisk();
        // Each round lets EndBatch make one change more before the disk dies: round 0 fails at the
        // first change, round 2 at the third. The loop stops after a round in which no change was
        // refused.
        for (var moment = 0; !disk.IsFinished; moment++)
        {
            var folder = Path.Combine(_folder, $"{moment}");
            using (var before = new JobOwner(folder))
                before.Store("left", "delivered");

            // Opening the storage and filling it also changes files, so the disk has no limit
            // until the one call under test.
            disk.LivesFor(int.MaxValue);
            using var owner = new JobOwner(folder, fileSystem: disk);
            owner.Store("late");
            var batch = owner.BeginBatch();
            owner.Store("new");
            // The batch holds "left", "delivered" and "late". Storing two of them again leaves
            // "delivered" as the only job that EndBatch may drop.
            owner.StoreAgain(batch, "left", "late");
            disk.LivesFor(moment);
            owner.EndBatch(batch);

            // Before that moment the whole batch counts as undelivered.
            using var next = owner.AfterKill();
            // Dying early brings back all four jobs, dying late only three. Both lists are exact,
            // so a lost or doubled job fails at any moment.
            Assert.Equal(
                next.Loaded.Contains("delivered") ? ["delivered", "late", "left", "new"] : ["late", "left", "new"],
                next.Loaded.Order()
            );
            next.EndBatch(next.BeginBatch());
            AssertComesBack(next);
        }
    }

    [Fact]
    public void A_job_that_is_never_delivered_stays_one_job()
    {
        var owner = new JobOwner(_folder);
        owner.Store("a", "b");
        for (var attempt = 0; attempt < 10; attempt++)
        {
            var batch = owner.BeginBatch();
            owner.StoreAgain(batch, "a", "b");
            // Attempts 0, 3, 6 and 9 also look before EndBatch, when the jobs have been stored
            // again but their batch is still open. Each must come back once even then.
            if (attempt % 3 == 0)
                AssertComesBack(owner, "a", "b");
            owner.EndBatch(batch);
            AssertComesBack(owner, "a", "b");
        }
        Assert.Single(owner.Files);
        owner.Dispose();
    }

    [Fact]
    public void An_app_that_dies_at_every_start_neither_loses_nor_repeats_a_job()
    {
        var owner = new JobOwner(_folder);
        owner.Store("first");
        for (var start = 0; start < 10; start++)
        {
            // The copy is taken before the old owner is disposed, so the next run sees what a kill
            // leaves and not what an orderly end leaves. Each copy lies inside the folder of the
            // one before.
            var next = owner.AfterKill();
            next.Store($"start {start}");
            owner.Dispose();
            owner = next;
        }

        AssertComesBack(owner, ["first", .. Enumerable.Range(0, 10).Select(start => $"start {start}")]);
        owner.Dispose();
    }

    [Fact]
    public void A_file_cut_at_any_byte_gives_every_whole_line()
    {
        // The first job holds a comma itself, so a line must be split at its last one. The others
        // hold characters of two and four bytes, so that some cuts fall inside a character.
        var jobs = new[] { """{"a":1,"b":2}""", "ça va", "🎲", "last" };
        var file = Encoding.UTF8.GetBytes(string.Concat(jobs.Select(job => $"{job},v1\n")));

        for (var length = 0; length <= file.Length; length++)
        {
            // Only a line with its line feed counts. The first line takes 17 bytes, so a cut at 16
            // gives no job and a cut at 17 gives one.
            var whole = file.AsSpan(0, length).Count((byte)'\n');
            using var owner = Restart($"{length}", file[..length]);
            Assert.Equal(jobs[..whole], owner.Loaded);
        }
    }

    /// <summary>
    /// The line of zeros carries the version that TextSerializer accepts, so the storage itself
    /// must drop it. "a," and "v9" reach a version other than "v1", for which the serializer
    /// throws.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("a,")]
    [InlineData("no comma")]
    [InlineData("comma at the end,")]
    [InlineData("\0\0\0\0,v1")]
    [InlineData("of another version,v9")]
    public void A_damaged_line_costs_itself_alone(string line)
    {
        using var owner = Restart("damaged", Encoding.UTF8.GetBytes($"a,v1\n{line}\nb,v1\n"));

        Assert.Equal(["a", "b"], owner.Loaded);
    }

    [Fact]
    public void Batches_take_turns_with_a_few_files()
    {
        using var owner = new JobOwner(_folder);

        var batches = new List<int>();
        var files = new List<string>();
        for (var batch = 0; batch < 6; batch++)
        {
            owner.Store("job");
            // Assert.Single also shows that the ended batch has left no file behind.
            files.Add(Assert.Single(owner.Files));
            batches.Add(owner.BeginBatch());
            owner.EndBatch(batches[^1]);
        }

        // JobOwner's default of three concurrent batches gives four ids, 0 to 3, and then they
        // start again. The file name carries the same number.
        Assert.Equal([0, 1, 2, 3, 0, 1], batches);
        Assert.Equal(["Calls0.txt", "Calls1.txt", "Calls2.txt", "Calls3.txt", "Calls0.txt", "Calls1.txt"], files);
    }

    [Fact]
    public void Only_the_newest_jobs_come_back_when_there_are_too_many()
    {
        var lines = string.Concat(Enumerable.Range(0, 100).Select(job => $"{job},v1\n"));

        using var owner = Restart("many", Encoding.UTF8.GetBytes(lines), new BatcherSettings(maxQueuedJobs: 3));

        Assert.Equal(["97", "98", "99"], owner.Loaded);
    }

    [Fact]
    public void Jobs_of_a_run_before_count_towards_the_room_that_may_be_used()
    {
        var settings = new BatcherSettings(maxStorageUsage: 20);
        using var owner = Restart("room", "123456,v1\n"u8.ToArray(), settings);

        // With version and line feed the three lines take 10, 9 and 11 bytes. 10 + 9 fits into 20,
        // but 11 more doesn't, so "1234567" only gets in once the batch has ended.
        owner.Store("12345", "1234567");
        AssertComesBack(owner, "123456", "12345");

        owner.EndBatch(owner.BeginBatch());
        owner.Store("1234567");
        AssertComesBack(owner, "1234567");
    }

    [Fact]
    public void A_job_that_no_line_can_hold_costs_itself_alone()
    {
        using var owner = new JobOwner(_folder);

        // The serializer throws for "fails", a line feed would split the line in two, and the last
        // one is a control character. The jobs around them must not suffer.
        owner.Store("a", "fails", "two\nlines", "\u001b", "b");

        AssertComesBack(owner, "a", "b");
    }

    [Fact]
    public void What_the_owner_stores_while_it_takes_up_old_jobs_is_kept_too()
    {
        using var before = new JobOwner(_folder);
        before.Store("old");

        using var owner = before.AfterKill(logs: true);
        owner.Store("old");

        // The handler stores "loaded old" before it stores "old" again, yet the old job keeps its
        // place in front. The last "old" is a new job with the same text and must not be taken for
        // the first.
        AssertComesBack(owner, "old", "loaded old", "old");
    }

    [Fact]
    public void Everything_stored_is_written_before_the_storage_is_gone()
    {
        using (var owner = new JobOwner(_folder))
            for (var job = 0; job < 1000; job++)
                owner.Storage.Store($"{job}");

        using var next = new JobOwner(_folder);

        Assert.Equal(Enumerable.Range(0, 1000).Select(job => $"{job}"), next.Loaded);
    }

    [Fact]
    public void A_second_storage_for_a_folder_takes_over_from_the_first()
    {
        using var first = new JobOwner(_folder);
        first.Store("a");

        // Opens the very same folder, not a copy. The first storage is disposed by this, and a
        // late BeginBatch on it must still return.
        using var second = new JobOwner(_folder);

        Assert.True(first.Storage.IsDisposed);
        Assert.Equal(["a"], second.Loaded);
        Assert.Equal(0, first.BeginBatch());
    }

    [Fact]
    public void A_full_disk_is_told_once_and_the_next_batch_tries_again()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a device that never has room.");
        var disk = new FullDisk();
        using var owner = new JobOwner(_folder, fileSystem: disk);
        owner.Store("a");
        // The following jobs need a new file after this, so the full disk is met when that file is
        // opened. "a" stays in its own file, and its batch never ends, so it comes back at the
        // end.
        owner.BeginBatch();

        disk.IsFull = true;
        owner.Store("b", "c");
        // "c" is lost as well but not reported, as one notice is enough until a new batch tries
        // the disk again.
        Assert.Equal(["b"], owner.WithoutRoom);

        disk.IsFull = false;
        owner.BeginBatch();
        owner.Store("d");
        AssertComesBack(owner, "a", "d");
    }

    private JobOwner Restart(string name, byte[] file, BatcherSettings? settings = null)
    {
        var calls = Directory.CreateDirectory(Path.Combine(_folder, name, "calls"));
        // Number 7 lies outside the ids 0 to 3 that the default settings give, so a file left
        // under another number must be taken up too.
        File.WriteAllBytes(Path.Combine(calls.FullName, "Calls7.txt"), file);
        return new JobOwner(Path.Combine(_folder, name), settings);
    }

    private static void AssertComesBack(JobOwner owner, params string[] jobs)
    {
        // The new run works on a copy, so the owner can be checked again and again without being
        // disturbed. It has default settings and the real disk, and the order of the jobs counts.
        using var next = owner.AfterKill();
        Assert.Equal(jobs, next.Loaded);
    }

    /// <summary>Writes to a device that never has room.</summary>
    private sealed class FullDisk : IFileSystem
    {
        private readonly FileSystem _real = new();

        public bool IsFull { get; set; }

        public IFileSystemDirectory Directory => _real.Directory;

        public IFileSystemFile File => _real.File;

        /// <summary>
        /// Only opening for writing is redirected, so a stream that is already open doesn't notice
        /// when IsFull changes. The device exists already, hence FileMode.Open.
        /// </summary>
        public IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share) =>
            IsFull && access == FileAccess.Write
                ? _real.FileStream("/dev/full", FileMode.Open, access, share)
                : _real.FileStream(path, mode, access, share);
    }

    /// <summary>Changes nothing any more after so many changes, as for a process that was killed.</summary>
    private sealed class DyingDisk : IFileSystem, IFileSystemFile
    {
        private readonly FileSystem _real = new();
        private int _left;

        /// <summary>Whether everything came to its end.</summary>
        public bool IsFinished { get; private set; }

        public IFileSystemDirectory Directory => _real.Directory;

        public IFileSystemFile File => this;

        public void LivesFor(int changes)
        {
            _left = changes;
            // A finite number counts as finished until Change refuses something and takes that
            // back.
            IsFinished = changes < int.MaxValue;
        }

        public IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share)
        {
            // Opening counts as a change even for reading. What is then written to the stream
            // isn't counted.
            Change();
            return _real.FileStream(path, mode, access, share);
        }

        public void Move(string path, string newPath)
        {
            Change();
            _real.File.Move(path, newPath);
        }

        public void Delete(string path)
        {
            Change();
            _real.File.Delete(path);
        }

        public bool Exists(string path) => _real.File.Exists(path);

        public void SetAttributes(string path, FileAttributes fileAttributes) { }

        public long Size(string path) => _real.File.Size(path);

        private void Change()
        {
            // With 2 left, two changes pass and the third throws. The number goes on below zero,
            // so the disk stays dead until LivesFor is called again.
            if (_left-- > 0)
                return;
            IsFinished = false;
            throw new IOException("The process is dead.");
        }
    }
}
