/*
 * Shows the header over the favourites in the friends' list and decides when its tooltip appears.
 * InitializeInternal takes the section that the count is read from and subscribes to navigation;
 * OnEvent then switches the tooltip on when the player arrives at the friends' screen. Once it is
 * shown, OnTooltipShown records that through FavoriteFriendsUIManager, whose flag keeps OnEvent
 * from showing it again.
 */
namespace Lexaloo.People;

/// <summary>Stands above the favourites, and tells once that they are here.</summary>
public sealed class FavoriteFriendsSectionHeader : ViewModelBase, IEventSubscriber<DidNavigateEvent>
{
    private FriendsSectionModel? _section;

    /// <summary>
    /// 0 for no section or one of another kind. HasFavoriteFriends is false while _section is null,
    /// so the ! holds.
    /// </summary>
    public int Count => HasFavoriteFriends ? _section!.Count() : 0;

    public bool HasFavoriteFriends => _section?.CellType == FriendsSections.FavoriteFriends;

    public TooltipData FavoriteFriendsTooltipData { get; private set; } = TooltipData.Hide;

    public void OnInfoButtonPressed() =>
        ModelRoot.DialogManager.SpawnDialogWithData<FavoriteFriendsInfoDialogViewModel>();

    public void OnTooltipShown(SceneObject tooltip)
    {
        ModelRoot.FavoriteFriendsUIManager.MarkTooltipAsSeen();
        FavoriteFriendsTaxonomy.TrackFriendsScreenTooltip();
    }

    /// <summary>The friends' tab is there before the player comes to it.</summary>
    public void OnEvent(DidNavigateEvent eventData)
    {
        if (
            eventData.ToRoute.RouteName != NavigationRoute.Friends
            || !ModelRoot.FavoriteFriendsUIManager.ShouldShowFavoriteFriendsTooltip
            // What was found lies over the list.
            || ModelRoot.UserSearchUIManager.SearchText != ""
        )
            return;
        FavoriteFriendsTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(FavoriteFriendsTooltipData));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _section = (FriendsSectionModel)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<DidNavigateEvent>(this);
        NotifyEverything();
    }
}
