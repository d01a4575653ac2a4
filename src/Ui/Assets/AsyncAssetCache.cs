using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Loads early what a feature will show, and keeps it.</summary>
public sealed class AsyncAssetCache : IDisposable, IEventSubscriber<AssetCacheEvictionEvent>
{
    // By how long they are kept.
    private readonly Dictionary<(Type, object), Handle<object>>[] _kept =
    [
        [],
        [],
    ];
    private EventHandle<AssetCacheEvictionEvent>? _evicted;

    public AsyncAssetCache() => GameEventBus.Instance.Subscribe(this, ref _evicted);

    /// <summary>Reaches all caches.</summary>
    public static void TriggerCacheEviction(CachePolicy policy) =>
        GameEventBus.Instance.Dispatch(new AssetCacheEvictionEvent(policy));

    public void PreloadAsset<T>(IAssetRef<T>? assetRef, CachePolicy policy)
        where T : class
    {
        if (policy == CachePolicy.DoNotCache || assetRef.IsNullOrEmpty())
            return;
        if (GetCachedInfo(assetRef) is { IsValid: true, Status: not LoadStatus.Failed })
            return;
        EvictManually(assetRef);
        _kept[LevelOf(policy)][KeyOf(assetRef)] = Content.Load(typeof(T), assetRef.Key);
    }

    /// <summary>The caller releases the handle, whatever becomes of the cache's own.</summary>
    public Handle<T> LoadAssetAsync<T>(IAssetRef<T>? assetRef, CachePolicy policy)
        where T : class
    {
        PreloadAsset(assetRef, policy);
        return AssetManager.LoadAssetAsync(assetRef);
    }

    /// <summary>For what was loaded before; none, with an error in the log, while it isn't there.</summary>
    public T? LoadPreloadedAssetImmediate<T>(IAssetRef<T>? assetRef, CachePolicy policy)
        where T : class
    {
        PreloadAsset(assetRef, policy);
        if (GetCachedInfo(assetRef) is { IsDone: true, Result: T asset })
            return asset;
        Log<AsyncAssetCache>.Error("Cannot load {0} immediate unless the asset is preloaded.", assetRef?.DebugName);
        return null;
    }

    /// <summary>The cache's own handle, which isn't for others to release; an invalid one for what isn't kept.</summary>
    public Handle<object> GetCachedInfo<T>(IAssetRef<T>? assetRef)
        where T : class =>
        assetRef.IsNullOrEmpty()
            ? default
            : Array.Find(_kept, kept => kept.ContainsKey(KeyOf(assetRef)))?[KeyOf(assetRef)] ?? default;

    public void EvictManually<T>(IAssetRef<T> assetRef)
        where T : class
    {
        foreach (var kept in _kept)
            if (kept.Remove(KeyOf(assetRef), out var handle))
                handle.Release();
    }

    /// <summary>Lets go of what is kept that long or shorter.</summary>
    public void ClearAssetCache(CachePolicy policy)
    {
        for (var level = 0; level <= LevelOf(policy); level++)
        {
            foreach (var handle in _kept[level].Values)
                handle.Release();
            _kept[level].Clear();
        }
    }

    public void Dispose()
    {
        GameEventBus.Instance.Unsubscribe(ref _evicted);
        ClearAssetCache(CachePolicy.EvictAll);
    }

    void IEventSubscriber<AssetCacheEvictionEvent>.OnEvent(AssetCacheEvictionEvent e) => ClearAssetCache(e.Policy);

    private static int LevelOf(CachePolicy policy) => Math.Min((int)policy, (int)CachePolicy.EvictManually);

    private static (Type, object) KeyOf<T>(IAssetRef<T> assetRef) => (typeof(T), assetRef.Key);
}
