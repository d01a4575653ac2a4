using Brisko.DLC;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Downloads;

public sealed class FetchTest : IAsyncLifetime
{
    private readonly TempFolder _folder = new();
    private readonly StandardFileSystem _disk;
    private ContentServer _server = null!;

    public FetchTest() => _disk = _folder.Open("disk");

    public async ValueTask InitializeAsync()
    {
        Directory.CreateDirectory(_disk.RootPath);
        _server = await ContentServer.Start(Path.Combine(_folder.Path, "server"));
    }

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        _folder.Dispose();
    }

    /// <param name="sent">How many bytes cross the network, as a multiple of what the files hold.</param>
    [Theory]
    [InlineData("nothing", true, 1)]
    [InlineData("cut connections", true, 1)]
    [InlineData("cut connections", false, 1.5)]
    [InlineData("wrong bytes", true, 2)]
    public void Every_file_arrives_whatever_goes_wrong_once(string fault, bool honoursRanges, double sent)
    {
        var tree = CreateTree(count: 300);
        _server.HonoursRanges = honoursRanges;
        _server.FindFault = (_, attempt) =>
            attempt > 1 ? null
            : fault == "cut connections" ? _server.Cut
            : fault == "wrong bytes" ? _server.SendWrongBytes
            : null;

        var batch = CreateDevice(_disk).Fetch(tree.Files);

        Assert.False(batch.EncounteredErrors);
        tree.AssertIsAllOf(_disk);
        Assert.Equal(sent * tree.LengthOnServer, _server.BytesSent, tolerance: tree.Files.Count());

        CreateDevice(_disk).Fetch(tree.Files);
        Assert.Equal(sent * tree.LengthOnServer, _server.BytesSent, tolerance: tree.Files.Count());
    }

    /// <param name="file">The first is sent as it is, the second compressed.</param>
    [Theory]
    [InlineData("vanishes", 0, typeof(HttpRequestException))]
    [InlineData("vanishes", 1, typeof(HttpRequestException))]
    [InlineData("has wrong bytes", 0, null)]
    [InlineData("has wrong bytes", 1, typeof(InvalidDataException))]
    [InlineData("never ends", 0, typeof(InvalidDataException))]
    public void A_file_that_can_not_be_had_is_told_and_leaves_nothing(string fault, int file, Type? error)
    {
        var tree = CreateTree(count: 10);
        var bad = tree.Files.ElementAt(file);
        _server.FindFault = (path, _) =>
            path != bad.MakeHashedPath(bad.CompressedHash ?? bad.Hash!) ? null
            : fault == "vanishes" ? _server.Vanish
            : fault == "never ends" ? _server.NeverEnd
            : _server.SendWrongBytes;

        var batch = CreateDevice(_disk).Fetch(tree.Files);

        Assert.True(batch.EncounteredErrors);
        var failed = batch.Entries.Single(entry => entry.State == BatchEntryState.FailedToFetch);
        Assert.Equal((bad, error), (failed.File, failed.FetchException?.GetType()));
        tree.AssertIsAllOf(_disk, except: bad);
    }

    [Fact]
    public void The_progress_that_a_player_sees_never_goes_back()
    {
        var tree = CreateTree(count: 2);
        var device = CreateDevice(_disk);
        var batch = device.CreateBatch(tree.Files);
        var seen = new List<long>();
        device.Log.LineAdded = () => seen.Add(batch.Entries.Sum(entry => entry.GetProgress().ReceivedBytes));

        device.Fetch(batch);

        Assert.Equal(seen.Order(), seen);
        Assert.Equal(tree.Files.Sum(file => file.Size), seen[^1]);
    }

    [Fact]
    public void A_server_that_falls_silent_is_asked_again_for_the_rest()
    {
        var tree = CreateTree(count: 1);
        var remote = new HttpFileSystem(_server.Address, 60_000, 50, null);
        _server.FindFault = (_, attempt) =>
        {
            // Only for the streams that are still to be opened: a busy machine gets all the time it needs.
            remote.TimeoutForReadWriteInMilliseconds = 60_000;
            return attempt == 1 ? _server.FallSilent : null;
        };

        var device = new Device(_disk, remote);
        device.Fetch(tree.Files);

        tree.AssertIsAllOf(_disk);
        Assert.Contains(device.Log.Lines, line => line.Contains("No data within 50 ms."));
    }

    [Fact]
    public void A_full_disk_is_told_and_the_rest_comes_once_there_is_room()
    {
        var tree = CreateTree(count: 20);
        var free = tree.LengthOnServer / 2;
        var smallDisk = new FragileDisk(
            _disk.RootPath,
            count =>
            {
                if (free < count)
                    throw new IOException("No space left on device");
                free -= count;
            },
            new FreeSpace(() => free)
        );

        var batch = CreateDevice(smallDisk).Fetch(tree.Files);
        var failed = batch.Entries.Where(entry => entry.State == BatchEntryState.FailedToFetch).ToArray();
        Assert.InRange(failed.Length, 1, 19);
        Assert.All(failed, entry => Assert.IsType<OutOfDiskSpaceException>(entry.FetchException));

        free = long.MaxValue;
        Assert.False(CreateDevice(smallDisk).Fetch(tree.Files).EncounteredErrors);
        tree.AssertIsAllOf(_disk);
    }

    [Fact]
    public void A_process_that_is_killed_at_any_moment_goes_on_where_it_was()
    {
        var tree = CreateTree(count: 4);
        var finished = false;
        for (var moment = 0; !finished; moment++)
        {
            Directory.Delete(_disk.RootPath, recursive: true);
            Directory.CreateDirectory(_disk.RootPath);
            finished = !CreateDevice(FragileDisk.KilledAfter(moment, _disk.RootPath))
                .Fetch(tree.Files)
                .EncounteredErrors;

            var missing = tree.LengthOnServer - tree.Files.Sum(Received);
            var sentBefore = _server.BytesSent;
            Assert.False(CreateDevice(_disk).Fetch(tree.Files).EncounteredErrors);

            tree.AssertIsAllOf(_disk);
            Assert.Equal(missing, _server.BytesSent - sentBefore);
        }
    }

    [Fact]
    public void Two_threads_never_fetch_the_same_file()
    {
        var tree = CreateTree(count: 50);
        Parallel.Invoke(() => CreateDevice(_disk).Fetch(tree.Files), () => CreateDevice(_disk).Fetch(tree.Files));

        tree.AssertIsAllOf(_disk);
        Assert.Equal(tree.LengthOnServer, _server.BytesSent);
    }

    [Fact]
    public async Task An_urgent_file_overtakes_one_that_is_on_its_way()
    {
        var tree = CreateTree(count: 3);
        var (slow, urgent) = (tree.Files.First(), tree.Files.Last());
        var (halfway, goOn) = HoldBackSecondHalf(slow);
        var device = CreateDevice(_disk);
        var thread = new FetchThread(device.Config, "FetchThread1");
        using var system = new BatchPrioritizationSystem(new BatchSystemConfig(device.Log), [thread]);
        system.Start();

        system.AddBatch(device.CreateBatch(slow));
        await halfway;
        var urgentBatch = device.CreateBatch(urgent);
        urgentBatch.SetPriorityAndReschedule(1);
        Assert.True(system.AddBatch(urgentBatch));
        goOn.SetResult();
        Assert.True(thread.ThreadExitEvent.WaitOne(Device.Patience));

        Assert.Equal(
            [slow, urgent, slow],
            _server
                .Requests.Where(request => request.Method == "GET")
                .Select(request => tree.Files.First(file => request.Target.Contains(file.Hash!)))
        );
        tree.AssertIsAllOf(_disk, tree.Files.ElementAt(1));
    }

    [Fact]
    public async Task What_is_stopped_goes_on_another_time()
    {
        var tree = CreateTree(count: 1);
        var (_, goOn) = HoldBackSecondHalf(tree.Files.Single());
        var written = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        using var stopped = new ManualResetEventSlim();
        var watchedDisk = new FragileDisk(
            _disk.RootPath,
            count =>
            {
                if (count > 0 && written.TrySetResult())
                    stopped.Wait();
            },
            new FreeSpace(() => long.MaxValue)
        );
        var device = CreateDevice(watchedDisk);
        var thread = new FetchThread(device.Config, "FetchThread1");
        using var system = new BatchPrioritizationSystem(new BatchSystemConfig(device.Log), [thread]);
        var batch = device.CreateBatch(tree.Files);
        system.Start();
        system.AddBatch(batch);

        await written.Task;
        Assert.False(system.Stop(waitTimeForThreadExitInMilliseconds: 0));
        stopped.Set();
        goOn.SetResult();
        Assert.True(thread.ThreadExitEvent.WaitOne(Device.Patience));
        Assert.Equal(BatchState.Pending, batch.State);

        CreateDevice(_disk).Fetch(tree.Files);
        tree.AssertIsAllOf(_disk);
        Assert.Contains("Range", _server.Requests[^1].Headers.Keys);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task What_is_stopped_goes_on_when_it_is_started_again(bool hasStopped)
    {
        var tree = CreateTree(count: 1);
        var (halfway, goOn) = HoldBackSecondHalf(tree.Files.Single());
        var device = CreateDevice(_disk);
        var thread = new FetchThread(device.Config, "FetchThread1");
        using var system = new BatchPrioritizationSystem(new BatchSystemConfig(device.Log), [thread]);
        var batch = device.CreateBatch(tree.Files);
        system.Start();
        system.AddBatch(batch);

        await halfway;
        system.Stop(waitTimeForThreadExitInMilliseconds: 0);
        if (!hasStopped)
            system.Start();
        goOn.SetResult();
        if (hasStopped)
        {
            Assert.True(thread.ThreadExitEvent.WaitOne(Device.Patience));
            system.Start();
        }

        await batch.WhenComplete.WaitAsync(Device.Patience);
        tree.AssertIsAllOf(_disk);
    }

    private (Task Halfway, TaskCompletionSource GoOn) HoldBackSecondHalf(ManifestFile file)
    {
        var halfway = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var goOn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _server.FindFault = (path, attempt) => path == file.MakeHashedPath(file.Hash!) && attempt == 1 ? Answer : null;
        return (halfway.Task, goOn);

        async Task Answer(HttpContext http, byte[] content)
        {
            await _server.Cut(http, content);
            halfway.SetResult();
            await goOn.Task;
            await http.Response.Body.WriteAsync(content.AsMemory(content.Length / 2));
        }
    }

    private ContentTree CreateTree(int count) => new(_folder.Open("server"), count, length: 10_000);

    private Device CreateDevice(FileSystem disk) =>
        new(disk, new HttpFileSystem(_server.Address, 60_000, 60_000, null));

    /// <summary>How much of what the server sends is on the disk and of use.</summary>
    private long Received(ManifestFile file)
    {
        var (held, received) = (
            LengthOf(file.MakeUncompressedFileRef(_disk)),
            LengthOf(file.MakeCompressedFileRef(_disk))
        );
        return file.CompressedHash == null ? held
            : held == file.Size ? file.CompressedSize
            : received;

        static long LengthOf(FileRef? file) => file?.Exists == true ? file.Length : 0;
    }

    private sealed class FreeSpace(Func<long> bytes) : IGetFreeDiskSpace
    {
        public long GetFreeDiskSpace(string path) => bytes();
    }
}
