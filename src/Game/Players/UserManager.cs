using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

/// <summary>All players that are known, and the one who plays here.</summary>
public sealed partial class UserManager : InjectableBaseWithModel<UserManagerModel>, IDeepLinkHelper
{
    /// <summary>Whoever is in one of these is known again after a restart.</summary>
    private const UserGroup AlwaysPersistedUserGroups =
        UserGroup.BlockedUser
        | UserGroup.CurrentOpponents
        | UserGroup.MatchOfTheDay
        | UserGroup.Memories
        | UserGroup.OpenPracticePartners
        | UserGroup.PracticePartners
        | UserGroup.Guilds
        | UserGroup.CelebrityPracticePartners
        | UserGroup.AutostartFriends
        | UserGroup.FavoriteFriend;

    private readonly LoginManager _login;
    private readonly QSRServiceSettings _requestSettings;
    private readonly IUserService _userService;
    private readonly IUserDataService _userDataService;
    private readonly INetworkAccountService _networkAccountService;
    private readonly PlayerStatsManager _stats;
    private readonly PresenceManager _presence;
    private readonly ProfileManager _profiles;
    private readonly IProtoDatabase _rows;
    private readonly ConfigManager _config;
    private readonly HubletHelper? _hublet;
    private readonly Dictionary<Pid, UserModel> _usersByPid = [];
    private readonly UserFlavor _flavor = new();

    /// <param name="hublet">None in tools without a real-time connection.</param>
    public UserManager(
        LoginManager login,
        QSRServiceSettings requestSettings,
        IUserService userService,
        IUserDataService userDataService,
        INetworkAccountService networkAccountService,
        PlayerStatsManager stats,
        PresenceManager presence,
        ProfileManager profiles,
        IProtoDatabase rows,
        ConfigManager config,
        IReadOnlyObservable<bool> isOnline,
        HubletHelper? hublet,
        DeepLinkManager links,
        Outbox outbox
    )
    {
        _login = login;
        _requestSettings = requestSettings;
        _userService = userService;
        _userDataService = userDataService;
        _networkAccountService = networkAccountService;
        _stats = stats;
        _presence = presence;
        _profiles = profiles;
        _rows = rows;
        _config = config;
        _hublet = hublet;
        var ownRecord = new RepeatedRequest(isOnline, FetchOwnRecord);
        _ownData =
        [
            ownRecord,
            _userData = new(isOnline, () => FetchUserData("cold_launch", UserDataFieldSet.All, force: true)),
            _blockedUsers = new(isOnline, AskForBlockedUsers),
            new(isOnline, FetchUserStats),
        ];
        foreach (var request in _ownData)
            Own(request);
        links.RegisterDeepLinkHelper(this);
        outbox.WhenLate<ProfileChange>(this, (_, _) => ownRecord.Begin());
        Init(config, profiles, login, stats, presence);
    }

    /// <summary>None before the login and after the log-out.</summary>
    public CurrentUserModel? CurrentUser => Model.CurrentUser;

    public HqxId CurrentUserId => CurrentUser?.HqxId ?? default;

    /// <returns>None for a player who isn't known.</returns>
    public UserModel? GetUser(HqxId id) =>
        CurrentUser is { } self && self.HqxId == id ? self : Model.UsersByHqxId.GetValueOrDefault(id);

    public UserModel? GetUser(Pid account) =>
        CurrentUser is { } self && self.BriskoAccountId == account ? self : _usersByPid.GetValueOrDefault(account);

    public UserModel GetOrAddUser(HqxId id, UserGroup userGroup = 0)
    {
        if (CurrentUser is { } self && self.HqxId == id)
            return self;
        var user = Model.UsersByHqxId.GetOrAddEntry(id);
        user.AddToGroup(userGroup);
        return user;
    }

    /// <summary>Those who are known.</summary>
    public IEnumerable<UserModel> GetUsers(IEnumerable<HqxId> ids) => ids.Select(GetUser).OfType<UserModel>();

    public IEnumerable<UserModel> Friends =>
        Model.UsersByHqxId.Values.Where(user => user.IsHumanFriend && CanReach(user.HqxId));

    public IEnumerable<UserModel> ClubMates =>
        Model.UsersByHqxId.Values.Where(static user => user.IsInGroup(UserGroup.Guilds));

    public IEnumerable<UserModel> FavoriteFriendUsers =>
        CurrentUser?.FavoriteFriendsIds.Select(GetUser).OfType<UserModel>().Where(friend => CanReach(friend.HqxId))
        ?? [];

