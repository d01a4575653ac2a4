/*
 * Lists the player's styles for one game and, as ITilePicker, tells the cells below it which game
 * that is. Opening is counted; closing marks all styles as seen.
 */
namespace Lexaloo.Store;

/// <summary>The player's styles below the board, to choose one for this game.</summary>
public sealed class TileStyleSettingContainerViewModel : DialogViewModelBase, ITilePicker
{
    public long GameId { get; private set; }

    public IReadOnlyList<CustomTileModel> UserTiles { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Takes exactly one long; a boxed int does not match and leaves the list empty.
        if (data is not [long gameId])
            return;
        base.InitializeInternal(parent, data);
        GameId = gameId;
        UserTiles = ModelRoot.CustomTilesManager.GetOwnedStyles(gameId);
        NotifyEverything();
        // Asked before the mark is set below, or the first opening would not be counted.
        if (!ModelRoot.CustomTilesManager.HasSeenCustomTilesBadgeFtue)
            CustomTilesTaxonomy.TrackTileHamburgerFtue();
        ModelRoot.CustomTilesManager.MarkCustomTileBadgeFtueSeen();
        CustomTilesTaxonomy.TrackTileHamburgerMenu();
    }

    public override void WillClose()
    {
        ModelRoot.CustomTilesManager.MarkAllAsSeenTile();
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
        base.WillClose();
    }
}
