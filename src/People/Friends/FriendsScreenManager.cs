/*
 * Builds the sections of the friends tab and tells listeners when they change. The events added in
 * InitializeInternal lead through UpdateSoon to UpdateOnce, which gathers a burst of them into one
 * call of MakeSections and raises SectionsChanged only if the outcome differs. What stands in a
 * section comes from the other managers and the features; the ProtoFriendsSection rows decide its
 * place and title and whether it shows at all. FriendsScreenViewModel and
 * AllFriendsScreenViewModel read Sections when told.
 */
namespace Lexaloo.People;

/// <summary>Decides what the friends tab shows.</summary>
public sealed class FriendsScreenManager : InjectableBase, IPopupSource
{
    private const int MostSuggestions = 6;

    private readonly IProtoDatabase _rows;
    private readonly UserManager _users;
    private readonly PresenceManager _presence;
    private readonly DiscoverManager _suggestions;
    private readonly GamesManager _games;
    private readonly ConversationManager _conversations;
    private readonly FavoriteFriendsManager _favorites;
    private readonly DialogManager _dialogs;
    private readonly Func<IEnumerable<IFriendsFeature>> _features;
    /// <summary>
    /// True while an update waits for its turn. It is a plain flag without a lock, so the updates
    /// are expected to run on one thread.
    /// </summary>
    private bool _isUpdating;

    public FriendsScreenManager(
        IProtoDatabase rows,
        UserManager users,
        PresenceManager presence,
        DiscoverManager suggestions,
        GamesManager games,
        ConversationManager conversations,
        FavoriteFriendsManager favorites,
        DialogManager dialogs,
        Func<IEnumerable<IFriendsFeature>> features
    )
    {
        (_rows, _users, _presence, _suggestions, _games) = (rows, users, presence, suggestions, games);
        (_conversations, _favorites, _dialogs, _features) = (conversations, favorites, dialogs, features);
        Init(users, presence, suggestions, games, conversations, favorites, dialogs);
    }

    public event Action? SectionsChanged;

    public IReadOnlyList<FriendsSectionModel> Sections { get; private set; } = [];

    /// <summary>How many friends are back after a long time.</summary>
    public int BadgeCount => _users.ReactivatedFriends.Count();

    public int TotalActiveFriends => _users.Friends.Count(friend => _presence.IsActive(friend.HqxId));

    public IEnumerable<PopupConfig> Popups =>
        [new("StreaksFTUE", static () => true, () => _dialogs.SpawnDialogWithData<StreaksFtueViewModel>())];

    protected override void InitializeDefaults() => Sections = [];

    protected override void InitializeInternal()
    {
        Events.Add<UsersUpdatedEvent>(UpdateSoon);
        Events.Add<UsersPresenceInfoUpdatedEvent>(UpdateSoon);
        Events.Add<BlockedUsersUpdatedEvent>(UpdateSoon);
        Events.Add<ConversationMuteUpdatedEvent>(UpdateSoon);
        Events.Add<ConversationUnreadMessagesCountUpdatedEvent>(UpdateSoon);
        Events.Add<DiscoverCandidatesUpdatedEvent>(UpdateSoon);
        Events.Add<DiscoverOptOutUpdatedEvent>(UpdateSoon);
        Events.Add<GamesUpdatedEvent>(UpdateSoon);
        Events.Add<AccountSettingsUpdatedEvent>(UpdateSoon);
        Events.Add<FavoriteFriendsUpdatedEvent>(UpdateSoon);
        Events.Add<FavoriteFriendsButtonToggledEvent>(UpdateSoon);
        Events.Add(UpdateSoon, _suggestions.HasAsked);
        // The first list doesn't wait for an event.
        UpdateSoon();
    }

    private void UpdateSoon() => UpdateOnce().DoNotAwait(Log<FriendsScreenManager>.Instance);

