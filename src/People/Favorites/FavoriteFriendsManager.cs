using Brisko.Core.Util;
using Brisko.Schedulers;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.People;

/// <summary>
/// Knows whom the player likes most to play with. A tap on a heart counts here at once, and is kept until the back end has
/// answered. The outbox can't keep it: what is sent is the whole list, which another device may have changed meanwhile.
/// </summary>
public sealed class FavoriteFriendsManager
    : InjectableBaseWithModel<FavoriteFriendsManagerModel>,
        IWaitingToSend,
        IEventSubscriber<BlockedUsersUpdatedEvent>
{
    private readonly FavoriteFriendsService _service;
    private readonly UserManager _users;
    private readonly ExvoManager _experiments;
    private readonly IRAManager _layout;
    private readonly FeatureProgressionManager _progression;
    private readonly ConfigManager _config;
    private readonly Alarm _next;
    private readonly AppInfo _app;
    private readonly RepeatedRequest _fetching;
    private readonly RepeatedRequest _sending;

    public FavoriteFriendsManager(
        FavoriteFriendsService service,
        UserManager users,
        ExvoManager experiments,
        IRAManager layout,
        FeatureProgressionManager progression,
        ConfigManager config,
        Scheduler scheduler,
        AppInfo app,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_service, _users, _experiments, _layout) = (service, users, experiments, layout);
        (_progression, _config, _next, _app) = (progression, config, new Alarm(scheduler), app);
        _fetching = Own(
            new RepeatedRequest(isOnline, () =>
                users.FetchUserData("favorites", UserDataFieldSet.FavoriteFriends, force: true)
            )
        );
        _sending = Own(new RepeatedRequest(isOnline, Send));
        Init(users, experiments, layout, progression, config);
    }

    public bool FavoriteFriendsEnabled =>
        Experiment.IsOn()
        && (_app.Sku == LexaSKU.Lexa1 || _layout.FriendsIconEnabled)
        && _progression.IsFeatureUnlocked(MilestoneFeatureNames.FavoriteFriend);

    /// <summary>None can be added to so many.</summary>
    public int MaxFavoriteFriends => Experiment?.GetOrDefaultVariable("maximum_favorites", 0) ?? 0;

    /// <summary>Whether a heart asks before it goes.</summary>
    public bool ShowRemoveFriendConfirmationTooltip => Experiment.IsOn("remove_favorite_friend_confirmation");

    /// <summary>As the player sees them, whatever the back end knows.</summary>
    public IReadOnlyList<Pid> FavoriteFriendsVrids =>
        [
            .. Saved.Except(Model.Taps.Where(static tap => !tap.IsFavorite).Select(static tap => tap.Player)),
            .. Model.Taps.Where(static tap => tap.IsFavorite).Select(static tap => tap.Player).Except(Saved),
        ];

    /// <summary>Those who are known.</summary>
    public IEnumerable<UserModel> AllFavoriteFriends =>
        FavoriteFriendsVrids
            .Select(_users.GetUser)
            .OfType<UserModel>()
            .Where(user => CanUserBeFavorited(user) && !_users.IsApartFrom(user.HqxId));

    public bool DoesAddFavoriteExceedCap => FavoriteFriendsVrids.Count >= MaxFavoriteFriends;

    public bool HasSomethingToSend => Model.Taps.Count > 0;

    /// <summary>How the games are grouped that wait for the player. None while he has no favourites to have.</summary>
    public IReadOnlyList<FavoriteFriendYourMoveSectionConfig> YourMoveSections
    {
        get
        {
            if (!FavoriteFriendsEnabled)
                return [];
            var ordered = (
                Experiment?.GetJSONVariable<Dictionary<string, string>[]>("your_move_section_ordering") ?? []
            )
                .Select(static entry => new FavoriteFriendYourMoveSectionConfig(
                    entry.GetValueOrDefault("section").StringEnumOrDefault<FavoriteFriendYourMoveSection>(),
                    entry.GetValueOrDefault("order").StringEnumOrDefault<FavoriteFriendYourMoveSectionSubOrder>()
                ))
                .Where(static entry => entry.Section != FavoriteFriendYourMoveSection.Unsupported);
            // What the order doesn't name comes after it.
            var others = Enum.GetValues<FavoriteFriendYourMoveSection>()
                .Where(static section => section != FavoriteFriendYourMoveSection.Unsupported)
                .Select(static section => new FavoriteFriendYourMoveSectionConfig(section, default));
            return [.. ordered.Concat(others).DistinctBy(static entry => entry.Section)];
        }
    }

    private ExvoResult? Experiment => _experiments.GetOptimization(ExvoOptimizations.FavoriteFriends);

    private IReadOnlyCollection<Pid> Saved => _users.CurrentUser?.FavoriteFriendsIds ?? [];

    public bool IsPlayerFavorite(UserModel user) => FavoriteFriendsVrids.Contains(user.BriskoAccountId);

    /// <summary>Practice partners too, so that somebody who plays alone has favourites.</summary>
    public static bool CanUserBeFavorited(UserModel? user) =>
        user is { IsCurrentUser: false }
        && !user.IsInGroup(UserGroup.BlockedUser)
        && (user.IsPracticePartnerBot || user.IsOpenPracticePartnerBot || !user.IsBot);

    /// <summary>Gives a heart or takes it away. All taps of a few seconds are sent together.</summary>
    /// <returns>False when the player has as many as there can be.</returns>
    public bool AddOrRemovePendingFriend(UserModel user, string? source)
    {
        var isFavorite = !IsPlayerFavorite(user);
        if (isFavorite && DoesAddFavoriteExceedCap)
            return false;
        Model.Taps.RemoveAll(tap => tap.Player == user.BriskoAccountId);
        Model.Taps.Add(new(user.BriskoAccountId, isFavorite, source));
        SaveNow().DoNotAwait(Log<FavoriteFriendsManager>.Instance);
        _next.Set(TimeSpan.FromSeconds(_config.CurrentConfiguration.FavoriteFriendsBufferFlushTimeSeconds), () =>
            SendNow().DoNotAwait(Log<FavoriteFriendsManager>.Instance)
        );
        return true;
    }

    public Task SendNow()
    {
        _next.Cancel();
        return _sending.Begin();
    }

    /// <summary>Gets what another device has changed.</summary>
    public async Task<bool> FetchFavorites()
    {
        if (!await _fetching.Begin() || !await FetchFavoritedFriendsUserData())
            return false;
        Pid[] gone = [.. Saved.Where(id => _users.GetUser(id) is null)];
        if (gone.Length > 0)
            FavoriteFriendsTaxonomy.TrackFavoritedBannedPlayer(gone);
        return true;
    }

    /// <summary>In which of the groups a game stands. Only what the back end knows counts, so that no game moves away under a finger.</summary>
    public FavoriteFriendYourMoveSection GetSectionFromGameModel(GameModel game)
    {
        var isFavorite = game.Opponent is { } opponent && Saved.Contains(opponent.BriskoAccountId);
        return game.GameType switch
        {
            GameType.Classic or GameType.FastPlay => game.IsAgainstCelebrityPracticePartner
                ? FavoriteFriendYourMoveSection.FriendlyFaceOff
            : isFavorite ? FavoriteFriendYourMoveSection.ClassicPvPFavorites
            : FavoriteFriendYourMoveSection.PvP,
            GameType.SoloSeries or GameType.LegendaryLadder => FavoriteFriendYourMoveSection.SoloChallenge,
            GameType.VadevIdeve when isFavorite => FavoriteFriendYourMoveSection.VadevIdeveFavorites,
            GameType.VadevIdeve => FavoriteFriendYourMoveSection.VadevIdeveNonFavorites,
            _ => FavoriteFriendYourMoveSection.Unsupported,
        };
    }

    public void OnEvent(BlockedUsersUpdatedEvent eventData)
    {
        var blocked = _users.GetUsers(eventData.HqxIds).Where(IsPlayerFavorite).ToList();
        if (blocked.Count == 0)
            return;
        var ids = blocked.Select(static user => user.BriskoAccountId).ToHashSet();
        // The back end has done the same.
        Model.Taps.RemoveAll(tap => ids.Contains(tap.Player));
        Save();
        _users.UpdateCurrentUserFavoriteFriends(Saved.Except(ids));
        foreach (var user in blocked)
            FavoriteFriendsTaxonomy.TrackFavoriteOrUnfavoriteFriend("blocked", user, isFavorite: false);
        Tell();
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<BlockedUsersUpdatedEvent>(this);
        // Among them may be some who were never seen on this device.
        SessionEvents.Add<CurrentUserHqxDataLoadedEvent>(() =>
            FetchFavoritedFriendsUserData().DoNotAwait(Log<FavoriteFriendsManager>.Instance)
        );
        SessionEvents.Add<ExvoExperimentsFetchedEvent>(Tell);
        SessionEvents.Add<FeatureMilestoneUpdatedEvent>(Tell);
        return SendNow();
    }

    protected override void DoLogout() => _next.Cancel();

    protected override void Dispose(bool disposing)
    {
        _next.Cancel();
        base.Dispose(disposing);
    }

    private static void Tell()
    {
        GameEventBus.Instance.Dispatch(FavoriteFriendsUpdatedEvent.Instance);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    private async Task<bool> Send()
    {
        await _users.WhenCurrentUser;
        if (!HasSomethingToSend)
            return true;
        // The list replaces that of the back end, to which another device may have added somebody.
        if (!await _fetching.Begin())
            return false;
        var sent = Model.Taps.ToList();
        var answer = await _service.AddOrRemoveFavorites(FavoriteFriendsVrids);
        if (answer.ResponseValue is { } favorites)
            _users.UpdateCurrentUserFavoriteFriends(favorites.FavoriteFriendsIds);
        // What it refuses it would refuse again.
        else if (answer.Response is not { Status: 400 or 422 })
            return false;
        Model.Taps.RemoveAll(sent.Contains);
        Save();
        foreach (var tap in sent)
            Track(tap, answer.IsSuccessful ? null : answer.ErrorInfo.Message);
        await FetchFavoritedFriendsUserData();
        return true;
    }

    private void Track(FavoriteTap tap, string? problem)
    {
        if (problem is not null)
            FavoriteFriendsTaxonomy.TrackFavoriteFriendError(tap.Player, problem);
        else if (_users.GetUser(tap.Player) is { } user)
            FavoriteFriendsTaxonomy.TrackFavoriteOrUnfavoriteFriend(tap.Source, user, IsPlayerFavorite(user));
    }

    private async Task<bool> FetchFavoritedFriendsUserData()
    {
        if (Saved.Count == 0)
            _users.PruneGroup(UserGroup.FavoriteFriend, new HashSet<HqxId>());
        else if (
            !await _users.FetchUsersAndProfilesByVridsAsync(
                Saved,
                UserGroup.FavoriteFriend,
                shouldPrune: true,
                shouldFetchBlockedUsers: true
            )
        )
            return false;
        Tell();
        return true;
    }
}
