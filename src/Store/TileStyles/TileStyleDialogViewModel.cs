/*
 * Shows one style and offers either to equip it or to go where it can be got. The two exclude each
 * other, since Way is null for an owned style. Everything is derived from Style, which is taken
 * before the base initialises.
 */
namespace Lexaloo.Store;

/// <summary>A tile style: since when it is the player's, or where it comes from.</summary>
public sealed class TileStyleDialogViewModel : TileStyleDialogViewModelBase
{
    /// <summary>
    /// An owned style without a completion time, or with 0, falls through to its description.
    /// </summary>
    public string Body =>
        Style is null ? ""
        : IsOwned && Styles.GetOrAddUserDataForTileSet(Style.TilesetId).CompletedAt is > 0 and var since
            ? LocMain.Text(
                "tile_style_since",
                LocTimeUtils.GetLocalizedDate(DateTimeOffset.FromUnixTimeSeconds(since).LocalDateTime)
            )
        : CustomTilesUIManager.DescriptionOf(Style);

    /// <summary>
    /// IsOwned is false without a style, which makes the access after it valid.
    /// </summary>
    public bool CanPutOn => IsOwned && !Styles.IsTileEquipped(Style!.TilesetId, null);

    /// <summary>The player can go to where he gets it.</summary>
    public bool HasWay => Way is not null;

    public bool HasChoice => CanPutOn || HasWay;

    private bool IsOwned => Style is not null && Styles.IsTilesetOwned(Style.TilesetId);

    private Action? Way => Style is null || IsOwned ? null : ModelRoot.GetWayTo(Style.TilesetId);

    private static CustomTilesManager Styles => ModelRoot.CustomTilesManager;

    public void OnPutOnClick()
    {
        ModelRoot.CustomTilesUIManager.Equip(Style!, gameId: null);
        Close();
    }

    public void OnShowWhereClick()
    {
        // Read before closing and invoked after it, so the dialog is gone when the player is led
        // on.
        var way = Way;
        Close();
        way?.Invoke();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<CustomTileModel>(data, out var style))
            return;
        Take(style);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