    /// <summary>One answer of the back end tells of many players, one after the other.</summary>
    private async Task UpdateOnce()
    {
        if (_isUpdating)
            return;
        _isUpdating = true;
        // Lets the code that raised the event finish first. If it raises ten in a row, the first
        // starts this update and the other nine return above.
        await Task.Yield();
        // Cleared before the sections are made, so that an event from here on starts a new update
        // instead of being lost, and an exception in MakeSections doesn't block later ones.
        _isUpdating = false;
        // The counts are compared below because Zip stops at the shorter list: three sections
        // would otherwise pass as like four that begin the same way. IsLike looks at kind and
        // items, not at the title.
        var sections = MakeSections();
        if (
            sections.Count == Sections.Count
            && sections.Zip(Sections).All(static pair => pair.First.IsLike(pair.Second))
        )
            return;
        // Set before the event, as listeners read Sections from their handlers.
        Sections = sections;
        SectionsChanged?.Invoke();
    }

    internal List<FriendsSectionModel> MakeSections()
    {
        var friends = _users.Friends.ToList();
        var hasHearts = _favorites.FavoriteFriendsEnabled;
        // Without hearts this is empty, and leaving the favourites out below then changes nothing.
        var favorites = hasHearts ? ByPresence(_favorites.AllFavoriteFriends) : [];
        // Each group leaves out those before it: favourites first, then who is back, then who is
        // active. A returned friend who is active and has a heart shows only among the favourites.
        var back = ByPresence(_users.ReactivatedFriends.Except(favorites));
        var active = ByPresence(
            friends.Where(friend => _presence.IsActive(friend.HqxId)).Except(back).Except(favorites)
        );
        // Keeps the order of the suggestions. The limit comes after the filters, so somebody left
        // out makes room for the next.
        var strangers = _suggestions
            .DiscoverUsers.Where(user => !user.IsHumanFriend && !_games.HasActiveGameWithUser(user.HqxId))
            .Except(favorites)
            .Take(MostSuggestions)
            .ToList();
        // Also true if there were suggestions but the filters left none of them, as long as more
        // are awaited.
        var isAwaited = strangers.Count == 0 && _suggestions.IsAwaited;
        // Keyed by the id of the row. A section with a single cell holds one item that only makes
        // it show, its own id, or for the link to all friends their number, so a new number makes
        // the section differ.
        var items = new Dictionary<string, IReadOnlyList<object>>
        {
            [FriendsSections.FavoriteFriends] = favorites,
            [FriendsSections.NoFavoriteFriends] =
                hasHearts && favorites.Count == 0 ? [FriendsSections.NoFavoriteFriends] : [],
            [FriendsSections.NewAndReact] = back,
            [FriendsSections.OnlineAndActiveFriends] = active,
            [FriendsSections.AllFriends] = friends.Count > 0 ? [friends.Count] : [],
            [FriendsSections.Discover] = strangers,
            [FriendsSections.DiscoverAwaited] = isAwaited ? [FriendsSections.DiscoverAwaited] : [],
            // They would push it down under a finger.
            [FriendsSections.NewGame] = isAwaited ? [] : [FriendsSections.NewGame],
        };
        // Comes after the entries above, so a feature with the same id replaces one of them.
        foreach (var feature in _features())
            items[feature.SectionId] = feature.Items;
        // Goes by the rows: items whose id has no row don't show, and neither does a row without
        // items.
        return
        [
            .. from row in _rows.GetDataByType<ProtoFriendsSection>().Values
            orderby row.Place
            let cells = items.GetValueOrDefault(row.Id) ?? []
            where cells.Count > 0
            select new FriendsSectionModel(row.Id, row.TitleText, cells),
        ];
    }

    /// <returns>Who was there last comes first, and of those who are there now who has written.</returns>
    private List<UserModel> ByPresence(IEnumerable<UserModel> users) =>
        [
            .. users
                .OrderByDescending(user => _presence.GetLastOnlineTimestamp(user.HqxId))
                .ThenByDescending(user => _conversations.GetUnreadChatCountForUser(user.BriskoAccountId) > 0),
        ];
}
