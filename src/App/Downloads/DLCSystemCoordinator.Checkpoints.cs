/*
 * Lets a screen wait until its content is there, one checkpoint at a time. DoDlcCheckpoint queues
 * behind the one before it, has ChooseManifest settle which config to use, and then fetches with
 * RunNewBatches. If the config changed on the way, the systems are refreshed afterwards without
 * the screen waiting for it.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>What a screen needs before it opens.</summary>
public sealed partial class DLCSystemCoordinator
{
    private static readonly TimeSpan PatienceForNews = TimeSpan.FromSeconds(3);

    private Task _checkpoint = Task.CompletedTask;

    /// <summary>Ends when everything is there. One is run after the other.</summary>
    /// <exception cref="OfflineException">Something can't be had.</exception>
    /// <exception cref="OutOfStorageException">There is no room for it.</exception>
    public async Task DoDlcCheckpoint(CheckpointContext context)
    {
        var end = new TaskCompletionSource();
        var earlier = _checkpoint;
        // Replaced before the first await, so that the next caller waits for this one and not for
        // the same earlier one.
        _checkpoint = end.Task;
        await earlier;
        try
        {
            // Waits three seconds at most. WhenAny doesn't rethrow, so a failed synchronization
            // doesn't end the checkpoint.
            await Task.WhenAny(_synchronization, TaskUtil.Delay(PatienceForNews));
            var earlierConfig = _config;
            await ChooseManifest();
            await RunNewBatches(context);
            if (_config != earlierConfig)
                RefreshAll().DoNotAwait(Log<DLCSystemCoordinator>.Instance);
        }
        finally
        {
            _downloadingStatus.Value = DlcCheckpointStatus.None;
            // Set after a failure too, and as a plain result: the next checkpoint goes on and
            // doesn't inherit the exception.
            end.SetResult();
        }
    }

    /// <summary>Takes newer content if it is needed.</summary>
    private async Task ChooseManifest()
    {
        // Asks for news once at most. If neither config suffices, the first round asks and the
        // second checks again; if that still isn't enough, it throws.
        for (var hasAsked = false; ; hasAsked = true)
        {
            switch (CheckManifestSufficiencyForGameState())
            {
                case ManifestSufficiency.ManifestSufficient when !IsNewConfigReady():
                    return;
                case ManifestSufficiency.NeitherSufficient:
                    _downloadingStatus.Value = DlcCheckpointStatus.FetchingManifest;
                    if (
                        hasAsked
                        || !await _hashes.ForceUpdateManifestHashes("insufficient_manifest", force: true)
                        || !await SynchronizeNewConfig()
                    )
                        throw new OfflineException();
                    break;
                // Either only the new config suffices, or both would do and the new one is ready
                // and may be swapped in.
                default:
                    TakeNewConfig();
                    return;
            }
        }
    }

    private bool IsNewConfigReady() => _newConfig is not null && _newConfig == _readyConfig && _isHotReloadEnabled();
}
