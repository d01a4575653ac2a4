/*
 * Runs the start in order: DoTier0Startup, then DoTier1Startup, then EndStartup. The first loads
 * the manifests into _config and falls back to shipped content if the fetched content fails. The
 * second settles on a config, fetches, tidies up and releases the background work. The crash
 * counter spans all three: it goes up at the beginning and is cleared only at the end.
 */
using Brisko.Core.QLogger;
using Brisko.DLC;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>What the start of the game waits for.</summary>
public sealed partial class DLCSystemCoordinator
{
    // One crash may have had other reasons; after so many the content itself is suspect.
    private const int CrashesToDistrustFiles = 2;
    /// <summary>
    /// The count includes the current start. One unfinished start before it makes 2, and files are
    /// verified; three make 4, and the fetched manifests are given up.
    /// </summary>
    private const int CrashesToDistrustManifest = 4;

    private readonly TaskCompletionSource _startup = new();

    /// <summary>Brings what the game needs before anybody is logged in.</summary>
    public async Task DoTier0Startup()
    {
        var crashes = Crashes.Increment();
        DownloadTaxonomy.TrackStart(crashes).DoNotAwait(Log<DLCSystemCoordinator>.Instance);
        if (crashes >= CrashesToDistrustFiles)
        {
            Log<DLCSystemCoordinator>.Warn("The last start didn't come to its end, so all files are verified.");
            // Set before StartWith, so that a matching size no longer spares the files of this
            // start their check.
            _config.PipelineFactory.SkipVerifyIfSizeMatches = false;
        }
        if (crashes < CrashesToDistrustManifest)
        {
            try
            {
                await StartWith(shippedOnly: false);
                return;
            }
            catch (Exception e) when (e is OfflineException or InvalidDataException)
            {
                // Only these two exceptions lead to the shipped content. Others, such as denied
                // access, go to the caller.
                Log<DLCSystemCoordinator>.Warn(e, "The fetched content can't be used, but the game brings its own.");
            }
        }
        else
        {
            // The next start would begin with it once more.
            foreach (var loader in _manifestLoaders)
                loader.Forget(_config);
        }
        // The last resort: what fails here goes to the caller.
        await StartWith(shippedOnly: true);
    }

    /// <summary>Brings what the home screen needs, and goes on with what may be needed later.</summary>
    public async Task DoTier1Startup()
    {
        // The result doesn't matter here, since the check below decides whether the start can go
        // on without news.
        await SynchronizeNewConfig();
        switch (CheckManifestSufficiencyForGameState())
        {
            case ManifestSufficiency.NeitherSufficient:
                throw new OfflineException();
            case ManifestSufficiency.NewManifestSufficient:
                TakeNewConfig();
                break;
        }
        await RunNewBatches(CheckpointContext.Tier1Startup);
        // Comes before the background fetches begin, so that it can't delete files which they are
        // just bringing.
        await DeleteObsoleteFiles();
        // Lets the refreshes go on that have been waiting in Refresh.
        _startup.TrySetResult();
        FetchNewManifest().DoNotAwait(Log<DLCSystemCoordinator>.Instance);
        FetchForLater().DoNotAwait(Log<DLCSystemCoordinator>.Instance);
    }

    /// <summary>The player is home for the first time.</summary>
    public void EndStartup()
    {
        Crashes.Clear();
        DownloadTaxonomy.TrackStartComplete();
    }

    private async Task StartWith(bool shippedOnly)
    {
        // The order of the loaders counts, and there must be at least three. Only the first has to
        // find a manifest; the others may yield null.
        var manifests = _manifestLoaders.Select(loader => loader.LoadStartupManifest(_config, shippedOnly)).ToArray();
        if (manifests[0] is null)
            throw new InvalidDataException("Primary startup manifest failed to load");
        // RunNewBatches reads _config, so it has to be replaced first.
        _config = _config.With(new MergedManifest(manifests[0], manifests[1], manifests[2]));
        DownloadTaxonomy.TrackManifests(_config.Manifests, isStartup: true);
        NameContentInReports();
        await RunNewBatches(CheckpointContext.Tier0Startup);
    }

    private async Task DeleteObsoleteFiles()
    {
        var deleter = new BulkFileDeleter(_config.PersistentDataFileSystem!, _config.Logger);
        // The counter is in no manifest and would be deleted with the rest, and with it the memory
        // of earlier crashes.
        deleter.FilesToKeep.Add(Crashes.FileRef);
        foreach (var loader in _manifestLoaders)
            loader.KeepManifestFiles(_config, deleter);
        // The newer config counts as well, or files already fetched for it would have to be
        // fetched again.
        Manifest[] manifests = _newConfig is null ? [_config.Manifests] : [_config.Manifests, _newConfig.Manifests];
        deleter.KeepAllFilesInManifests(manifests);
        // Unpacked folders are named by these hashes, which is how Keep recognizes them.
        var bundles = manifests
            .SelectMany(static manifest => manifest.AllFiles(static file => file.IsAssetBundle()))
            .Select(static file => file.Hash!)
            .ToArray();
        try
        {
            // There may be many, and nobody waits for them to go.
            await Aside.Run(() =>
            {
                deleter.DeleteAllFilesNotInFilesToKeep();
                _bundles.Keep(bundles);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Leftovers only take up room, so the start goes on.
            Log<DLCSystemCoordinator>.Warn(e, "Failed to delete obsolete files.");
        }
    }
}
