/*
 * Decides whether a tile shows its moving model or its flat picture, and tells the spawn binder
 * through IsFlat. InitializeInternal takes the style, works out whether the tile may move, and
 * announces its look and asset. Later, navigation and changes of the pool lead to a new decision,
 * while the closing of its own dialog just makes it flat. Hold and LetGo only pass on what the
 * tile is doing.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Pools;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One tile of a moving style on a screen or in a dialog. Until it can move, it is flat.</summary>
public sealed class DeluxeTileViewModel
    : ViewModelBase,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<DialogClosedEvent>
{
    private const float DropSeconds = 1;

    private TileStyleLook _look;
    private bool _use3dAsset;
    private PoolObject? _poolObject;
    private Tween? _drop;

    /// <summary>The screen on which it moves; none is any.</summary>
    [Set]
    public NavigationRoute SpawnRoute { get; set; }

    [Set, RequireField]
    public UIDeluxeTileSpawnBinder? DeluxeTileSpawnBinder { get; set; }

    public IAssetRef<SceneObject>? DeluxeTileToSpawn { get; private set; }

    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    /// <summary>A touched tile does what it does on the board.</summary>
    public void Hold()
    {
        // A return to idle still pending from an earlier LetGo would otherwise end this drag.
        _drop?.Kill();
        DeluxeTileSpawnBinder!.UpdateAnimationState(DeluxeTileAnimationState.Drag);
    }

    public void LetGo()
    {
        var binder = DeluxeTileSpawnBinder!;
        binder.UpdateAnimationState(DeluxeTileAnimationState.Drop);
        _drop = Tweens.Call(DropSeconds, () => binder.UpdateAnimationState(DeluxeTileAnimationState.Idle)).On(this);
    }

    /// <summary>
    /// Judged by the route to come, not by the current one.
    /// </summary>
    public void OnEvent(WillNavigateEvent eventData) => UpdateDisplay(eventData.ToNavRoute.RouteName);

    public void OnEvent(DialogClosedEvent eventData)
    {
        if (RootDialogViewModel?.Object == eventData.Dialog)
            DeluxeTileSpawnBinder!.IsFlat = true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Events.Add<WillNavigateEvent>(this);
        Events.Add<DialogClosedEvent>(this);
    }

    /// <param name="data">The style, and false where its tile mustn't move.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var style = data.ElementAtOrDefault(0) as CustomTileModel;
        // Leaves before anything is changed, so the look, the asset and the pool subscription stay
        // as they were.
        if (!CustomTileExtensions.IsDeluxeTileset(style?.TilesetId))
        {
            Log<DeluxeTileViewModel>.Error("{0} has no tiles that move", style?.TilesetId);
            return;
        }
        base.InitializeInternal(parent, data);
        // Only an explicit false forbids moving: with the style alone as data, the tile may move
        // if the manager agrees.
        _use3dAsset =
            data.ElementAtOrDefault(1) is not false
            && ModelRoot.CustomTilesManager.IsEligibleToShowDeluxeTileAs3D(style!.TilesetId);
        _look = TileStyleLook.Of(style);
        DeluxeTileToSpawn = _use3dAsset ? TileStyleLook.GetDeluxeTileAssetRef(style!.TilesetId) : null;
        // This can run again under another pool object, so the old subscription goes first;
        // otherwise the handler would be called twice or for the wrong pool.
        _poolObject?.IsInPool.Changed -= HandlePoolChanged;
        _poolObject = Object.Above<PoolObject>();
        _poolObject?.IsInPool.Changed += HandlePoolChanged;
        UpdateDisplay();
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        _poolObject?.IsInPool.Changed -= HandlePoolChanged;
        base.OnDestroyed();
    }

    private void HandlePoolChanged(object? sender, EventArgs? e) => UpdateDisplay();

    private void UpdateDisplay() =>
        UpdateDisplay(ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName ?? NavigationRoute.None);

    private void UpdateDisplay(NavigationRoute route)
    {
        // A route of None on either side fits. A tile for Games also moves during ColdLaunch, but
        // one for ColdLaunch doesn't move on Games.
        var isOnRoute =
            route == NavigationRoute.None
            || SpawnRoute == NavigationRoute.None
            || route == SpawnRoute
            || (SpawnRoute, route) == (NavigationRoute.Games, NavigationRoute.ColdLaunch);
        DeluxeTileSpawnBinder!.IsFlat = !_use3dAsset || !isOnRoute || _poolObject?.IsInPool.Value == true;
    }
}
