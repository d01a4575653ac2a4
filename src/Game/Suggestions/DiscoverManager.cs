using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Suggests others to play with.</summary>
public sealed partial class DiscoverManager : InjectableBaseWithModel<DiscoverManagerModel>, IGamesListFeature
{
    private const int FirstCells = 3;

    /// <summary>Asks for a match of the day too.</summary>
    private const int MotdSort = 2;

    private readonly IUserService _service;
    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly ConversationManager _conversations;
    private readonly PresenceManager _presence;
    private readonly PlayerStatsManager _statistics;
    private readonly ExvoManager _experiments;
    private readonly PracticePartnersManager _partners;
    private readonly MOTDManager _matchOfTheDay;
    private readonly SettingsManager _settings;
    private readonly IRAManager _layout;
    private readonly Func<IConnectSuggestion?> _connect;
    private readonly Func<IAutoStartFriends?> _autoStart;
    private readonly Func<DynamicLinkManager?> _links;
    private readonly IProtoDatabase _rows;
    private readonly RepeatedRequest _fetching;
    private readonly Alarm _midnight;

    /// <summary>Matches for whom another one was asked for, and on which day.</summary>
    private readonly HashSet<(HqxId, DateTime)> _replaced = [];

    /// <summary>Whether the last answer brought anybody with whom the player had no game.</summary>
    private bool _hasFoundSomebody;

