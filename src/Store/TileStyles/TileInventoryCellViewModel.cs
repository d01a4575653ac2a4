/*
 * Backs one cell in a list of tile styles, working out what it shows from the style given at
 * initialisation and from what the managers say at that moment about ownership and equipment. A
 * tap marks the style as seen, then equips it or opens its dialog. State is not cached here, so
 * the two subscribed events only announce changes and the getters do the rest. Which game a style
 * is equipped for depends on the parent, if that is an ITilePicker.
 */
using Lexaloo.Board;
using Lexaloo.Common.Customisation;

namespace Lexaloo.Store;

/// <summary>A tile style. Who has it puts it on with a tap; all others are told where it comes from.</summary>
public sealed class TileInventoryCellViewModel
    : ViewModelBase,
        IViewableCustomization,
        IEventSubscriber<TileStyleChangedEvent>,
        IEventSubscriber<TileStylesToldEvent>
{
    /// <summary>Whoever had it before his eyes so long has seen it.</summary>
    private const float MarkAsSeenDelayInSeconds = 5;

    private CustomTileModel? _style;
    private TileStyleLook _look;
    /// <summary>
    /// Filled while a delayed marking is pending, so that a further request starts no second
    /// routine.
    /// </summary>
    private Routine? _markAsSeen;

    public string TileName => _style is null ? "" : CustomTilesUIManager.NameOf(_style);

    /// <summary>The tile shows the first one of the name.</summary>
    public string Letter => TileName == "" ? "" : TileName[..1].ToUpperInvariant();

    /// <summary>None for the game's own tiles.</summary>
    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    /// <summary>
    /// Ownership is asked before equipment. A style that is not owned but waiting gives Claim; an
    /// owned one gives Equipped or CanEquip, depending on this cell's game.
    /// </summary>
    public TileCurrentState CurrentState =>
        _style is null ? TileCurrentState.NotOwned
        : !Styles.IsTilesetOwned(Id)
            ? UiManager.IsWaiting(Id) ? TileCurrentState.Claim
                : TileCurrentState.NotOwned
        : Styles.IsTileEquipped(Id, GameId) ? TileCurrentState.Equipped
        : TileCurrentState.CanEquip;

    /// <summary>
    /// Claim does not count as owned, so a tap on such a style opens the dialog.
    /// </summary>
    public bool IsOwned => CurrentState is TileCurrentState.Equipped or TileCurrentState.CanEquip;

    /// <summary>Where it comes from, in a few words.</summary>
    public string Origin => _style is null ? "" : CustomTilesUIManager.OriginOf(_style);

    /// <summary>It can be earned in this season only.</summary>
    public bool ShowTimer => CurrentState == TileCurrentState.NotOwned && IsOfSeason && Timer > 0;

    /// <summary>In seconds.</summary>
    public long Timer => ModelRoot.Find<IRewardsPassManager>()?.TimeLeftInCurrentSeason ?? 0;

    /// <summary>What is still to be earned is no news.</summary>
    public bool ShowsAsNew =>
        IsNew
        && CurrentState != TileCurrentState.NotOwned
        && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.GamesListProfileInventoryCustomTiles);

    /// <summary>
    /// The null check must come first, because Id and Section need a style. Being seen is asked for
    /// the current section, which changes when the style becomes owned.
    /// </summary>
    private bool IsNew =>
        _style is not null
        && Id != CustomTilesManager.DefaultTilesetId
        && !Styles.GetOrAddUserDataForTileSet(Id).HasBeenSeen(Section);

    private static CustomTilesManager Styles => ModelRoot.CustomTilesManager;

    private static CustomTilesUIManager UiManager => ModelRoot.CustomTilesUIManager;

    /// <summary>
    /// Throws without a style, so callers check _style or IsNew first.
    /// </summary>
    private string Id => _style!.TilesetId;

    private long? GameId => (ParentViewModel as ITilePicker)?.GameId;

    private bool IsOfSeason => _style?.FeatureSource == "season_pass";

    private CustomizationSection Section =>
        IsOwned ? CustomizationSection.Owned
        : IsOfSeason ? CustomizationSection.Earnable
        : CustomizationSection.Locked;

    public void OnClickButton()
    {
        if (_style is not { } style)
            return;
        MarkAsSeen();
        // NotOwned and Claim both lead to the dialog; a style that is already equipped needs
        // nothing more.
        if (!IsOwned)
            UiManager.ShowCustomTileDialog(style);
        else if (CurrentState == TileCurrentState.CanEquip)
            UiManager.Equip(style, GameId);
    }

    public void DelayedMarkViewed()
    {
        if (IsNew)
            _markAsSeen ??= StartRoutine(MarkAsSeenLater(_style!));
    }

    /// <summary>
    /// A switch between Equipped and CanEquip leaves IsOwned and Section as they were, so one
    /// notification is enough.
    /// </summary>
    public void OnEvent(TileStyleChangedEvent eventData) => NotifyPropertyChanged(nameof(CurrentState));

    public void OnEvent(TileStylesToldEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Further elements are ignored. Without a style in first place the cell stays
        // uninitialised and subscribes to nothing.
        if (data is not [CustomTileModel style, ..])
            return;
        (_style, _look) = (style, TileStyleLook.Of(style));
        base.InitializeInternal(parent, data);
        Events.Add<TileStyleChangedEvent>(this);
        Events.Add<TileStylesToldEvent>(this);
        NotifyEverything();
    }

    protected override void OnDisabled()
    {
        // A handle left here would keep DelayedMarkViewed from starting again when the cell comes
        // back.
        _markAsSeen = null;
        base.OnDisabled();
    }

    /// <param name="style">The cell may show another one by then.</param>
    private IEnumerator<object?> MarkAsSeenLater(CustomTileModel style)
    {
        yield return Wait.Seconds(MarkAsSeenDelayInSeconds);
        _markAsSeen = null;
        // A cell that was given another style during the wait must not mark that one before its
        // time.
        if (style == _style)
            MarkAsSeen();
    }

    private void MarkAsSeen()
    {
        if (!IsNew)
            return;
        Styles.MarkAsSeenTile(Id, Section);
        NotifyPropertyChanged(nameof(ShowsAsNew));
        // Sent after the marking, so that listeners who ask again find the style seen.
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
    }
}
