/*
 * Backs the inventory section that previews the player's tile styles and leads to the full list.
 * Owned counts all owned tilesets, while ItemList stops at MostItems, so the two can differ. Both
 * are read from CustomTilesManager on each access, and TileStylesToldEvent calls ShowItems when
 * the styles may have changed.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>The first of the player's tile styles.</summary>
public sealed class InventoryTileStyleSectionViewModel : InventorySectionViewModelBase
{
    public override int Owned => ModelRoot.CustomTilesManager.OwnedTilesets.Count();

    public override IEnumerable<object> ItemList =>
        ModelRoot.CustomTilesManager.GetOwnedStyles(gameId: null).Take(MostItems);

    protected override int UnseenCount => ModelRoot.CustomTilesManager.UnseenTilesCount;

    protected override RedBadgeLocation BadgeLocation => RedBadgeLocation.GamesListProfileInventoryCustomTiles;

    public override void ShowAll()
    {
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.CustomTiles);
        InventoryTaxonomy.TrackInfoTapped();
        InventoryTaxonomy.TrackInventoryHeaderPress("all_tiles");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<TileStylesToldEvent>(ShowItems);
        SortAfter<CustomTilesProfileViewModel>();
    }
}
