/*
 * Turns the needs of systems into batches, runs these through the shared queue and hands over the
 * results. RunNewBatches serves the checkpoints and the start: it creates the batches, fetches
 * them, throws if something failed, then adds texts and tells the systems. AcquireBundle does the
 * same for a single bundle and unpacks it. Fetch leaves failed downloads in the batches'
 * EncounteredErrors, so whoever calls it must look there afterwards. Whoever creates a batch also
 * disposes it.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.DLC;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>How content is fetched, whoever needs it.</summary>
public sealed partial class DLCSystemCoordinator
{
    /// <summary>
    /// Low is for what may be needed later, medium for a refresh during play, and high for what a
    /// caller or the player waits for now.
    /// </summary>
    private const int BatchLowPriority = 100;
    private const int BatchMediumPriority = 500;
    private const int BatchHighPriority = 1000;

    private static readonly TimeSpan TimeBetweenReports = TimeSpan.FromSeconds(0.1);

    /// <summary>Fetches a bundle that something needs now.</summary>
    /// <returns>The folder with its files.</returns>
    /// <exception cref="OfflineException">It can't be had.</exception>
    public async Task<string> AcquireBundle(string bundleGuid)
    {
        // Looks only in the config in use. The FileNotFoundException is an IOException, so
        // TakeTexts logs it and goes on.
        if (!_config.Manifests.TryFindBundle(bundleGuid, out var bundle))
            throw new FileNotFoundException($"Failed to find {bundleGuid} in manifest {ManifestHash}");
        // Goes round again only after a damaged file has been deleted; success and other failures
        // leave the loop.
        while (true)
        {
            using var batch = new RemoteOnlyBatch(_config, $"{bundleGuid}:{bundle.File.Path}");
            var entry = batch.AddFile(bundle.Group, bundle.File, null);
            // Must be known before the fetch: it tells a file that went bad on the device from one
            // that has just come.
            var wasThere = RemoteOnlyBatch.IsPresent(entry);
            if (!wasThere)
                CrashReporter.LeaveBreadcrumb("AcquireBundleManually: Fetching Batch", batch.Name);
            var begin = TimeUtil.Clock.GetTimestamp();
            await Fetch([batch], BatchHighPriority);
            if (!wasThere)
                DownloadTaxonomy.TrackBackground(
                    "ManualBatch",
                    !batch.EncounteredErrors,
                    TimeUtil.Clock.GetElapsedTime(begin),
                    batch.Name
                );
            ThrowIfFailed([batch]);
            // Awaited inside the try, as the handler would miss the exception of a task that is
            // merely returned. A bundle that was fetched in this round and can't be unpacked
            // doesn't pass the filter, so a bad download isn't repeated without end.
            try
            {
                // Unpacking takes a while.
                return await Aside.Run(() => _bundles.Unpack(entry.LoadableFileRef!, bundle.File.Hash!));
            }
            catch (InvalidDataException e) when (wasThere && entry.LoadableFileRef == entry.UncompressedFileRef)
            {
                Log<DLCSystemCoordinator>.Warn(e, "{0} was damaged on the device and is fetched again", entry);
                entry.UncompressedFileRef!.Delete();
            }
        }
    }

    /// <summary>
    /// Null means that there is no batch for the system, and callers skip it.
    /// </summary>
    private static RemoteOnlyBatch? CreateBatch(
        LexaDlcConfig config,
        IGameDLCSystem system,
        CheckpointContext context
    ) =>
        context.Tier == TierContext.Tier0
            ? system.CreateTier0Batch(config)
            : system.CreateBatchForGameState(config, context);

    /// <summary>
    /// Systems without a batch are left out, so no value is null. The caller has to dispose the
    /// batches.
    /// </summary>
    private Dictionary<IGameDLCSystem, RemoteOnlyBatch> CreateBatches(LexaDlcConfig config, CheckpointContext context)
    {
        var batches = new Dictionary<IGameDLCSystem, RemoteOnlyBatch>();
        foreach (var system in _systems)
        {
            if (CreateBatch(config, system, context) is { } batch)
                batches.Add(system, batch);
        }
        return batches;
    }

    /// <summary>Fetches what all systems need for a purpose, and has them use it.</summary>
    /// <exception cref="OfflineException">Something can't be had.</exception>
    /// <exception cref="OutOfStorageException">There is no room for it.</exception>
    private async Task RunNewBatches(CheckpointContext context)
    {
        var (begin, fetched, isSuccessful) = (TimeUtil.Clock.GetTimestamp(), TimeSpan.Zero, false);
        var batches = CreateBatches(_config, context);
        // Asked before Fetch, after which the files would be there and the answer would be
        // different.
        var didDownload = !batches.Values.All(static batch => batch.IsLoadableWithoutDownload);
        try
        {
            await Fetch(batches.Values, BatchHighPriority, isAwaited: true);
            fetched = TimeUtil.Clock.GetElapsedTime(begin);
            if (didDownload)
                DownloadTaxonomy.TrackDownloadTime(fetched);
            // Each system with a failed batch hears of it before ThrowIfFailed ends the run for
            // all of them.
            foreach (var (system, batch) in batches.Where(static one => one.Value.EncounteredErrors))
                system.OnBatchErrored(batch);
            ThrowIfFailed(batches.Values);
            _downloadingStatus.Value = DlcCheckpointStatus.Loading;
            // Only after ThrowIfFailed has passed, so that a config whose content couldn't be had
            // isn't kept for the next start.
            if (_isAheadOfNextStart)
            {
                Persist(_config);
                DownloadTaxonomy.TrackAdoption(ManifestHash, context.Tier);
            }
            foreach (var (system, batch) in batches)
            {
                await TakeTexts(batch);
                await system.OnBatchLoaded(batch);
            }
            isSuccessful = true;
            Log<DLCSystemCoordinator>.Info("{0} has its content", context);
        }
        finally
        {
            // Runs after failures too, so the player isn't left with a waiting status. If a
            // download failed, fetched still holds the time spent on it; it is zero only if Fetch
            // itself threw or took no time.
            _downloadingStatus.Value = DlcCheckpointStatus.None;
            foreach (var batch in batches.Values)
                batch.Dispose();
            DownloadTaxonomy.TrackCheckpoint(
                context,
                isSuccessful,
                didDownload,
                fetched,
                TimeUtil.Clock.GetElapsedTime(begin)
            );
        }
    }

    /// <summary>A feature's words are there before the feature shows.</summary>
    private async Task TakeTexts(RemoteOnlyBatch batch)
    {
        var areNew = false;
        foreach (var entry in batch.Entries.Where(static entry => entry.State == BatchEntryState.Present))
        {
            // Files that are no bundles have no guid and are passed over, as are bundles without
            // texts.
            if (entry.File.GetInternalBundleGuid() is not { } guid || !_catalogs.HasTexts(guid))
                continue;
            try
            {
                // The right side of |= runs even if areNew is true already, so later bundles are
                // added as well.
                areNew |= _texts.Add(await AcquireBundle(guid));
            }
            catch (Exception e) when (e is IOException or InvalidDataException or OfflineException)
            {
                // Missing words don't keep the feature from loading; the other bundles still get
                // their turn.
                Log<DLCSystemCoordinator>.Error(e, "The texts of {0} can't be read", guid);
            }
        }
        // Raised at most once for a batch, however many of its bundles brought texts.
        if (areNew)
            TextsFetched?.Invoke();
    }

    /// <param name="isAwaited">By the player, who is told how far it is.</param>
    private async Task Fetch(IReadOnlyCollection<RemoteOnlyBatch> batches, int priority, bool isAwaited = false)
    {
        // The files that are there already are no progress.
        var entries = batches
            .SelectMany(static batch => batch.Entries)
            .Distinct(new BatchEntryPathComparer())
            .Where(static entry => !RemoteOnlyBatch.IsPresent(entry))
            .ToArray();
        foreach (var batch in batches)
        {
            // An empty batch isn't queued, so it is marked complete here for the wait below to get
            // past it.
            if (batch.Entries.Count == 0)
            {
                batch.MarkComplete();
                continue;
            }
            batch.SetPriorityAndReschedule(priority);
            _queue.AddBatch(batch);
        }
        var complete = Aside.Run(() => Task.WhenAll(batches.Select(static batch => batch.WhenComplete)));
        // The entries were picked before anything was queued, so files that arrive meanwhile stay
        // in the sum. A file that two batches share counts once.
        if (isAwaited && entries.Length > 0)
        {
            _downloadingStatus.Value = DlcCheckpointStatus.Downloading;
            while (!complete.IsCompleted)
            {
                Report(entries);
                // Ends early when the last file is there, instead of sitting out the 0.1 seconds.
                await Task.WhenAny(complete, TaskUtil.Delay(TimeBetweenReports));
            }
            // The loop may end before the last files were reported, so the final state is sent
            // once more.
            Report(entries);
        }
        // WhenAny doesn't rethrow, so an exception of the wait comes out here.
        await complete;
        foreach (var batch in batches)
            _queue.RemoveBatch(batch);
    }

    /// <summary>
    /// Adds up the entries from 0 of 0. Without a subscriber the sum isn't computed.
    /// </summary>
    private void Report(BatchEntry[] entries) =>
        DownloadProgressUpdated?.Invoke(
            entries.Aggregate(new TransferProgress(0, 0), static (sum, entry) => sum + entry.GetProgress())
        );

    /// <summary>
    /// Picks one exception for many failures, in this order: a shipped file, lack of room, denied
    /// access, and otherwise offline.
    /// </summary>
    private static void ThrowIfFailed(IEnumerable<Batch> batches)
    {
        var failed = batches
            .Where(static batch => batch.EncounteredErrors)
            .SelectMany(static batch => batch.Entries)
            .Where(static entry => entry.State == BatchEntryState.FailedToFetch)
            .ToArray();
        if (failed.Length == 0)
            return;
        // Another download can't bring back what ships with the game, so this isn't reported as
        // being offline.
        if (Array.Find(failed, static entry => entry.File.PublishLocation == PublishLocation.Client) is { } shipped)
            throw new InvalidDataException($"{shipped.File.Path} is missing or damaged.");
        var errors = Array.ConvertAll(failed, static entry =>
            entry.FetchException ?? new InvalidDataException($"{entry} is damaged.")
        );
        // The room that is lacking is summed over the files: two that require 30 and 20 bytes give
        // 50. Other errors add nothing, so 0 means that room wasn't the problem.
        var missing = errors.OfType<OutOfDiskSpaceException>().Sum(static error => error.BytesRequired);
        throw missing > 0
            ? new OutOfStorageException(missing, errors[0])
            : errors.OfType<UnauthorizedAccessException>().FirstOrDefault() as Exception
                ?? new OfflineException(innerException: errors[0]);
    }
}
