/*
 * Answers a lookup by address with a location that carries the bundle's id. When that location is
 * requested, it acquires the bundle, adds its folder to the content and loads the same key again.
 * This second load relies on Locate declining once the bundle's task has completed, so that the
 * key is looked for among the added files and doesn't lead back here. Handles are kept by location
 * until Release.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fetches the bundle in which an asset lies as soon as somebody asks for it, and finds its files from then on.</summary>
public sealed class ManifestAssetBundleProvider(ContentCatalogs catalogs, DLCSystemCoordinator downloads)
    : IContentLocator,
        IContentProvider
{
    private readonly Dictionary<string, Task> _bundles = [];
    private readonly Dictionary<ContentLocation, Handle<object>> _assets = [];

    public string Id => "bundle";

    public bool Locate(object key, Type type, out IList<ContentLocation> found)
    {
        found = [];
        // What a bundle brought lies among the other files. What isn't there then doesn't exist.
        if (
            key is not string address
            || catalogs.FindBundle(address) is not { } bundle
            || _bundles.GetValueOrDefault(bundle) is { IsCompletedSuccessfully: true }
        )
            return false;
        found.Add(new ContentLocation(address, Id, address, type, [], bundle));
        return true;
    }

    public bool CanProvide(Type type, ContentLocation location) => true;

    public void Provide(ProvideRequest request) => Fetch(request).DoNotAwait(Log<ManifestAssetBundleProvider>.Instance);

    private async Task Fetch(ProvideRequest request)
    {
        var location = request.Location;
        try
        {
            await LoadBundle((string)location.Data!);
            var asset = Content.Load(location.Type, location.Key);
            // Stored before the wait, so that a Release during loading already finds the handle.
            _assets[location] = asset;
            request.Succeed(await asset.Task ?? throw new FileNotFoundException($"{location.Key} is in no bundle."));
        }
        catch (Exception error)
        {
            request.Fail(error);
        }
    }

    public void Release(ContentLocation location, object asset)
    {
        if (_assets.Remove(location, out var handle))
            handle.Release();
    }

    /// <summary>
    /// Requests for one bundle share its task, running or finished, so its folder is added once. A
    /// faulted task is replaced, so the next request tries again.
    /// </summary>
    private Task LoadBundle(string guid)
    {
        if (_bundles.TryGetValue(guid, out var known) && !known.IsFaulted)
            return known;
        return _bundles[guid] = Load();

        async Task Load() => Content.AddFolder(await downloads.AcquireBundle(guid));
    }
}