    /// <summary>
    /// Whether the player has blocked somebody, or the other way round. Whatever shows people asks this: from then on neither
    /// finds, sees or hears the other.
    /// </summary>
    public bool IsApartFrom(HqxId id) =>
        GetUser(id)?.IsInGroup(UserGroup.BlockedUser) == true || CurrentUser?.BlockedByUsers.Contains(id) == true;

    /// <summary>For places where others stand beside the player: whoever is apart from him is a stranger there.</summary>
    public UserModel? FindInSight(HqxId id) => IsApartFrom(id) ? null : GetUser(id);

    /// <summary>Whether a game can begin with him: the two aren't apart, and he is still here.</summary>
    public bool CanReach(HqxId id) => !IsApartFrom(id) && GetUser(id) is not { IsDeleted: true };

    /// <summary>The back end has said so before the next list of them came.</summary>
    public void MarkOutOfReach(HqxId id)
    {
        if (CurrentUser is not { } self || !CanReach(id))
            return;
        _profiles.OwnChanges.Make(() => self.UserData.BlockedByUsers = [.. self.BlockedByUsers.Union([id])]);
        Save();
        TellOfReach([id]);
    }

    /// <param name="changed">With these the player is apart now, or isn't any more.</param>
    private void TellOfReach(IEnumerable<HqxId> changed)
    {
        GameEventBus.Instance.Dispatch(
            new UsersUpdatedEvent(GetUsers(changed).Select(user => user.BriskoAccountId).ToHashSet())
        );
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    /// <summary>Friends who are back after a long time, and whom the player hasn't seen yet or has seen so before.</summary>
    public IEnumerable<UserModel> ReactivatedFriends =>
        from friend in Friends
        where _presence.IsActive(friend.HqxId)
        where
            friend.IsReactivated
                && friend.ReactivatedTimestamp > TimeUtil.DateTimeToTimestamp(Model.FriendBadgesSeenDate)
            || friend.IsInGroup(UserGroup.FacebookFriends) && Model.FriendsPreviouslyBadged.Contains(friend.HqxId)
        select friend;

    public void MarkFriendBadgesSeen()
    {
        Model.FriendsPreviouslyBadged.UnionWith(ReactivatedFriends.Select(friend => friend.HqxId).ToList());
        Model.FriendBadgesSeenDate = TimeUtils.ServerDateTime();
        Save();
    }

    /// <summary>Leaves only the given players in the group. Whoever is in no group then is forgotten.</summary>
    public void PruneGroup(UserGroup userGroup, IReadOnlySet<HqxId> expectedIds)
    {
        var gone = Model.UsersByHqxId.PruneGroup(userGroup, expectedIds);
        if (gone.Count > 0)
        {
            foreach (var user in gone)
                _usersByPid.Remove(user.BriskoAccountId);
            HashSet<HqxId> known = [.. Model.UsersByHqxId.Keys, CurrentUserId];
            _profiles.Prune(GetUsers(known).Select(user => user.BriskoAccountId).ToHashSet());
            _presence.Prune(known);
            _stats.Prune(known);
        }
        Save();
        ResubscribeToHubletPresence();
    }

    public void PruneUserFromGroup(UserGroup userGroup, HqxId id)
    {
        GetUser(id)?.RemoveFromGroup(userGroup);
        Save();
        ResubscribeToHubletPresence();
    }

    /// <returns>None when the player was never seen.</returns>
    public long? GetUserLastActiveElapsedTime(HqxId id)
    {
        var last = _presence.GetLastOnlineTimestamp(id) is > 0 and var seen ? seen : GetUser(id)?.LastActiveTimestamp;
        return TimeUtils.ServerUnix() - last;
    }

    public bool IsUserLapsed(UserModel user) => GetUserLastActiveElapsedTime(user.HqxId) >= 2 * TimeUtils.WeekInSeconds;

    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) =>
        parameters.LxUserAuthenticationNotRequired == false ? WhenCurrentUser : Task.CompletedTask;

    private bool ShouldPersist(UserModel user) =>
        user.IsBot
        || (user.UserGroups & AlwaysPersistedUserGroups) != 0
        || user.IsInGroup(UserGroup.FacebookFriends) && _presence.IsActive(user.HqxId);

    /// <summary>Whether profile, statistics and presence of the player are worth keeping.</summary>
    private bool ShouldPersistAuxiliaryData(HqxId id) =>
        GetUser(id) is { } user
        && !user.IsInGroup(UserGroup.BlockedUser)
        && (user.IsCurrentUser || ShouldPersist(user));

    /// <summary>Has friends' coming and going told. Each connection has to be asked anew.</summary>
    private void ResubscribeToHubletPresence() =>
        _hublet?.SendFriendList([.. Friends.Select(friend => friend.BriskoAccountId.ToVrid())]);
}
