/*
 * Answers what the games list shows and leads links and scroll requests to its sections.
 * InitializeInternal ties events about games, settings, connection and user to Outdate; reading
 * Sections then rebuilds the list if it is outdated, and the lookups, link handling and reported
 * attributes go through that property. Edit mode and the scroll target are kept here as well,
 * apart from the sections, so a rebuild leaves them alone. Logout clears what belongs to one
 * player.
 */
using System.Globalization;
using Lexaloo.Common.Observables;
using Lexaloo.Goals;
using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Knows what the games list shows: which sections, in which order, with which games.</summary>
public sealed partial class GamesListManager
    : InjectableBase,
        IExvoCustomAttributesProvider,
        IGamesListManager,
        IGoalGames,
        IDeepLinkHandler,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    // Where a link may lead; a section not here has no place of its own in the list.
    private static readonly Dictionary<DeepLinkSection, GamesListSectionType> LinkedSections = new()
    {
        [DeepLinkSection.Announcements] = GamesListSectionType.FeatureCarousel,
        [DeepLinkSection.FeatureCarousel] = GamesListSectionType.FeatureCarousel,
        [DeepLinkSection.CompletedGames] = GamesListSectionType.CompletedGames,
        [DeepLinkSection.Discover] = GamesListSectionType.Discover,
        [DeepLinkSection.MatchOfTheDay] = GamesListSectionType.MatchOfTheDay,
        [DeepLinkSection.Results] = GamesListSectionType.Results,
        [DeepLinkSection.TheirTurn] = GamesListSectionType.TheirTurn,
        [DeepLinkSection.WeeklyChallenge] = GamesListSectionType.WeeklyChallenge,
        [DeepLinkSection.YourTurn] = GamesListSectionType.YourTurn,
    };

    /// <summary>
    /// Only a fetch that includes one of these experiments outdates the list; others don't touch
    /// the layout.
    /// </summary>
    private static readonly string[] LayoutExperiments =
    [
        ExvoOptimizations.GameListOrdering.Name,
        ExvoOptimizations.GamelistOrderingV2.Name,
        ExvoOptimizations.IraHomeScreen.Name,
        ExvoOptimizations.TurnCollapse.Name,
    ];

    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly GamesManager _games;
    private readonly ExvoManager _experiments;
    private readonly IRAManager _layout;
    private readonly DeepLinkManager _links;
    private readonly UserManager _users;
    private readonly FavoritesOrder _favorites;
    /// <summary>
    /// A function rather than a list, so the features are asked for anew at each rebuild and each
    /// wait.
    /// </summary>
    private readonly Func<IEnumerable<IGamesListFeature>> _features;
    /// <summary>
    /// None means that no scroll is asked for.
    /// </summary>
    private readonly Observable<GamesListSectionType> _scrollTarget = new(GamesListSectionType.None);
    /// <summary>
    /// The result of the last rebuild. Read it through the Sections property, which renews it when
    /// needed.
    /// </summary>
    private IReadOnlyList<GamesListSectionModel> _sections = [];
    /// <summary>
    /// True between a change and its notice, so that many changes in a row lead to one event.
    /// </summary>
    private bool _isToBeTold;

    /// <param name="features">What else stands in the list.</param>
    public GamesListManager(
        IReadOnlyObservable<bool> isOnline,
        GamesManager games,
        ExvoManager experiments,
        IRAManager layout,
        DeepLinkManager links,
        UserManager users,
        ConversationManager conversations,
        PresenceManager presence,
        FavoriteFriendsManager favorites,
        MOTDManager match,
        Func<IEnumerable<IGamesListFeature>> features
    )
    {
        _isOnline = isOnline;
        _games = games;
        _experiments = experiments;
        _layout = layout;
        _links = links;
        _users = users;
        _favorites = new FavoritesOrder(favorites, presence);
        // Chat and match of the day need a manager to compare, so these two comparisons capture it
        // and fit among the plain ones.
        _orders = MakeOrders(
            (a, b) => GameModelComparers.CompareHasChatMessages(a, b, conversations),
            (a, b) => GameModelComparers.CompareMOTDLast(a, b, match)
        );
        _features = features;
        // ProvideAttributes may build the sections, so the fields that this needs are set before
        // the manager registers itself.
        experiments.AddAttributeProvider(this);
        links.RegisterDeepLinkHandler(DeepLinkHandler.GamesListManager, this);
        Init(games, experiments, layout, users, conversations, favorites, match);
    }

    public IReadOnlyList<GamesListSectionModel> Sections
    {
        get
        {
            // Reading can run the whole rebuild, with its sorting and tracking. Without a user the
            // rebuild does nothing, and the former sections are returned.
            if (IsOutdated)
                UpdateSections();
            return _sections;
        }
    }

    /// <summary>Something has changed since somebody asked for the <see cref="Sections"/>.</summary>
    public bool IsOutdated { get; private set; }

    /// <summary>Ends when all is known, after a login, that stands in the list beside the games.</summary>
    public Task WhenFeaturesReady => Task.WhenAll(_features().Select(static feature => feature.WhenReady));

    /// <summary>Whether completed games can be taken off the list.</summary>
    public bool IsEditModeActiveForCompletedGames { get; private set; }

    /// <summary>The section to which the list is asked to scroll; none when it is there.</summary>
    public IReadOnlyObservable<GamesListSectionType> ScrollTarget => _scrollTarget;

    /// <summary>
    /// Empty when the section was dropped for having no games, and also for a feature section,
    /// which is of another class. Games hidden by a fold are included.
    /// </summary>
    public IReadOnlyList<GameModel> GetGamesInSection(GamesListSectionType type) =>
        Sections.OfType<GamesListGamesSectionModel>().FirstOrDefault(section => section.Type == type)?.Games ?? [];

    /// <returns>-1 for a section that isn't there.</returns>
    public int GetIndexOfSectionType(GamesListSectionType type) =>
        Sections.Index().FirstOrDefault(place => place.Item.Type == type, (-1, null!)).Index;

    public void RefreshGames(GamePollSubType reason, bool forceRefresh = false) =>
        _games.FetchGames(reason, forceRefresh).DoNotAwait(Log<GamesListManager>.Instance);

    public Task PullToRefreshGames()
    {
        GameListTaxonomy.TrackPullToRefresh();
        // Sent before the fetch starts, so subscribers can prepare for it. The returned task lets
        // the caller wait for the fetch.
        GameEventBus.Instance.Dispatch(new WillPullToRefreshGamesEvent());
        return _games.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
    }

    public void SetEditMode(bool enabled)
    {
        IsEditModeActiveForCompletedGames = enabled;
        // Cells and headers read the flag themselves when this arrives, so it has to be set first.
        GameEventBus.Instance.Dispatch(new EditModeUpdatedEvent());
    }

    public void SetScrollTarget(GamesListSectionType type) => _scrollTarget.Value = type;

    public void ClearScrollTarget() => SetScrollTarget(GamesListSectionType.None);

    /// <summary>
    /// Counts the games of the section, folded ones too, and may trigger a rebuild by doing so. The
    /// invariant culture keeps the number's format independent of the device's language.
    /// </summary>
    public IReadOnlyDictionary<string, string> ProvideAttributes() =>
        new Dictionary<string, string>
        {
            ["request.custom.num_your_turn_games"] = GetGamesInSection(GamesListSectionType.YourTurn)
                .Count.ToString(CultureInfo.InvariantCulture),
        };

    /// <summary>What stands for another link leaves it to that.</summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        IsToNextGame(parameters) ? LinkGoal.Here : LinkGoal.Elsewhere;

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (IsToNextGame(parameters))
        {
            // The new parameters name another screen than the two that IsToNextGame accepts, so
            // handing them back to the link manager doesn't lead here again.
            await _links.HandleParameters(GetWayToNextGame(parameters.LxScreenEnum));
            return;
        }
        // The section meant for the games list comes before the general one. With neither,
        // Undefined has no entry in LinkedSections, and the link ends without scrolling.
        var section = parameters.LxGamesListSection ?? parameters.LxSection ?? DeepLinkSection.Undefined;
        if (!LinkedSections.TryGetValue(section, out var type))
            return;
        // At a cold start the games aren't there yet, and a target set earlier could name a
        // section that the list doesn't have.
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        SetScrollTarget(type);
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (LayoutExperiments.Any(eventData.ExperimentNames.Contains))
            Outdate();
    }

    /// <summary>
    /// Whatever can change the games, their order or the layout has to lead to Outdate, because
    /// Sections isn't rebuilt otherwise. Several of these may fire together; they share one notice.
    /// </summary>
    protected override void InitializeInternal()
    {
        Events.Add<GamesListNeedsUpdateEvent>(Outdate);
        Events.Add<GamesUpdatedEvent>(Outdate);
        Events.Add<NetStatusChangedEvent>(Outdate);
        Events.Add<DiscoverOptOutUpdatedEvent>(Outdate);
        Events.Add<SettingsUpdatedEvent>(Outdate);
        // Who has written stands first.
        Events.Add<ConversationUnreadMessagesCountUpdatedEvent>(Outdate);
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add<ActivePanelChangedEvent>(EndEditMode);
        // Covers login and logout: a rebuild that was put off for want of a user gets its notice
        // once there is one.
        Events.Add(Outdate, _users.HasCurrentUser);
        // Starts the first build, without waiting for an event.
        Outdate();
    }

    /// <summary>Whoever comes next has opened nothing, and doesn't tidy up.</summary>
    protected override void DoLogout()
    {
        // The folds keep their open state between rebuilds, so without this the next player would
        // find the sections as the former one left them.
        _folds.Clear();
        _unfoldedMoves.Clear();
        // Lets a hidden game be reported again for the next player.
        _trackedAsHidden.Clear();
        _scrollTarget.Value = GamesListSectionType.None;
        // Set directly, so unlike SetEditMode this sends no event.
        IsEditModeActiveForCompletedGames = false;
    }

    /// <summary>Whoever comes back expects the list as it always is.</summary>
    private void EndEditMode()
    {
        // The panel changes often, and the check keeps cells and headers from being told when
        // nothing has changed.
        if (IsEditModeActiveForCompletedGames)
            SetEditMode(false);
    }

    private static bool IsToNextGame(DeepLinkParameters parameters) =>
        parameters.LxScreenEnum is DeepLinkScreen.GameboardOrCreateGame or DeepLinkScreen.YourMoveOrCreateGame;

    /// <summary>To a game where it's the player's turn, or else to a new one.</summary>
    private DeepLinkParameters GetWayToNextGame(DeepLinkScreen screen)
    {
        // The first game of the section as displayed, after sorting and favorites, or null if it
        // has none.
        var next = GetGamesInSection(GamesListSectionType.YourTurn) is [var first, ..] ? first : null;
        // Without a game both screens lead to creating one. With a game, GameboardOrCreateGame
        // opens it by its id, while YourMoveOrCreateGame goes to the list and its YourTurn
        // section, which comes back through ExecuteDeepLink as a scroll target.
        return (next, screen) switch
        {
            (null, _) => new()
            {
                LxAction = DeepLinkAction.Navigate,
                LxScreenEnum = DeepLinkScreen.CreateGame,
                LxNoTracking = true,
            },
            (_, DeepLinkScreen.GameboardOrCreateGame) => new()
            {
                LxAction = DeepLinkAction.Game,
                LxGameID = next.Id,
                LxNoTracking = true,
            },
            _ => new()
            {
                LxAction = DeepLinkAction.Navigate,
                LxScreenEnum = DeepLinkScreen.GameList,
                LxSection = DeepLinkSection.YourTurn,
                LxNoTracking = true,
            },
        };
    }
}
