/*
 * Fetches content at low or medium priority once the game has started, and lets systems change to
 * other content as it comes. DoTier1Startup sets off FetchNewManifest, which readies a newer
 * config, and FetchForLater, which loops until disposal. Refresh and RefreshAll serve systems
 * whose needs or whose config have changed. They share _config, _newConfig and _readyConfig with
 * the checkpoints, and these may be replaced during any await, so the methods compare them again
 * before they act.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>What is fetched while the player plays. It makes way for what somebody waits for.</summary>
public sealed partial class DLCSystemCoordinator
{
    private static readonly TimeSpan TimeBetweenLooks = TimeSpan.FromSeconds(30);

    private readonly HashSet<IGameDLCSystem> _queuedRefreshes = [];

    // Newer content of which everything is there.
    private LexaDlcConfig? _readyConfig;

    /// <summary>Fetches newer content, which the next start will use.</summary>
    private async Task FetchNewManifest()
    {
        // A config that is ready already needs no second fetch.
        if (!await SynchronizeNewConfig() || _newConfig == _readyConfig)
            return;
        var config = _newConfig!;
        var begin = TimeUtil.Clock.GetTimestamp();
        var batches = CreateBatches(config, CheckpointContext.BackgroundManifest).Values;
        await Fetch(batches, BatchLowPriority);
        // Read before the batches are disposed. One failed batch is enough to leave the config
        // neither persisted nor ready.
        var isComplete = !batches.Any(static batch => batch.EncounteredErrors);
        foreach (var batch in batches)
            batch.Dispose();
        DownloadTaxonomy.TrackBackground(
            "ManifestFetch",
            isComplete,
            TimeUtil.Clock.GetElapsedTime(begin),
            config.Manifests.Hash
        );
        // Two may have looked for it at once.
        if (!isComplete || _newConfig != config || _readyConfig == config)
            return;
        // Comes after the fetch, so that a start doesn't begin with a config whose content is only
        // partly there.
        Persist(config);
        _readyConfig = config;
        DownloadTaxonomy.TrackAdoption(config.Manifests.Hash, tier: null);
        Log<DLCSystemCoordinator>.Info("Adopted new manifest {0}", config.Manifests.Hash);
        // What is shown now may be in no other.
        if (CheckManifestSufficiencyForGameState() != ManifestSufficiency.NewManifestSufficient)
            return;
        // The config in use no longer suffices, so the change can't wait for the next start.
        TakeNewConfig();
        await RefreshAll();
    }

    private async Task FetchForLater()
    {
        while (!_isDisposed)
        {
            // A copy, because systems may be added or removed during the awaits below, which would
            // break a running enumeration.
            foreach (var system in _systems.ToArray())
            {
                using var batch = system.GetBatchForLowPriorityFetch(_config);
                // While offline, only a batch that needs no download goes on. The others are asked
                // for again in a later round.
                if (batch is null || !batch.IsLoadableWithoutDownload && !_isOnline())
                    continue;
                await Fetch([batch], BatchLowPriority);
                if (batch.EncounteredErrors)
                    DownloadTaxonomy.TrackFailure(batch.Name);
                await TakeTexts(batch);
                // Reached after a failure too, so this call doesn't mean that everything in the
                // batch is there.
                await system.OnLowPriorityBatchComplete(batch);
            }
            await TaskUtil.Delay(TimeBetweenLooks);
        }
    }

    /// <summary>A system needs other content than before. It isn't asked twice what it needs.</summary>
    private async Task Refresh(IGameDLCSystem system)
    {
        // A system that is still in the set has a refresh ahead of it that will ask for its latest
        // needs, so this call has nothing to add.
        if (!_queuedRefreshes.Add(system))
            return;
        // Ends in DoTier1Startup, so refreshes asked for earlier don't compete with what the start
        // waits for.
        await _startup.Task;
        await _synchronization;
        // Taken out before the needs are read: a change up to here is covered by this run, and a
        // later one queues another.
        _queuedRefreshes.Remove(system);
        if (
            system.CheckManifestSufficiencyForGameState(_config, _newConfig)
            == ManifestSufficiency.NewManifestSufficient
        )
        {
            TakeNewConfig();
            await RefreshAll();
            return;
        }
        using var batch = CreateBatch(_config, system, CheckpointContext.BackgroundFetch);
        if (batch is not null)
            await Refresh(system, batch);
    }

    /// <summary>Other content is in use than before, and each system takes what it needs of it.</summary>
    private async Task RefreshAll()
    {
        // Kept to notice a change on the way. Once _config is another, the remaining batches
        // belong to the old one and are disposed without being fetched.
        var config = _config;
        foreach (var (system, batch) in CreateBatches(config, CheckpointContext.BackgroundFetch))
        {
            using (batch)
                if (_config == config)
                    await Refresh(system, batch);
        }
    }

    private async Task Refresh(IGameDLCSystem system, RemoteOnlyBatch batch)
    {
        // Asked before the fetch, so that only refreshes that had something to download are
        // tracked.
        var (begin, isThere) = (TimeUtil.Clock.GetTimestamp(), batch.IsLoadableWithoutDownload);
        await Fetch([batch], BatchMediumPriority);
        if (!isThere)
            DownloadTaxonomy.TrackRefresh(
                batch.Name,
                ManifestHash,
                !batch.EncounteredErrors,
                TimeUtil.Clock.GetElapsedTime(begin)
            );
        if (batch.EncounteredErrors)
        {
            system.OnBatchErrored(batch);
            return;
        }
        // Words come first, since the system may show its content as soon as it is told.
        await TakeTexts(batch);
        await system.OnBatchLoaded(batch);
    }
}
