/*
 * Compares the app's download code with a plain copy through HttpClient, for many small files and
 * one large one. Publish writes files in the published form and puts them into a dictionary, from
 * which a loopback server in this process answers. Fetch then downloads them with a single
 * FetchThread, and Copy gets the large one directly. Both delete what they fetched, so every round
 * starts with nothing on the disk.
 */
using System.Diagnostics;
using Brisko.DLC;
using Lexaloo.Tests.Services;
using Microsoft.AspNetCore.Http;
using Quondle.DLC;

namespace Lexaloo.Bench;

/// <summary>Fetches from a server of its own process to an empty folder, with one thread as the app does.</summary>
public static class DownloadBench
{
    private static readonly int Rounds = Measure.Times(21);

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("downloads").FullName;
        var content = new Dictionary<string, byte[]>();
        // The handler looks into the dictionary at each request, so files published after the
        // server's start are served too. Keys have no leading slash, hence the cut. Publish adds
        // files only while no download runs.
        await using var server = await LoopbackServer.Start(http =>
            Results.Bytes(content[http.Request.Path.Value![1..]], enableRangeProcessing: true).ExecuteAsync(http)
        );
        try
        {
            var small = Publish(content, Path.Combine(folder, "published"), count: 500, length: 4096);
            var times = new List<TimeSpan>();
            for (var round = 0; round < Rounds; round++)
                times.Add(Fetch(server.Address, Path.Combine(folder, "small"), small));
            // The first round also pays for compiling and set-up, so it is printed by itself; the
            // median still includes it.
            Print("downloads: 500 files of 4 KB, the first time", times[0]);
            Print("downloads: 500 files of 4 KB", Median(times));

            var large = Publish(content, Path.Combine(folder, "published"), count: 1, length: 100 << 20);
            var (plain, fetched) = (new List<TimeSpan>(), new List<TimeSpan>());
            for (var round = 0; round < Rounds; round++)
            {
                // The two kinds take turns, so that a slow spell of the machine affects both.
                plain.Add(
                    await Copy(server.Address + large[0].MakeHashedPath(large[0].Hash!), Path.Combine(folder, "plain"))
                );
                fetched.Add(Fetch(server.Address, Path.Combine(folder, "large"), large));
            }
            Print("downloads: a file of 100 MB", Median(fetched));
            Print("downloads: the same copied through HttpClient", Median(plain));
            // A plain copy of 50 ms against a fetch of 100 ms gives 0.50: half the speed.
            Console.WriteLine($"downloads: share of the plain copy's speed {Median(plain) / Median(fetched), 21:0.00}");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static StandardFileSystem Disk(string folder) =>
        new(folder, allowCreatingFolders: true, QuondleDLCInitHelper.GetFreeDiskSpace);

    /// <summary>Lets the server have the files in memory, so that its disk doesn't count.</summary>
    private static List<ManifestFile> Publish(Dictionary<string, byte[]> content, string folder, int count, int length)
    {
        var published = Disk(folder);
        var publisher = new ContentPublisher(published, QuondleDLCInitHelper.CompressorFactory);
        var bytes = new byte[length];
        var files = new List<ManifestFile>();
        for (var i = 0; i < count; i++)
        {
            // The index is the seed, so files differ from each other but are the same in every
            // run.
            new Random(i).NextBytes(bytes);
            files.Add(publisher.Publish($"{length}/file{i}.bin", bytes, compress: false));
        }
        // The server needs the paths and bytes as the publisher stored them, so they are read back
        // from the folder and not taken from the buffer.
        foreach (var file in published.ListAllFiles())
            content[file.Path] = File.ReadAllBytes(file.FullPath);
        return files;
    }

    /// <summary>
    /// Downloads the files into the folder and returns the time from making the batch to the end of
    /// the thread. It blocks its caller; the server answers on other threads meanwhile.
    /// </summary>
    private static TimeSpan Fetch(string address, string folder, List<ManifestFile> files)
    {
        using var config = new DlcFrameworkConfig(
            Disk(folder),
            null,
            new HttpFileSystem(address, 10_000, 10_000, null),
            null,
            new ActiveFileTable(null),
            null,
            new PipelineFactory(QuondleDLCInitHelper.CompressorFactory, null),
            new QuondleBatchEntryFactory(),
            null,
            QuondleDLCInitHelper.CompressorFactory,
            QuondleDLCInitHelper.ArchiveFileFactory,
            LoggingMode.Verbose,
            null
        );
        var start = Stopwatch.GetTimestamp();
        using var batch = new Batch(config, "bench");
        batch.AddGroup(new ManifestGroup { Files = files }, null);
        var thread = new FetchThread(config, "FetchThread1");
        using var system = new BatchPrioritizationSystem(new BatchSystemConfig(null), [thread]);
        system.AddBatch(batch);
        system.Start();
        thread.ThreadExitEvent.WaitOne();
        var time = Stopwatch.GetElapsedTime(start);
        // The thread's end alone doesn't prove success, so an incomplete batch throws before its
        // time can count.
        if (batch.State != BatchState.Complete || batch.EncounteredErrors)
            throw new InvalidOperationException("Not everything was fetched.");
        Directory.Delete(folder, recursive: true);
        return time;
    }

    private static async Task<TimeSpan> Copy(string uri, string path)
    {
        using var client = new HttpClient();
        var start = Stopwatch.GetTimestamp();
        // The block closes the file before the time is taken, so writing out its last bytes
        // counts.
        await using (var source = await client.GetStreamAsync(uri))
        await using (var file = File.Create(path))
            await source.CopyToAsync(file);
        var time = Stopwatch.GetElapsedTime(start);
        File.Delete(path);
        return time;
    }

    /// <summary>
    /// The middle of the sorted times: of 21, the one at index 10. For an even count it is the
    /// upper of the two in the middle.
    /// </summary>
    private static TimeSpan Median(List<TimeSpan> times) => times.Order().ElementAt(times.Count / 2);

    private static void Print(string name, TimeSpan time) => Measure.Print(name, time.TotalNanoseconds, 0);
}
