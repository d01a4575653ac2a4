/*
 * Fills the inventory's badge section with the player's won badges, followed by those he can still
 * win, up to MostItems. Both lists come from BadgeCaseScreenUIManager at each reading.
 * InitializeInternal shows what is known and starts a fetch, after which OnBadgesFetchedEvent has
 * the items shown again.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>The latest badges that the player has won.</summary>
public sealed class InventoryBadgesSectionViewModel : InventorySectionViewModelBase
{
    /// <summary>
    /// Counts all the won badges, even those cut off by MostItems, and none of those still to win.
    /// </summary>
    public override int Owned => Badges.Count;

    /// <summary>Those to win follow, so that nobody finds an empty case.</summary>
    public override IEnumerable<object> ItemList =>
        Badges.Concat(ModelRoot.BadgeCaseScreenUIManager.GetBadgesToEarn()).Take(MostItems);

    private static IReadOnlyList<BadgeCell> Badges =>
        ModelRoot.BadgeCaseScreenUIManager.GetBadges(ModelRoot.UserManager.CurrentUser);

    protected override bool DoNewItemsSaySo => false;

    protected override int UnseenCount => ModelRoot.BadgeCaseScreenUIManager.UnSeenBadgesCount;

    protected override RedBadgeLocation BadgeLocation => RedBadgeLocation.GamesListProfileInventoryBadges;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Subscribed before the fetch starts, so that its answer can't be missed.
        Events.Add<OnBadgesFetchedEvent>(ShowItems);
        // A login tells of the latest alone.
        if (ModelRoot.UserManager.CurrentUser is { } player)
            ModelRoot
                .BadgeCaseScreenUIManager.FetchBadgesForUser(player)
                .DoNotAwait(Log<InventoryBadgesSectionViewModel>.Instance);
    }

    public override void ShowAll()
    {
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.BadgeCase);
        InventoryTaxonomy.TrackInventoryHeaderPress("all_badges");
    }
}
