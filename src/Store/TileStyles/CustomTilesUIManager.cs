/*
 * Connects the CustomTilesManager, which knows the tile styles, with the dialogs, popups and deep
 * links that show them. Three events drive it once it is initialised: a completed style starts
 * ShowCompleted, which tells of finished styles one after another, while updated games and freshly
 * fetched styles load pictures ahead of need. The flag _isShowing keeps a second telling from
 * starting beside the first. The picture cache is owned here, replaced after each fetch and
 * disposed at the end.
 */
using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

/// <summary>Shows tile styles: those to choose from, where the others come from, and a new one as soon as nothing hides it.</summary>
public sealed class CustomTilesUIManager
    : InjectableBase,
        ITileStylesMenu,
        IPopupSource,
        IDeepLinkHandler,
        IEventSubscriber<CustomTilesCompletedEvent>,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<OnCustomTilesFetchedEvent>
{
    /// <summary>Whatever brought the last piece may show itself first.</summary>
    private static readonly TimeSpan RoomForReasons = TimeSpan.FromSeconds(0.5);

    private readonly CustomTilesManager _styles;
    private readonly EconomyManager _economy;
    private readonly GamesManager _games;
    private readonly DialogManager _dialogs;
    /// <summary>
    /// Null until InitializeInternal has run, which is why Preload reaches it with a null check.
    /// </summary>
    private AsyncAssetCache? _pictures;
    /// <summary>
    /// True while ShowCompleted runs.
    /// </summary>
    private readonly Observable<bool> _isShowing = new(false);

    public CustomTilesUIManager(
        CustomTilesManager styles,
        EconomyManager economy,
        GamesManager games,
        DialogManager dialogs,
        DeepLinkManager links
    )
    {
        (_styles, _economy, _games, _dialogs) = (styles, economy, games, dialogs);
        // The fields are set before this, because from here on the link manager holds this object
        // and may call it.
        links.RegisterDeepLinkHandler(DeepLinkHandler.CustomTileUIManager, this);
        Init(styles, economy, games, dialogs);
    }

    /// <summary>
    /// The conditions are functions, asked anew whenever a popup is considered. The first two
    /// exclude each other, as one needs a choice of styles and the other its absence. A player with
    /// a choice, another style in progress and no style set for a game meets the last three at
    /// once. With no games at all, the condition on games holds too.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            Introduce(
                "CustomTilesFTUE",
                "TileStylesIntro",
                // Whoever has completed one knows.
                () => !HasChoice() && _styles.InProgressTilesets.Any(static style => style.CollectionProgress > 0),
                CustomTilesTaxonomy.TrackFeaturedTileFTUEShown
            ),
            Introduce(
                "CustomTilesInventoryFTUE",
                "TileStylesInventoryIntro",
                HasChoice,
                CustomTilesTaxonomy.TrackInventoryFTUEViewed
            ),
            Introduce(
                "CustomTilesFavoritingFTUE",
                "TileStylesFavouriteIntro",
                () => HasChoice() && _styles.InProgressTilesets.Any(),
                CustomTilesTaxonomy.TrackFavoritingFTUEViewed
            ),
            new(
                "CustomTilesPerGameFTUE",
                // Whoever has chosen some for a game knows.
                () =>
                    _styles.IsCustomTilesExvoEnabled
                    && HasChoice()
                    && _games.AllGames.All(static game => string.IsNullOrEmpty(game.LocalPlayerTileset)),
                () =>
                {
                    // Counted only if the hint has really appeared. False tells the caller that
                    // nothing was shown.
                    if (!NuxUIManager.Show(NuxUIManager.TileStyles))
                        return false;
                    CustomTilesTaxonomy.TrackPerGameFTUEShown();
                    return true;
                }
            )
            {
                IsHint = true,
            },
        ];

    /// <summary>Everybody's tiles have no name of their own.</summary>
    public static string NameOf(CustomTileModel style) =>
        style.TilesetId == CustomTilesManager.DefaultTilesetId
            ? LocMain.Text("tile_default_name")
            : style.GetNameForTileset();

    /// <summary>Where it comes from, in a few words.</summary>
    public static string OriginOf(CustomTileModel style) => LocMain.Text($"tile_style_from_{SourceOf(style)}");

    /// <summary>
    /// A style without a source gives the key "tile_style_from_boxes_description". A new source
    /// therefore needs two texts, this one and the short one for OriginOf.
    /// </summary>
    public static string DescriptionOf(CustomTileModel style) =>
        LocMain.Text($"tile_style_from_{SourceOf(style)}_description");

    /// <summary>The player has earned it, and not taken it yet.</summary>
    public bool IsWaiting(string tilesetId) =>
        _economy.ClaimableItemMap.Values.Any(item =>
            _economy
                .GetPackageModel(item.Data.PackageIdentifier)
                ?.PackageProducts.Any(line => line.ProductIdentifier == tilesetId)
                is true
        );

    public void ShowTileStyles(long gameId) =>
        _dialogs.SpawnDialogWithData<TileStyleSettingContainerViewModel>(null, [gameId]);

    public void ShowCustomTileDialog(CustomTileModel style)
    {
        // A further tap while a dialog is on its way in is ignored, and isn't counted either.
        if (_dialogs.IsDialogOpening)
            return;
        _dialogs.SpawnDialogWithData<TileStyleDialogViewModel>(style);
        InventoryTaxonomy.TrackTilesetIconClicked(
            style.TilesetId,
            _styles.IsTilesetOwned(style.TilesetId),
            style.FeatureSource ?? "iap_store"
        );
        CustomTilesTaxonomy.TrackTileInfoDialogViewed(style.TilesetId, style.FeatureSource);
    }

    /// <param name="gameId">None for all games.</param>
    public void Equip(CustomTileModel style, long? gameId)
    {
        if (gameId is null)
            CustomTilesTaxonomy.TrackTileEquipClicked(style.TilesetId, style.FeatureSource);
        else
            CustomTilesTaxonomy.TrackTileEquipClickedGameboard(style.TilesetId);
        // Not awaited, so the method returns before the change is known to have succeeded. The log
        // is handed over for what goes wrong meanwhile.
        _styles
            .EquipCustomTileSetAsync(new(style.TilesetId, gameId, nameof(CustomTilesUIManager)))
            .DoNotAwait(Log<CustomTilesUIManager>.Instance);
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
    }

    /// <summary>
    /// Applies the same lookup as ExecuteDeepLink, so a link is judged by whether its style can be
    /// found.
    /// </summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(FindLinked(parameters) is not null);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        // Relies on the link naming a known style, which is what GoalOf tests.
        ShowCustomTileDialog(FindLinked(parameters)!);
        return Task.CompletedTask;
    }

    public void OnEvent(CustomTilesCompletedEvent eventData)
    {
        // An event during a running ShowCompleted can be dropped, since that loop asks for untold
        // styles again after each dialog.
        if (!_isShowing.Value)
            ShowCompleted().DoNotAwait(Log<CustomTilesUIManager>.Instance);
    }

    public void OnEvent(GamesUpdatedEvent eventData) => Preload(eventData.Games);

    /// <summary>Some may have been redrawn. What hasn't changed stays loaded meanwhile.</summary>
    public void OnEvent(OnCustomTilesFetchedEvent eventData)
    {
        // Disposed only when the method ends, after the new cache has begun loading. Disposing it
        // first would let go of pictures that both caches share.
        using var earlier = _pictures;
        _pictures = new AsyncAssetCache();
        Preload(_games.ActiveGames);
    }

    /// <summary>
    /// Null for a missing or empty id and for the default style, which has no dialog to link to.
    /// </summary>
    private CustomTileModel? FindLinked(DeepLinkParameters parameters) =>
        parameters.LxTilesetID is { Length: > 0 } id && id != CustomTilesManager.DefaultTilesetId
            ? _styles.GetStaticData(id)
            : null;

    protected override void InitializeInternal()
    {
        // Must exist before the first Preload, which would otherwise load nothing.
        _pictures = new AsyncAssetCache();
        Events.Add<CustomTilesCompletedEvent>(this);
        Events.Add<GamesUpdatedEvent>(this);
        Events.Add<OnCustomTilesFetchedEvent>(this);
        Preload(_games.ActiveGames);
    }

    protected override void DeInitializeInternal() => _pictures?.Dispose();

    /// <summary>
    /// Null and empty both count as "boxes", which keeps the text keys built from it complete.
    /// </summary>
    private static string SourceOf(CustomTileModel style) =>
        string.IsNullOrEmpty(style.FeatureSource) ? "boxes" : style.FeatureSource;

    private bool HasChoice() => !_styles.HasOnlyOneTileStyles;

    /// <summary>
    /// The experiment is checked first, so isDue is not asked while it is off.
    /// </summary>
    private PopupConfig Introduce(string key, string dialog, Func<bool> isDue, Action track) =>
        new(
            key,
            () => _styles.IsCustomTilesExvoEnabled && isDue(),
            () =>
            {
                track();
                return _dialogs.SpawnStandardDialog(dialog);
            }
        );

    private async Task ShowCompleted()
    {
        // Runs before the first await, so the flag is up by the time OnEvent returns, and a second
        // event during the delay starts nothing. It is lowered however the method ends.
        using var show = _isShowing.Begin();
        await TaskUtil.Delay(RoomForReasons);
        while (_styles.Untold is not null)
        {
            // Waiting can take long, so what was true before it is checked again below: first
            // whether dialogs are pending, then which style is untold.
            await _dialogs.DialogStack.TopDialog.WhenValueIsAsync(IsNothingInFront);
            // What has brought the last piece may still be on its way in.
            if (_dialogs.AreDialogsPending)
            {
                // Lets other work go on before the loop looks again, instead of spinning in place.
                await Task.Yield();
                continue;
            }
            // Whatever has brought it may have told so itself.
            if (_styles.Untold is not { } id)
                return;
            // If no dialog comes up, the style stays untold, and a later completion event can try
            // again.
            if (_dialogs.SpawnDialogWithData<CustomTilesCompletionDialogViewModel>(id) is not { } dialog)
                return;
            StoreTaxonomy.TrackCosmeticObtained(_economy.GetCoinProductModel(id), "completed");
            // Without this, Untold could name the same style in the next round and its dialog
            // would open again. It comes after the dialog was spawned, so a style that couldn't be
            // shown is not marked.
            _styles.MarkTold(id);
            // Keeps the dialogs in single file: the next style waits until this one is closed.
            await dialog.WhenClosed;
        }
    }

    /// <summary>Screens are no reason to wait, but for that with the prizes.</summary>
    private static bool IsNothingInFront(DialogBase? top) =>
        top is null or { CanSeeThrough: false, ViewModel: not RewardsDialogViewModel };

    /// <summary>Boards show both players' styles at once.</summary>
    private void Preload(IEnumerable<GameModel> games)
    {
        // Two active games give four rounds, one for each side of each board, and so eight
        // requests: a sprite and a meld pattern every time.
        foreach (var game in games.Where(static game => game.IsActive))
        foreach (var isLocalPlayer in (bool[])[true, false])
        {
            var style = _styles.GetShownStyle(game, isLocalPlayer);
            _pictures?.PreloadAsset<Sprite>(
                CustomTileExtensions.GetImageAssetId(style.TilesetId),
                CachePolicy.EvictManually
            );
            _pictures?.PreloadAsset<Texture>(
                CustomTileExtensions.GetTileMeldPatternAssetId(style),
                CachePolicy.EvictManually
            );
        }
    }
}