    public DiscoverManager(
        IUserService service,
        UserManager users,
        GamesManager games,
        ConversationManager conversations,
        PresenceManager presence,
        PlayerStatsManager statistics,
        ExvoManager experiments,
        PracticePartnersManager partners,
        MOTDManager matchOfTheDay,
        SettingsManager settings,
        IRAManager layout,
        Func<IConnectSuggestion?> connect,
        Func<IAutoStartFriends?> autoStart,
        Func<DynamicLinkManager?> links,
        IProtoDatabase rows,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_service, _users, _games, _presence, _statistics) = (service, users, games, presence, statistics);
        _conversations = conversations;
        (_experiments, _partners, _matchOfTheDay, _connect) = (experiments, partners, matchOfTheDay, connect);
        (_autoStart, _links, _layout, _rows, _settings) = (autoStart, links, layout, rows, settings);
        _fetching = Own(new RepeatedRequest(isOnline, FetchDiscoverCandidates));
        _midnight = Own(new Alarm(scheduler));
        HasAsked = Own(new Knowledge(isOnline, question: _fetching));
        HasAsked.Changed += static (_, _) => GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        Init(users, games, conversations, presence, statistics, experiments, partners, matchOfTheDay, settings, layout);
    }

    /// <summary>Whether the first answer since the login has come, or failed.</summary>
    public Knowledge HasAsked { get; }

    /// <summary>
    /// In their order, without whom the player has blocked or muted since. Whoever is suggested to nobody learns of nobody
    /// new, and would see the same ones for ever: only practice partners stay.
    /// </summary>
    public IEnumerable<UserModel> DiscoverUsers =>
        _users
            .GetUsers(Model.DiscoverCandidateIds)
            .Where(user => !HasOptedOut || user.IsBot)
            .Where(user =>
                user is { HasImageUrl: true, IsCurrentUser: false }
                && _users.CanReach(user.HqxId)
                && !_conversations.IsSilenced(user)
            );

    /// <summary>Those with whom the player has no game, nor just refused one.</summary>
    public IReadOnlyList<UserModel> DiscoverUsersWithoutGame =>
        [.. DiscoverUsers.Where(user => !_games.HasActiveGameWithUser(user.HqxId) && !_games.HaveParted(user))];

    /// <summary>Of these whom the game itself may choose for the player.</summary>
    public IReadOnlyList<UserModel> DiscoverMatches => [.. DiscoverUsersWithoutGame.Where(SharesLanguage)];

    public GamesListSectionType SectionType => GamesListSectionType.Discover;

    /// <summary>One cell for all of them. Its place is there as soon as somebody may come.</summary>
    public IReadOnlyList<object> Items =>
        DiscoverCandidates is var cards && (cards.Count > 0 || IsAwaited) ? [cards] : [];

    /// <summary>The player wants to be suggested to nobody.</summary>
    public bool HasOptedOut => _users.CurrentUser?.UserData.PlayingNowOptOut == true;

    /// <summary>Nobody has been suggested yet.</summary>
    public bool IsAwaited => HasAsked.IsAwaited && !HasOptedOut;

    public Task WhenReady => HasAsked.WhenValueIsTrueAsync();

    /// <summary>
    /// As they stand side by side. The match of the day may be among them, also alone. Who has opted out finds his practice
    /// partners elsewhere.
    /// </summary>
    public IReadOnlyList<DiscoverCandidate> DiscoverCandidates
    {
        get
        {
            var match =
                _layout.IncludeMotdInDiscoverCarousel && _matchOfTheDay.IsAvailable ? _matchOfTheDay.User : null;
            DiscoverCandidate[] first = match is null ? [] : [new(SourceType.Motd, match)];
            var others = HasOptedOut ? [] : DiscoverUsersWithoutGame.Where(user => user != match).ToList();
            return others.Count == 0 ? first : [.. first, .. HandleNewOrderLogic(others)];
        }
    }

    private int MaxCandidates => _rows.GetSetting("DiscoverMaxCandidates");

    private bool WantsMatch => _matchOfTheDay is { OptedIn: true, ShouldRequestNewMOTD: true };

    private bool WantsAutoStartFriends => _autoStart()?.ShouldRequestNewAutoStartFriends == true;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.PlayerFacingMatchmakingUI);

    /// <summary>The kind of game that a suggestion leads to.</summary>
    public static GameCreateType GetDiscoverBaseCreateType(SourceType source) =>
        source switch
        {
            SourceType.AcceptsChallenges => GameCreateType.DiscoverAcceptsChallenges,
            SourceType.ActiveFriends => GameCreateType.DiscoverProfileCardAlpha,
            SourceType.Advanced => GameCreateType.DiscoverAdvanced,
            SourceType.Beginner => GameCreateType.DiscoverBeginner,
            SourceType.GreatMatch => GameCreateType.DiscoverGreatMatch,
            SourceType.Intermediate => GameCreateType.DiscoverIntermediate,
            SourceType.NewFriends => GameCreateType.DiscoverProfileCardNew,
            SourceType.PlayingNow => GameCreateType.DiscoverPlayingNow,
            SourceType.PlaysBackQuickly => GameCreateType.DiscoverPlaysBackQuickly,
            SourceType.ReactFriends => GameCreateType.DiscoverProfileCardReturned,
            SourceType.Rival => GameCreateType.DiscoverRival,
            SourceType.Secondary => GameCreateType.DiscoverProfileCardSecondary,
            SourceType.SimilarSkill => GameCreateType.DiscoverSimilarSkill,
            SourceType.SimilarVocabulary => GameCreateType.DiscoverSimilarVocabulary,
            _ => GameCreateType.DiscoverProfileCard,
        };

    /// <summary>A friend may play none of the player's languages.</summary>
    public bool SharesLanguage(UserModel user) => _users.CurrentUser?.SharesLanguageWith(user) == true;

    public void SetLastDiscoverMatch(SourceType source)
    {
        Model.LastDiscoverMatch = source.GetEnumStringValue();
        Save();
    }

    /// <summary>Follows the setting, which is sent with all others.</summary>
    public async Task SetOptOutStatus(bool optOut)
    {
        await _users.SetAndPersistUserData(UserDataField.PlayingNowOptOut, optOut, skipServerUpdate: true);
        GameEventBus.Instance.Dispatch(new DiscoverOptOutUpdatedEvent(optOut));
        // Who meets nobody new gets another match of the day in a stranger's place.
        if (!optOut && DiscoverUsers.All(static user => user.IsBot) || WantsMatch)
            Fetch();
    }

    protected override async Task DoLogin()
    {
        SessionEvents.Add<AutoStartFriendsNeedFetchEvents>(Fetch);
        SessionEvents.Add<WarmLaunchedEvent>(FetchWhatIsMissing);
        SessionEvents.Add<UserLocaleChangedEvent>(Fetch);
        SessionEvents.Add<GamesUpdatedEvent>(ReplaceWhoIsTaken);
        SessionEvents.Add<UsersUpdatedEvent>(ReplaceWhoIsTaken);
        SessionEvents.Add<ConversationMuteUpdatedEvent>(ReplaceWhoIsTaken);
        RecordOptOutSetting().DoNotAwait(Log<DiscoverManager>.Instance);
        AwaitMidnight();
        await Ask();
    }

    protected override void DoLogout()
    {
        _midnight.Cancel();
        HasAsked.Value = _hasFoundSomebody = false;
        _replaced.Clear();
    }

    /// <summary>The experiment may name the kinds of the first cards; a later one takes the place of an earlier.</summary>
    private IEnumerable<DiscoverCandidate> HandleNewOrderLogic(IReadOnlyList<UserModel> users)
    {
        DiscoverCandidate[] pool = [.. users.Select(static user => new DiscoverCandidate(user.SourceSet.Value, user))];
        DiscoverCandidate[] pick =
            users.Any(SharesLanguage) && Optimization.IsOn("pick_my_match_enabled")
                ? [DiscoverCandidate.PickMyMatch]
                : [];
        var offer = _connect() is { CanLogin: true } open ? open : null;
        DiscoverCandidate[] connect = offer is null ? [] : [DiscoverCandidate.FacebookConnect];
        var first = new List<DiscoverCandidate>();
        foreach (var (index, type) in (Optimization?.GetJSONVariable<SourceType[]>("first_3_cells") ?? []).Index())
        {
            var room = Math.Max(1, FirstCells - first.Count);
            var chosen = pick.Concat(connect).Concat(pool).Where(card => card.SourceSet == type).Take(room).ToList();
            if (chosen.Count > 0)
                first = [.. first.Take(index).Union(chosen).Union(first.Skip(index + chosen.Count))];
        }
        DiscoverCandidate[] invite = _links() is { AreDynamicLinksAvailable: true } ? [DiscoverCandidate.Invite] : [];
        var cards = first.Union(pick).Union(pool).Concat(invite);
        return offer is { IsLastCellInDiscoverCarousel: false } && !first.Contains(DiscoverCandidate.FacebookConnect)
            ? connect.Concat(cards)
            : cards.Union(connect);
    }

    /// <summary>
    /// The match of the day, once a day for each, and all others once the player has games with them: it may be that there is
    /// nobody else.
    /// </summary>
    private void ReplaceWhoIsTaken()
    {
        if (
            HasAsked.Value
            && WantsMatch
            && _matchOfTheDay.User is { } match
            && _replaced.Add((match.HqxId, TimeUtils.ServerDateTime().Date))
        )
            FetchWhatIsMissing();
        else if (_hasFoundSomebody && DiscoverMatches.Count == 0)
        {
            _hasFoundSomebody = false;
            Fetch();
        }
    }

    /// <summary>The next match of the day may be there after a sleep, or while the player looks on.</summary>
    private void AwaitMidnight()
    {
        var midnight = TimeUtils.MidnightNextDay(TimeUtils.ServerDateTime());
        _midnight.SetFor(TimeUtils.DateTimeToTimestampMS(DateTime.SpecifyKind(midnight, DateTimeKind.Utc)), () =>
        {
            AwaitMidnight();
            FetchWhatIsMissing();
        });
    }

    private void FetchWhatIsMissing()
    {
        if (WantsMatch)
            HasAsked.Value = false;
        if (!DiscoverUsers.Any() || WantsMatch || WantsAutoStartFriends)
            Fetch();
    }

    private void Fetch() => Ask().DoNotAwait(Log<DiscoverManager>.Instance);

    private async Task Ask()
    {
        await _fetching.Begin();
        HasAsked.Value = _users.CurrentUser is not null;
    }

    private async Task<bool> FetchDiscoverCandidates()
    {
        await _users.WhenCurrentUser;
        await _users.WhenCurrentUserRecentOpponents;
        if (
            _users.CurrentUser is not { } self
            || HasOptedOut && DiscoverUsers.Any() && !WantsAutoStartFriends && !WantsMatch
        )
            return true;
        // The back end chooses by the player's languages and wishes.
        await _settings.SendNow();
        if (_settings.HasSomethingToSend)
            return false;
        var request = MakeRequest(self);
        var answer = await _service.FetchDiscoverCandidates(request);
        // The answer belongs to whoever asked.
        if (self != _users.CurrentUser || ServiceClientUtils.IsLoggedOutResult(answer))
            return true;
        if (!answer.IsSuccessful)
        {
            Log<DiscoverManager>.Error("Failed to fetch candidates error: {0}", answer.ErrorInfo?.Message);
            GameEventBus.Instance.Dispatch(new DiscoverCandidatesFetchFailedEvent());
            return false;
        }
        if (answer.ResponseValue is not { } suggested)
            return true;
        var candidates = (suggested.Candidates ?? []).DistinctBy(user => user.Id).Take(MaxCandidates).ToList();
        Model.DiscoverCandidateIds = [.. candidates.Select(user => user.Id)];
        AddPartner(Model.DiscoverCandidateIds);
        _users.MergeUserResponses(candidates, UserGroup.DiscoverCandidates);
        // Friends alone would pass for all who can be suggested once he opts in.
        if (HasOptedOut)
            Model.DiscoverCandidateIds.RemoveAll(id => _users.GetUser(id)?.IsBot != true);
        _hasFoundSomebody = DiscoverMatches.Count > 0;
        Save();
        DiscoverTaxonomy.TrackFetchNewListOfCandidates(candidates);
        await _statistics.FetchUserStats(Model.DiscoverCandidateIds);
        GameEventBus.Instance.Dispatch(new DiscoverCandidatesUpdatedEvent(suggested));
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        // Home doesn't wait for what was asked for meanwhile, unless that is the next day's match.
        HasAsked.Value = self == _users.CurrentUser && (request.MotdSort is not null || !WantsMatch);
        return true;
    }

    private void AddPartner(List<HqxId> candidates)
    {
        if (!_partners.ShouldShowOnDiscover || _partners.NextBotUser is not { HqxId: var partner })
            return;
        candidates.Remove(partner);
        if (candidates.Count == MaxCandidates)
            candidates.RemoveAt(Math.Min(_partners.DiscoverSurfacingIndex, MaxCandidates - 1));
        candidates.Insert(Math.Min(_partners.DiscoverSurfacingIndex, candidates.Count), partner);
    }

    private DiscoverRequest MakeRequest(CurrentUserModel self)
    {
        var friends = _users.Friends.Where(static user => !user.IsCurrentOpponent).ToList();
        var wantsMatch = WantsMatch;
        return new DiscoverRequest
        {
            MotdSort = wantsMatch ? MotdSort : null,
            MotdExclusions = wantsMatch ? [.. _matchOfTheDay.PreviousMOTDIds] : null,
            AutoStartFriends = WantsAutoStartFriends ? true : null,
            ActiveFriends = Name(
                user => _presence.IsActive(user.HqxId),
                user => _presence.GetLastOnlineTimestamp(user.HqxId)
            ),
            NewFriends = Name(static user => user.IsNew, static user => user.CreatedAtTimestamp),
            ReactFriends = Name(static user => user.IsReactivated, static user => user.ReactivatedTimestamp),
            ConnectionSeed =
            [
                .. from game in _games.Games
                let opponent = game.Opponent?.HqxId ?? default
                where game.ServerMovesCount > 0 && !opponent.IsEmpty()
                select new DiscoverConnectionSeed { ActiveMoves = game.ServerMovesCount, Id = opponent },
            ],
            ExvoInputs = new DiscoverExvoInputs
            {
                NumActiveGames = _games.ActiveGames.Count(),
                LastDiscoverMatch = Model.LastDiscoverMatch,
            },
            Locale = self.DefaultLocale().GetEnumStringValue(),
        };

        List<DiscoverFriend> Name(Func<UserModel, bool> condition, Func<UserModel, long?> time) =>
            [
                .. friends
                    .Where(condition)
                    .Select(user => new DiscoverFriend { Id = user.HqxId, Timestamp = time(user) ?? 0 }),
            ];
    }

    private async Task RecordOptOutSetting()
    {
        await _users.WhenCurrentUser;
        if (Model.HasRecordedOptOutSetting || _users.CurrentUser is not { } self)
            return;
        DiscoverTaxonomy.TrackPlaySomeoneNewSetting(self.UserData.PlayingNowOptOut != true);
        Model.HasRecordedOptOutSetting = true;
        Save();
    }
}
