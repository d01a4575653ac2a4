/*
 * Keeps local game suggestions with friends: fetches candidates, creates a game when the player
 * has few, and hides it when it is no longer wanted. Navigation to the games list either asks for
 * new candidates or tries to create a game; the answer to such a request stores the friends in a
 * user group and then tries as well. CreateIfAble is the one place where suggestions are made, and
 * HideExpired the one that sets the alarm for the next to expire. Events are subscribed at login,
 * and the alarm is cancelled at logout.
 */
using Brisko.Schedulers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>
/// Suggests a game with a friend when the player has few. It lies on this device alone until he agrees, and goes after a
/// while, or once the two play anyway.
/// </summary>
public sealed class AutoStartFriendsManager
    : InjectableBaseWithModel<AutoStartFriendManagerModel>,
        IAutoStartFriends,
        IEventSubscriber<DiscoverCandidatesUpdatedEvent>,
        IEventSubscriber<DiscoverCandidatesFetchFailedEvent>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    /// <summary>
    /// Seconds to wait after a failed fetch before asking again.
    /// </summary>
    private const long FailedFetchBuffer = 60;

    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly Func<GamesListManager> _list;
    private readonly ExvoManager _experiments;
    private readonly SettingsManager _settings;
    private readonly MOTDManager _matchOfTheDay;
    private readonly RemoteStorageFacade<RemoteStorageModel.AutoStartFriends> _remote;
    /// <summary>
    /// A single alarm, set for the suggestion that expires first.
    /// </summary>
    private readonly Alarm _expiry;
    private long _lastFailedFetch;

    public AutoStartFriendsManager(
        UserManager users,
        GamesManager games,
        Func<GamesListManager> list,
        ExvoManager experiments,
        SettingsManager settings,
        MOTDManager matchOfTheDay,
        RemoteStorageManager remoteStorage,
        Scheduler scheduler
    )
    {
        (_users, _games, _list, _experiments) = (users, games, list, experiments);
        (_settings, _matchOfTheDay, _expiry) = (settings, matchOfTheDay, new Alarm(scheduler));
        _remote = remoteStorage.Facade<RemoteStorageModel.AutoStartFriends>();
        Init(users, games, experiments, settings, matchOfTheDay, remoteStorage);
    }

    public bool IsEnabled => Experiment.IsOn() && IsWanted;

    /// <summary>Once a day.</summary>
    public bool ShouldRequestNewAutoStartFriends =>
        IsEnabled
        && Math.Abs(TimeUtils.ServerUnix() - _lastFailedFetch) >= FailedFetchBuffer
        && !TimeUtils.IsToday(TimeUtils.Epoch.AddSeconds(Model.LastAutostartFriendFetchedTimestampInSeconds));

    /// <summary>
    /// The limits are strict: with a maximum of 5 active games, 4 still allow a suggestion and 5
    /// don't. Limits missing from the experiment count as 0, which no number is below, so nothing
    /// is created. Before games and remote storage have been fetched the answer is false, as the
    /// counts and the last creation aren't known yet.
    /// </summary>
    public bool CanCreateAutoStartFriendGame
    {
        get
        {
            var now = TimeUtils.ServerUnix();
            var last = _remote.Model.LastAutostartFriendCreateTimestampInSeconds.Value;
            // Games of past events run on where nobody sees them.
            var yourTurn = _list().GetGamesInSection(GamesListSectionType.YourTurn);
            var theirTurn = _list().GetGamesInSection(GamesListSectionType.TheirTurn);
            // Games against practice partners count towards the active games, but not towards
            // those that wait for a move.
            return IsEnabled
                && _remote.WhenFirstFetchComplete.IsCompleted
                && _games.HasFetchedGamesSinceColdLaunch.Value
                && yourTurn.Count + theirTurn.Count < Variable("max_number_active_pvp_game", 0)
                && yourTurn.Count(static game => !IsOfPartner(game)) < Variable("max_number_your_move_pvp_game", 0)
                && Suggestions.Count() < Variable("max_num_autostart_friend_game_cells", 0)
                // Whose clock was ahead needn't wait until then.
                && (now >= last + Variable("last_suggestion_cooldown_in_sec", int.MaxValue) || now < last);
        }
    }

    /// <summary>Those that the player hasn't accepted.</summary>
    private IEnumerable<GameModel> Suggestions =>
        _games.AllGames.Where(static game => game.IsAutostartFriend && game.IsLocalGame());

    /// <summary>
    /// Despite the name of the setting, its being on means that suggestions are wanted; they are
    /// hidden when it is off.
    /// </summary>
    private bool IsWanted => _settings.SettingCurrentlyEnabled(SettingsListItem.AutoStartFriendsOptOut);

    private ExvoResult? Experiment => _experiments.GetOptimization(ExvoOptimizations.AutoStartFriend);

    public void OnEvent(DiscoverCandidatesUpdatedEvent eventData)
    {
        // Checked again on arrival, so that a second answer on the same day doesn't replace the
        // friends already stored.
        if (
            eventData.DiscoverResponse.AutoStartFriends is not { Count: > 0 } friends
            || !ShouldRequestNewAutoStartFriends
        )
            return;
        // Drops those missing from the new answer, so the group ends up with the latest candidates
        // alone.
        _users.PruneGroup(UserGroup.AutostartFriends, friends.Select(static friend => friend.Id).ToHashSet());
        _users.MergeUserResponses(friends, UserGroup.AutostartFriends);
        // Set only after an answer with friends in it; an empty one leaves the day open for
        // another request.
        Model.LastAutostartFriendFetchedTimestampInSeconds = TimeUtils.ServerUnix();
        Save();
        CreateWhenKnown().DoNotAwait(Log<AutoStartFriendsManager>.Instance);
    }

    public void OnEvent(DiscoverCandidatesFetchFailedEvent eventData) => _lastFailedFetch = TimeUtils.ServerUnix();

    public void OnEvent(DidNavigateEvent eventData)
    {
        if (eventData.ToRoute.RouteName is not (NavigationRoute.Games or NavigationRoute.ColdLaunch))
            return;
        // After a request, creation is left to the handler of the answer.
        if (ShouldRequestNewAutoStartFriends)
            GameEventBus.Instance.Dispatch(new AutoStartFriendsNeedFetchEvents());
        else
            CreateIfAble();
    }

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        // Expired suggestions go first, as they would otherwise use up the number allowed at once.
        HideExpired();
        CreateIfAble();
    }

    public void OnEvent(GamesUpdatedEvent eventData)
    {
        // Local games are left out, or each suggestion would be matched by its own opponent and
        // hidden.
        var opponents = _games.ActiveGames.Where(static game => !game.IsLocalGame()).Select(OpponentOf).ToHashSet();
        foreach (var game in Suggestions.Where(game => opponents.Contains(OpponentOf(game))).ToList())
            _games.HideGame(game);
    }

    /// <summary>Who wants no suggestions isn't left with one.</summary>
    public void OnEvent(SettingsUpdatedEvent eventData)
    {
        if (IsWanted)
            return;
        // Copied first, since hiding a game can change the collection that Suggestions reads.
        foreach (var game in Suggestions.ToList())
            _games.HideGame(game);
    }

    protected override async Task DoLogin()
    {
        SessionEvents.Add<DiscoverCandidatesUpdatedEvent>(this);
        SessionEvents.Add<DiscoverCandidatesFetchFailedEvent>(this);
        SessionEvents.Add<DidNavigateEvent>(this);
        SessionEvents.Add<WarmLaunchedEvent>(this);
        SessionEvents.Add<GamesUpdatedEvent>(this);
        SessionEvents.Add<SettingsUpdatedEvent>(this);
        // The events are subscribed before this wait, so those that come meanwhile aren't missed.
        await _users.WhenCurrentUser;
        HideExpired();
    }

    protected override void DoLogout()
    {
        // Otherwise the alarm could go off after the player has left.
        _expiry.Cancel();
        _lastFailedFetch = 0;
    }

    protected override void Dispose(bool disposing)
    {
        _expiry.Cancel();
        base.Dispose(disposing);
    }

    private static bool IsOfPartner(GameModel game) =>
        game.IsAgainstPracticePartner || game.IsAgainstOpenPracticePartner;

    private static HqxId? OpponentOf(GameModel game) => game.Opponent?.HqxId;

    private int Variable(string name, int missing) => Experiment?.GetOrDefaultVariable(name, missing) ?? missing;

    /// <summary>The answer may come before the player's games.</summary>
    private async Task CreateWhenKnown()
    {
        // CreateIfAble doesn't wait but simply refuses while either fetch is outstanding, so both
        // are awaited here.
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        await _remote.WhenFirstFetchComplete;
        CreateIfAble();
    }

    private void CreateIfAble()
    {
        if (!CanCreateAutoStartFriendGame || FindFriend() is not { } friend)
            return;
        _games.CreateLocalGame(friend, GameCreateType.AutostartFriends, GameType.Classic);
        // Starts the cooldown that CanCreateAutoStartFriendGame checks.
        _remote.Model.LastAutostartFriendCreateTimestampInSeconds.Value = TimeUtils.ServerUnix();
        // Keeps the friend from being suggested again until a later answer names him.
        _users.PruneUserFromGroup(UserGroup.AutostartFriends, friend.HqxId);
        AutoStartFriendsTaxonomy.TrackAutoStartFriendGameCreated();
        // Called for its alarm, which has to take the new game into account.
        HideExpired();
    }

    /// <returns>None when all of them play with the player already, or are suggested to him as the day's match.</returns>
    private UserModel? FindFriend() =>
        _users.Friends.FirstOrDefault(friend =>
            friend.IsInGroup(UserGroup.AutostartFriends)
            && friend != _matchOfTheDay.User
            && !_games.HaveParted(friend)
            && _games.ActiveGames.All(game => game.Opponent != friend)
        );

    /// <summary>Hides what was suggested long ago, and comes again for the next.</summary>
    private void HideExpired()
    {
        // This method is run by the alarm as well as by login, launch and creation, so whatever is
        // pending is dropped before a new time is set.
        _expiry.Cancel();
        // Without a configured life it is 0, and each suggestion expires at once.
        var (now, life) = (TimeUtils.ServerUnix(), Variable("autostart_friend_game_cell_expiry_time_in_sec", 0));
        foreach (var game in Suggestions.ToList())
        {
            // Of a clock that was ahead nothing stays for ever.
            if (Math.Abs(now - game.CreatedAtTimestamp) < life)
                continue;
            _games.HideGame(game);
            AutoStartFriendsTaxonomy.TrackAutoStartFriendGameExpired();
        }
        if (Suggestions.MinBy(static game => game.CreatedAtTimestamp) is not { } next)
            return;
        // With a creation at 1000 and a life of 100, the alarm is set for 1100, when the age is no
        // longer below 100 and the game is hidden. A creation time ahead of the clock is capped at
        // now, so the next look is never more than one life away.
        _expiry.SetFor((Math.Min(next.CreatedAtTimestamp, now) + life) * TimeUtils.SecondInMillis, HideExpired);
    }
}
