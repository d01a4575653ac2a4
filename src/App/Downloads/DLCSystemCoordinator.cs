using Brisko.Core.QLogger;
using Brisko.DLC;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// Sees to it that the game's content is on the device: what the start needs, what a screen needs before it opens, and what
/// may be needed later. Which content that is, its systems know.
/// </summary>
public sealed partial class DLCSystemCoordinator
    : IDisposable,
        IEventSubscriber<DLCSystemBackgroundRefreshRequest>,
        IEventSubscriber<DLCManifestHashUpdatedEvent>
{
    private readonly List<IGameDLCSystem> _systems = [];
    private readonly Observable<DlcCheckpointStatus> _downloadingStatus = new(DlcCheckpointStatus.None);
    private readonly BundleFolder _bundles;
    private readonly ContentCatalogs _catalogs;
    private readonly FetchedTexts _texts;
    private readonly Func<bool> _isHotReloadEnabled;
    private readonly Func<bool> _isOnline;
    private readonly DLCManifestLoader[] _manifestLoaders;
    private readonly ManifestHashManager _hashes;
    private readonly BatchPrioritizationSystem _queue;
    private readonly EventSubscriptions _events = new();
    private LexaDlcConfig _config;

    // Newer content that may be taken as soon as it is needed, and the latest look for it.
    private LexaDlcConfig? _newConfig;
    private Task<bool> _synchronization = Task.FromResult(false);

    // Newer content has been taken, and the next start would still begin without it.
    private bool _isAheadOfNextStart;
    private bool _isDisposed;

    /// <param name="requiredVersion">Of the app's content, to which the primary manifest has to belong.</param>
    /// <param name="isHotReloadEnabled">Newer content that is complete is taken before the next start.</param>
    public DLCSystemCoordinator(
        LexaDlcConfig config,
        ManifestHashManager hashes,
        BundleFolder bundles,
        ContentCatalogs catalogs,
        FetchedTexts texts,
        string? requiredVersion,
        Func<bool> isHotReloadEnabled,
        Func<bool> isOnline
    )
    {
        (_config, _hashes, _bundles) = (config, hashes, bundles);
        (_isHotReloadEnabled, _isOnline) = (isHotReloadEnabled, isOnline);
        (_catalogs, _texts) = (catalogs, texts);
        _manifestLoaders =
        [
            new DLCManifestLoader(Wire.DLCContentType.Primary, hashes, requiredVersion),
            new DLCManifestLoader(Wire.DLCContentType.Permanent, hashes),
            new DLCManifestLoader(Wire.DLCContentType.LimitedTime, hashes),
        ];
        Crashes = new CrashCounter(new FileRef(config.PersistentDataFileSystem!, "crashCount.bin"));
        _queue = new BatchPrioritizationSystem(
            new BatchSystemConfig(config.Logger),
            [new FetchThread(config, "FetchThread1")]
        );
        _queue.Start();
        _events.Add<DLCSystemBackgroundRefreshRequest>(this);
        _events.Add<DLCManifestHashUpdatedEvent>(this);
    }

    /// <summary>How far the fetching is that somebody waits for.</summary>
    public event Action<TransferProgress>? DownloadProgressUpdated;

    /// <summary>There are more texts than before, to be read anew.</summary>
    public event Action? TextsFetched;

    public IReadOnlyObservable<DlcCheckpointStatus> DownloadingStatus => _downloadingStatus;

    /// <summary>Names the content in use.</summary>
    public string ManifestHash => _config.Manifests.Hash!;

    /// <summary>The same for the player's eyes.</summary>
    public string SummarizedManifestHash => _config.Manifests.CreateSummarizedHash();

    /// <summary>Who waits for the player clears it, and counts anew once he is there.</summary>
    public CrashCounter Crashes { get; }

    public void RegisterDLCSystem(IGameDLCSystem system) => _systems.Add(system);

    public T? GetDLCSystem<T>()
        where T : class, IGameDLCSystem => _systems.OfType<T>().FirstOrDefault();

    public void OnEvent(DLCSystemBackgroundRefreshRequest eventData) =>
        Refresh(eventData.DlcSystem).DoNotAwait(Log<DLCSystemCoordinator>.Instance);

    public void OnEvent(DLCManifestHashUpdatedEvent eventData)
    {
        if (_startup.Task.IsCompleted)
            FetchNewManifest().DoNotAwait(Log<DLCSystemCoordinator>.Instance);
    }

    public void Dispose()
    {
        _isDisposed = true;
        _events.End();
        _queue.Dispose();
        _hashes.Dispose();
    }

    private void NameContentInReports() => CrashReporter.AddMetadata("content", SummarizedManifestHash);

    private void TakeNewConfig()
    {
        (_config, _newConfig) = (_newConfig!, null);
        _isAheadOfNextStart = _config != _readyConfig;
        NameContentInReports();
        DownloadTaxonomy.TrackManifests(_config.Manifests, isStartup: false);
    }

    private ManifestSufficiency CheckManifestSufficiencyForGameState() =>
        _systems
            .Select(system => system.CheckManifestSufficiencyForGameState(_config, _newConfig))
            .DefaultIfEmpty()
            .Max();

    /// <summary>Looks for the content that the back end wants.</summary>
    /// <returns>Whether there is newer content now.</returns>
    private Task<bool> SynchronizeNewConfig() => _synchronization = FindNewConfig();

    private async Task<bool> FindNewConfig()
    {
        if (_hashes.AreManifestsSynchronized(_config.Manifests))
        {
            _newConfig = null;
            return false;
        }
        var known = _newConfig ?? _config;
        var manifests = await Task.WhenAll(_manifestLoaders.Select(loader => loader.LoadExpectedManifest(known)));
        var newest = known.Manifests;
        foreach (var (loader, manifest) in _manifestLoaders.Zip(manifests))
        {
            if (manifest is not null)
                newest = newest.With(loader.ContentType, manifest);
        }
        _newConfig =
            newest.Hash == ManifestHash ? null
            : newest.Hash == _newConfig?.Manifests.Hash ? _newConfig
            : _config.With(newest);
        return _newConfig is not null;
    }

    /// <summary>Has the next start begin with this content.</summary>
    private void Persist(LexaDlcConfig config)
    {
        _isAheadOfNextStart = false;
        foreach (var loader in _manifestLoaders)
        {
            try
            {
                loader.Persist(config);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log<DLCSystemCoordinator>.Warn(e, "The next start begins with earlier content");
            }
        }
    }
}
