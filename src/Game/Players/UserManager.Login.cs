/*
 * Follows the player from the stored state through login to logout, and publishes how much is
 * known of him. After hydration the kept users get their bot ids, account index and profiles back,
 * and the event handlers are attached. DoLogin settles who plays and begins the requests for his
 * data; as parts arrive, flags such as _areBlockedUsersLoaded are set. UpdateReadiness turns the
 * flags into the observables others wait for, so it has to run after each change of a flag or of
 * the player. DoLogout resets them all.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

// Who plays here, and when all is known of them.
public sealed partial class UserManager : IEventSubscriber<WarmLaunchedEvent>, IEventSubscriber<HubletPresenceEvent>
{
    private readonly RepeatedRequest[] _ownData;
    private readonly RepeatedRequest _userData;
    private readonly RepeatedRequest _blockedUsers;
    private readonly Observable<CurrentUserModel?> _currentUser = new(null);
    private readonly Observable<bool> _hasCurrentUser = new(false);
    private readonly Observable<ProfileModel?> _currentUserProfile = new(null);
    /// <summary>
    /// A player kept from the last session is in the model before anybody has logged in, so his
    /// being there doesn't suffice for HasCurrentUser.
    /// </summary>
    private bool _isLoginDone;
    private bool _areStatsLoaded;
    private bool _areBlockedUsersLoaded;
    private readonly Observable<bool> _areRecentOpponentsLoaded = new(false);

    public IReadOnlyObservable<CurrentUserModel?> CurrentUserObservable => _currentUser;

    /// <summary>Whether it is known who has logged in.</summary>
    public IReadOnlyObservable<bool> HasCurrentUser => _hasCurrentUser;

    /// <summary>Nearly all that asks the back end about the player waits for this.</summary>
    public Task WhenCurrentUser => _hasCurrentUser.WhenValueIsTrueAsync();

    /// <summary>None before opponents, blocked players and statistics are known too.</summary>
    public IReadOnlyObservable<ProfileModel?> CurrentUserProfile => _currentUserProfile;

    public Task WhenCurrentUserProfile => _currentUserProfile.WhenValueIsNotNullAsync();

    public Task WhenCurrentUserRecentOpponents => _areRecentOpponentsLoaded.WhenValueIsTrueAsync();

    /// <summary>Whether this is the first start of the day.</summary>
    public bool FirstColdLaunchSessionToday { get; private set; } = true;

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        FetchUsersPresence().DoNotAwait(Log<UserManager>.Instance);
        TrackFriends();
    }

    public void OnEvent(HubletPresenceEvent eventData)
    {
        // Presence of an account that isn't known here is dropped.
        if (GetUser(Brisko.Core.Util.Pid.FromVrid(eventData.Vrid)) is { } user)
            _presence.SetOnline(user.HqxId, eventData.IsOnline);
    }

    protected override void InitializeDefaults()
    {
        base.InitializeDefaults();
        Model.FriendBadgesSeenDate = TimeUtils.ServerDateTime();
        SetPersistenceFilters();
    }

    protected override void InitializeAfterHydrate()
    {
        // Both sources are read before the kept users get the flavor and anything asks whether
        // they are bots.
        _flavor.Update(_config.CurrentConfiguration);
        _flavor.Update(_rows);
        Model.UsersByHqxId.SetFlavor(_flavor);
        foreach (var user in Model.UsersByHqxId.Values)
            Remember(user);
        // The player is held apart from UsersByHqxId, so neither SetFlavor nor the loop has
        // reached him.
        if (CurrentUser is { } self)
        {
            self.Flavor = _flavor;
            Remember(self);
        }
        LeaveBreadcrumb();
        // Has to be read before the next line overwrites the date with today's.
        FirstColdLaunchSessionToday = !TimeUtils.IsToday(Model.LastLaunchDate);
        Model.LastLaunchDate = TimeUtils.ServerDateTime();
        FetchUsersPresence().DoNotAwait(Log<UserManager>.Instance);
        Events.Add<WarmLaunchedEvent>(this);
        Events.Add<HubletPresenceEvent>(this);
        Events.Add<ConfigUpdatedEvent>(HandleConfiguration);
        _rows.Changed += OnProtoDBChanged;
        Events.Add<LineReturnedEvent>(ResubscribeToHubletPresence);
        // Shows the kept player through CurrentUserObservable already, while HasCurrentUser stays
        // false until the login is done.
        UpdateReadiness();
    }

    /// <summary>
    /// Taken off by hand, as it was put on with +=. Otherwise another initialization would have the
    /// handler run twice for each change.
    /// </summary>
    protected override void DeInitializeBeforeModelReset() => _rows.Changed -= OnProtoDBChanged;

    protected override async Task DoLogin()
    {
        _hublet?.EstablishNewSessionIfNecessary();
        SetPersistenceFilters();
        // One differing id of the two is enough to replace the stored player. If both match, he
        // stays with all that was kept of him.
        if (CurrentUser is not { } stored || (stored.HqxId, stored.BriskoAccountId) != (_login.HqxId, _login.Pid))
        {
            if (CurrentUser is { } other)
                Log<UserManager>.Warn("{0} has logged in where {1} played", _login.Pid, other.BriskoAccountId);
            Model.CurrentUser = new CurrentUserModel(_login.HqxId, _login.Pid, _flavor);
            Save();
        }
        // Set before the record is merged, since merging the player's own record calls
        // UpdateReadiness, which can then announce him with his name.
        _isLoginDone = true;
        // He sees his name at once. The rest of his record follows.
        if (_login.TakeRecord() is { } record)
            MergeUserResponses([record]);
        // Begun before the player is announced but awaited after, so that those who wait for
        // WhenCurrentUser needn't also wait for these answers.
        var asking = Task.WhenAll(_ownData.Select(request => request.Begin()));
        UpdateReadiness();
        await asking;
    }

    protected override void DoLogout()
    {
        _hublet?.Leave();
        _isLoginDone = _areStatsLoaded = _areBlockedUsersLoaded = false;
        _areRecentOpponentsLoaded.Value = false;
        Model.CurrentUser = null;
        Model.UsersByHqxId.Clear();
        Model.CachedUserResponses.Clear();
        _usersByPid.Clear();
        // Requests still on their way belong to the player who leaves. The next one must not be
        // made to wait for them.
        _comingUsers.Clear();
        // Comes last, when flags and model are empty, and so sets the player and his profile to
        // null and HasCurrentUser to false.
        UpdateReadiness();
    }

    /// <summary>Says how many players were kept, and why.</summary>
    private void LeaveBreadcrumb() =>
        CrashReporter.LeaveBreadcrumb(
            "UserStore hydration",
            new Dictionary<string, object?>
            {
                ["users"] = string.Join(
                    '\n',
                    from reason in Enum.GetValues<UserGroup>()
                    let count = Model.UsersByHqxId.Values.Count(user => user.IsInGroup(reason))
                    where count > 0
                    select $"{reason:D}: {count}"
                ),
            }
        );

    private void SetPersistenceFilters()
    {
        Model.UsersByHqxId.SetPersistenceFilter((_, user) => ShouldPersist(user));
        _profiles.SetPersistenceFilter(profile => ShouldPersistAuxiliaryData(profile.HqxId));
        _stats.SetPersistenceFilter(ShouldPersistAuxiliaryData);
        _presence.SetPersistenceFilter(ShouldPersistAuxiliaryData);
    }

    private void UpdateReadiness()
    {
        _currentUser.Value = CurrentUser;
        _hasCurrentUser.Value = CurrentUser is not null && _isLoginDone;
        // Reads the value set just above, so the order matters. If statistics and opponents have
        // come but the blocked players haven't, this is still null; it also goes back to null at
        // logout.
        _currentUserProfile.Value =
            _hasCurrentUser.Value && _areStatsLoaded && _areRecentOpponentsLoaded.Value && _areBlockedUsersLoaded
                ? CurrentUser?.Profile
                : null;
    }

    /// <summary>
    /// Call it again when the user's profile may have been created or replaced, because the user
    /// holds the one found at this moment.
    /// </summary>
    private void Remember(UserModel user)
    {
        _usersByPid[user.BriskoAccountId] = user;
        user.Profile = _profiles.GetProfile(user.BriskoAccountId);
    }

    /// <summary>Before it came, practice partners passed for people.</summary>
    private void HandleConfiguration(ConfigUpdatedEvent eventData)
    {
        // Comes first because IsBot looks into this flavor: the event then names those who count
        // as bots by the new configuration.
        _flavor.Update(eventData.Configuration);
        var partners = Model.UsersByHqxId.Values.Where(static user => user.IsBot);
        GameEventBus.Instance.Dispatch(
            new UsersUpdatedEvent(partners.Select(static user => user.BriskoAccountId).ToHashSet())
        );
    }

    private void OnProtoDBChanged(object? sender, ChangedEventArgs e) => _flavor.Update(_rows);
}
