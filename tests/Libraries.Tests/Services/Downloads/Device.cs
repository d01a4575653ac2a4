using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

/// <summary>Fetches from a server to a disk as the app does.</summary>
internal sealed class Device(FileSystem? disk, FileSystem? server)
{
    /// <summary>Only what hangs takes so long, however busy the machine is.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    public RecordedDownloadLog Log { get; } = new();

    public DlcFrameworkConfig Config =>
        field ??= new DlcFrameworkConfig(
            disk,
            null,
            server,
            null,
            new ActiveFileTable(Log),
            Log,
            new PipelineFactory(QuondleDLCInitHelper.CompressorFactory, Log),
            new QuondleBatchEntryFactory(),
            null,
            QuondleDLCInitHelper.CompressorFactory,
            QuondleDLCInitHelper.ArchiveFileFactory,
            LoggingMode.Verbose,
            null
        );

    public Batch CreateBatch(params IEnumerable<ManifestFile> files)
    {
        var batch = new Batch(Config, "content");
        batch.AddGroup(new ManifestGroup { Files = [.. files] }, null);
        return batch;
    }

    /// <returns>The batch when nothing more is tried.</returns>
    public Batch Fetch(params IEnumerable<ManifestFile> files) => Fetch(CreateBatch(files));

    public Batch Fetch(Batch batch)
    {
        var thread = new FetchThread(Config, "FetchThread1");
        using var system = new BatchPrioritizationSystem(new BatchSystemConfig(Log), [thread]);
        system.AddBatch(batch);
        system.Start();
        Assert.True(thread.ThreadExitEvent.WaitOne(Patience));
        Assert.Equal(BatchState.Complete, batch.State);
        return batch;
    }
}
