/*
 * Loads text files, parts of drawings and templates by four routes: plain handles, a cache with
 * eviction policies, a handler that keeps one current asset, and a pool of hidden copies. The
 * constructor writes the two text files. Loads may take time, so tests run the stage until a
 * handle or task is done, then compare results and take the errors that were logged.
 */
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class AssetsTest : ViewTest
{
    private static readonly AssetRef<string> Letter = new("letter");
    private readonly List<string> _reports = [];

    public AssetsTest()
    {
        Views.Write("letter.txt", "a letter");
        Views.Write("other.txt", "another");
    }

    [Fact]
    public void A_part_of_an_atlas_is_loaded_by_its_name()
    {
        Views.Write(
            "marks.svg",
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 10'><view id='tick' viewBox='0 0 8 10'/></svg>"
        );

        var tick = Load(new SubAssetRef<Sprite>(new AssetRef<SpriteAtlas>("marks"), "tick"));
        // The whole drawing is 20 wide and the named view 8, so a width of 8 shows that the part
        // was loaded.
        Assert.Equal(("tick", 8f), (tick.Result!.Name, tick.Result.Size.X));
        tick.Release();

        Assert.Equal(LoadStatus.Failed, Load(new SubAssetRef<Sprite>("marks", "cross")).Status);
        Assert.Equal(LoadStatus.Failed, Load(new SubAssetRef<Sprite>("marks", "")).Status);
        Assert.Equal(2, Stage.TakeErrors().Length);
    }

    [Fact]
    public void A_cache_keeps_assets_as_long_as_was_asked_for()
    {
        using var cache = new AsyncAssetCache();
        var other = new AssetRef<string>("other");
        cache.PreloadAsset(Letter, CachePolicy.EvictOnNavigationRootChange);
        cache.PreloadAsset(other, CachePolicy.EvictManually);
        Stage.RunUntil(() => cache.GetCachedInfo(Letter).IsDone && cache.GetCachedInfo(other).IsDone);

        Assert.Equal("a letter", cache.LoadPreloadedAssetImmediate(Letter, CachePolicy.EvictManually));
        // A separate handle with another policy: it outlives the eviction below, but doesn't keep
        // the cache's own entry, which goes by the policy of its preload.
        var own = cache.LoadAssetAsync(Letter, CachePolicy.EvictManually);
        AsyncAssetCache.TriggerCacheEviction(CachePolicy.EvictOnNavigationRootChange);
        Assert.False(cache.GetCachedInfo(Letter).IsValid);
        Assert.Equal("another", cache.GetCachedInfo(other).Result);
        // Whoever has a handle of his own isn't touched.
        Assert.Equal("a letter", own.Result);
        own.Release();

        Assert.Null(cache.LoadPreloadedAssetImmediate(Letter, CachePolicy.EvictManually));
        Assert.Equal("Cannot load letter immediate unless the asset is preloaded.", Assert.Single(TakeErrors()));
        // The using statement disposes the cache a second time at the end, so Dispose has to bear
        // being called twice.
        cache.Dispose();
        Assert.False(cache.GetCachedInfo(other).IsValid);
    }

    [Fact]
    public void A_load_handler_reports_the_last_asset_that_was_asked_for()
    {
        var handler = new AssetLoadHandler<string>(_reports.Add, error => _reports.Add(error.GetType().Name));
        handler.LoadAsync(Letter);
        // Asked for before letter has arrived, so letter must not be reported at all.
        handler.LoadAsync("other");
        Stage.RunUntil(() => handler.IsLoaded);
        Assert.Equal(["another"], _reports);

        handler.LoadAsync("other");
        // No frames run here: an asset that was loaded before and a missing file are both reported
        // before LoadAsync returns.
        handler.LoadAsync("missing");
        Assert.Equal(["another", "another", nameof(FileNotFoundException)], _reports);
        handler.Release();
        Assert.Null(handler.AssetId);
        Assert.Single(Stage.TakeErrors());
    }

    [Fact]
    public void A_pool_shows_and_hides_one_copy_of_each_template()
    {
        Views.Template("Leaf", "<Template><Group/><Picture/></Template>");
        Views.Template("Stone", "<Template><Picture/></Template>");
        using var pool = new PrefabLoadPool<Picture>();
        // Both are asked for before either is done and must share one copy, which waits with an
        // alpha of 0 until GetObject raises it to 1.
        var (first, second) = (pool.LoadPrefabTask("Leaf", null), pool.LoadPrefabTask("Leaf", null));
        var leaf = App.Wait(first)!;
        Assert.Same(leaf, App.Wait(second));
        Assert.Equal(0, leaf.Object.Get<Group>()!.Alpha);
        Assert.Same(leaf, pool.GetObject("Leaf"));
        Assert.Equal(1, leaf.Object.Get<Group>()!.Alpha);

        Assert.Null(App.Wait(pool.LoadPrefabTask("Stone", null)));
        Assert.Equal("Prefab Stone is missing the canvas group. Will not be spawned", Assert.Single(TakeErrors()));

        // What is released while it is loaded doesn't stay.
        Views.Template("Late", "<Template><Group/><Picture/></Template>");
        var late = pool.LoadPrefabTask("Late", null);
        // Late is still loading here, so its task ends with null and no copy stays on the stage;
        // Leaf, already loaded, is forgotten too.
        pool.ReleaseAll();
        Assert.Null(App.Wait(late));
        Assert.Null(pool.GetObject("Leaf"));
        Assert.Equal("Prefab Leaf not loaded", Assert.Single(TakeErrors()));
        Assert.False(Stage.Has("Late"));
    }

    /// <summary>
    /// Ends on success and on failure alike, so callers check Status; the handle is theirs to
    /// release.
    /// </summary>
    private Handle<T> Load<T>(IAssetRef<T> reference)
        where T : class
    {
        var handle = AssetManager.LoadAssetAsync(reference);
        Stage.RunUntil(() => handle.IsDone);
        return handle;
    }
}
