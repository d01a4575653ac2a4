using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>The panel of the home screen with all whom the player knows, or may like to know.</summary>
public sealed class FriendsScreenViewModel : ScreenViewModel
{
    private FriendsScreenManager? _friends;

    /// <summary>Whoever is looking for his first friend keeps all to choose from when somebody begins a game with him.</summary>
    private bool _looksForFirst;

    public IReadOnlyList<FriendsSectionModel> Sections =>
        _friends is null ? []
        : SidePane.Exists ? [.. _friends.Sections.Where(one => !StandsBeside(one.CellType))]
        : _friends.Sections;

    public bool HasSearch => !SidePane.Exists;

    private bool HasFriends => _friends!.Sections.Any(static one => one.CellType == FriendsSections.AllFriends);

    /// <summary>How many of those who stand here have written something new.</summary>
    private int WriterCount =>
        _friends!
            .Sections.SelectMany(static one => one.Items)
            .OfType<UserModel>()
            .Distinct()
            .Count(ModelRoot.HasWritten);

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) => routeName == NavigationRoute.Friends;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_friends is not null)
            return;
        _friends = ModelRoot.FriendsScreenManager;
        _friends.SectionsChanged += HandleSections;
        Events.Add<FavoriteFriendsSeenFtue>(HandleSections);
        Events.Add<DiscoverOptOutUpdatedEvent>(HandleSections);
        Events.Add<ConversationUnreadMessagesCountUpdatedEvent>(UpdateBadge);
        HandleSections();
    }

    protected override void OnScreenNavigatedTo()
    {
        SetBadgeTypeHide();
        _looksForFirst = !HasFriends;
        SocialTaxonomy.TrackSections(Sections, ModelRoot.PresenceManager);
        if (ModelRoot.FavoriteFriendsManager.FavoriteFriendsEnabled)
            FavoriteFriendsTaxonomy.TrackHomeScreenFriendsIconPress(Sections, ModelRoot);
        ModelRoot.UserManager.FetchUsersPresence().DoNotAwait(Log<FriendsScreenViewModel>.Instance);
        ModelRoot.FavoriteFriendsManager.FetchFavorites().DoNotAwait(Log<FriendsScreenViewModel>.Instance);
    }

    /// <summary>
    /// The choice of an opponent may lie beside this panel, with whoever likes to play. Who has no friends yet finds somebody
    /// for a heart here all the same, and who is suggested to nobody his practice partners, whom that choice leaves out.
    /// </summary>
    private bool StandsBeside(string section) =>
        section == FriendsSections.NewGame
        || section == FriendsSections.Discover
            && !ModelRoot.DiscoverManager.HasOptedOut
            && !_looksForFirst
            && HasFriends;

    protected override void OnScreenNavigatedFrom()
    {
        ModelRoot.UserManager.MarkFriendBadgesSeen();
        _looksForFirst = false;
        // Who hasn't read there what was written hasn't read it yet.
        HandleSections();
    }

    protected override void OnDestroyed()
    {
        _friends?.SectionsChanged -= HandleSections;
        base.OnDestroyed();
    }

    protected override void OnBoxChanged()
    {
        if (_friends is null)
            return;
        NotifyPropertyChanged(nameof(Sections));
        NotifyPropertyChanged(nameof(HasSearch));
    }

    private void HandleSections()
    {
        NotifyPropertyChanged(nameof(Sections));
        UpdateBadge();
    }

    private void UpdateBadge()
    {
        if (IsCurrentlyOnScreen)
            return;
        NotificationBadgeModel.BadgeLocation = RedBadgeLocation.Social;
        if (_friends!.BadgeCount + WriterCount is > 0 and var count)
            SetBadgeTypeText(count);
        else if (ModelRoot.FavoriteFriendsUIManager.ShouldShowFavoriteFriendsTooltip)
            SetBadgeTypeBlankDot();
        else
            SetBadgeTypeHide();
    }
}
