using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Observables;

namespace Lexaloo.Home;

/// <summary>The first panel of the home screen: all games of the player.</summary>
public sealed class GamesScreenViewModel
    : ScreenViewModel,
        IStep,
        IEventSubscriber<GamesListSectionsUpdatedEvent>,
        IEventSubscriber<NuxTooltipEvent>,
        IEventSubscriber<CarouselHighlightEvent>
{
    // So long the list waits at first for all that stands in it.
    private const double PatienceSeconds = 0.5;

    private const float LeastForTwoColumns = 740;

    private static readonly GamesListFeatureSectionModel NoGames = new(GamesListSectionType.None, [new object()]);

    /// <summary>Where somebody without games begins.</summary>
    private static readonly GamesListSectionType[] FirstOfAll =
    [
        GamesListSectionType.Discover,
        GamesListSectionType.SoloChallengeCreateYourTurn,
        GamesListSectionType.LegendaryLadderCreateYourTurn,
        GamesListSectionType.RewardsPass,
        GamesListSectionType.FeatureCarousel,
    ];

    // The quick match stays where the day's match may take its place.
    private static readonly GamesListSectionType[] SecondColumn =
    [
        GamesListSectionType.RewardsPass,
        GamesListSectionType.Results,
        GamesListSectionType.Discover,
        GamesListSectionType.TheirTurn,
        GamesListSectionType.CompletedGames,
        GamesListSectionType.GameMode,
        GamesListSectionType.FeatureCarousel,
    ];

    private readonly TaskCompletionSource _shown = new();

    // What was begun for an earlier one ends without effect.
    private int _player;
    private bool _hasBegun;
    private bool _isSettled;
    private bool _isOutdated;
    private IReadOnlyList<GameModel> _shownGames = [];

    /// <summary>What doesn't wait for the player stands beside the games that do where there is room.</summary>
    public bool HasTwoColumns { get; private set; }

    /// <summary>Instead of games the player sees what will be here, and who would play with him.</summary>
    public IReadOnlyList<GamesListSectionModel> Sections =>
        _isSettled
            ? IsEmpty
                ?
                [
                    NoGames,
                    .. Main.OrderBy(static section =>
                        Array.IndexOf(FirstOfAll, section.Type) is >= 0 and var place ? place : FirstOfAll.Length
                    ),
                ]
                : [.. Main]
            : [];

    /// <summary>The choice of an opponent may stand beside the list already, and an empty one has a larger button.</summary>
    public bool HasNewGameButton => !SidePane.Exists && _isSettled && !IsEmpty;

    public IReadOnlyList<GamesListSectionModel> OtherSections => _isSettled ? [.. All.Where(IsBeside)] : [];

    public static bool IsEmpty =>
        !All.OfType<GamesListGamesSectionModel>().Any()
        // Without a connection the list hides games that the player has. He learns of others' games with their first move.
        && !ModelRoot.GamesManager.ActiveGames.Any(static game =>
            game is { IsSoloSeries: false, IsLegendaryLadder: false, IsYetToCome: false }
            && ModelRoot.GamesManager.FindFilter(game) is null
        );

    /// <summary>Instead of showing its own name.</summary>
    public static bool GreetsPlayer => ModelRoot.Plenk.Get<AppInfo>().Sku == LexaSKU.Lexa1;

    public static UserModel? UserModel => ModelRoot.UserManager.CurrentUser;

    /// <summary>Ends when the games stand there for the first time, or a wheel in their place.</summary>
    public Task WhenShown => _shown.Task;

    /// <summary>The section to which the list scrolls.</summary>
    public int ScrollToIndex { get; private set; } = -1;

    /// <inheritdoc cref="ScrollToIndex"/>
    public int OtherScrollToIndex { get; private set; } = -1;

    public bool IsRefreshing { get; private set; }

    /// <summary>This device has never heard of the player's games, and they are on their way.</summary>
    public bool IsAwaited { get; private set; }

    /// <summary>Shows a new player the way to another game.</summary>
    public TooltipData NuxToolTip { get; private set; } = TooltipData.Hide;

    private bool ShowsGoneGame => _shownGames.Any(static game => game.Absence is not null);

    private IEnumerable<GamesListSectionModel> Main => All.Where(section => !IsBeside(section));

    // Who likes to play stands beside the list, where a new game begins.
    private static IEnumerable<GamesListSectionModel> All =>
        ModelRoot.GamesListManager.Sections.Where(static section =>
            section.Type != GamesListSectionType.Discover || !SidePane.Exists
        );

    public void SwitchToCreateGameScreen()
    {
        GameListTaxonomy.TrackNewGameButton("click");
        ModelRoot.NavigationManager.NavigateToNewGame();
    }

    public void SwitchToProfile() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.MyProfile);

    public void RequestGamesFetch()
    {
        if (!IsRefreshing)
            FetchGames().DoNotAwait(Log<GamesScreenViewModel>.Instance);
    }

    private async Task FetchGames()
    {
        IsRefreshing = true;
        NotifyPropertyChanged(nameof(IsRefreshing));
        DiscoverTaxonomy.TrackRefreshGameList();
        try
        {
            await ModelRoot.GamesListManager.PullToRefreshGames();
        }
        finally
        {
            IsRefreshing = false;
            NotifyPropertyChanged(nameof(IsRefreshing));
        }
    }

    public void OnEvent(GamesListSectionsUpdatedEvent eventData) => _isOutdated = true;

    void IStep.Step() => ShowChanges();

    /// <summary>
    /// What changes in one frame shows at once. While a hint is there the list keeps still, unless it shows a game that is gone.
    /// So it does behind the notice that the connection is away.
    /// </summary>
    private void ShowChanges()
    {
        if (
            !_isOutdated
            || !_isSettled
            || !ModelRoot.ActiveTooltipManager.HasRoom && !ShowsGoneGame
            || !ModelRoot.IsOnline.Value && _shown.Task.IsCompleted
        )
            return;
        ShowSections();
        HandleScrollTarget();
    }

    public void OnEvent(NuxTooltipEvent eventData)
    {
        if (eventData.TooltipKey != MoreGamesHint.MoreGamesMoreFun || !HasNewGameButton)
            return;
        eventData.IsShown = true;
        ShowHint(TooltipData.Show());
    }

    public void OnEvent(CarouselHighlightEvent eventData) =>
        ModelRoot.GamesListManager.SetScrollTarget(ModelRoot.FeatureCarouselManager.PlaceOf(eventData.Section));

    public override void OnEvent(DidNavigateEvent eventData)
    {
        base.OnEvent(eventData);
        ShowHint(TooltipData.Hide);
    }

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) => routeName == NavigationRoute.Games;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_hasBegun)
            return;
        _hasBegun = true;
        Events.Add<GamesListSectionsUpdatedEvent>(this);
        Events.Add<NuxTooltipEvent>(this);
        Events.Add<CarouselHighlightEvent>(this);
        HandleResized();
        Events.Add(HandleScrollTarget, ModelRoot.GamesListManager.ScrollTarget);
        Events.Add(HandlePlayerChanged, ModelRoot.UserManager.HasCurrentUser);
        HandlePlayerChanged();
    }

    /// <summary>The list of who has just logged in comes as a whole.</summary>
    private void HandlePlayerChanged()
    {
        (_isSettled, _player) = (false, _player + 1);
        ShowWait(false);
        if (!ModelRoot.UserManager.HasCurrentUser.Value)
        {
            ShowSections();
            return;
        }
        ModelRoot.GamesManager.FetchGamesAtLaunch().DoNotAwait(Log<GamesScreenViewModel>.Instance);
        Settle(_player).DoNotAwait(Log<GamesScreenViewModel>.Instance);
    }

    private async Task Settle(int player)
    {
        var patience = TaskUtil.Delay(TimeSpan.FromSeconds(PatienceSeconds));
        var games = ModelRoot.GamesManager.HasFetchedGamesSinceColdLaunch;
        await Task.WhenAny(
            // What the last session knew would be replaced a moment later.
            Task.WhenAll(ModelRoot.GamesListManager.WhenFeaturesReady, games.WhenValueIsTrueAsync()),
            patience
        );
        if (player == _player && games.IsAwaited)
        {
            ShowWait(true);
            _shown.TrySetResult();
            await games.WhenNotAwaited();
        }
        // What became ready in this frame is told to all before the list shows.
        if (player != _player)
            return;
        ShowWait(false);
        _isSettled = _isOutdated = true;
        if (ModelRoot.IRAManager.IsEnabled)
            GameListTaxonomy.TrackGamesScreenLoaded(All.Select(static section => section.Type));
        // An empty list has a larger one.
        if (!SidePane.Exists)
            GameListTaxonomy.TrackNewGameButton("view");
        // The list is laid out in the frame that follows.
        await Task.Yield();
        await Task.Yield();
        _shown.TrySetResult();
    }

    private void ShowWait(bool isAwaited)
    {
        IsAwaited = isAwaited;
        NotifyPropertyChanged(nameof(IsAwaited));
    }

    /// <summary>What has changed behind the board shows before the list does.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        // What has changed in this very frame isn't told yet.
        _isOutdated |= ModelRoot.GamesListManager.IsOutdated;
        ShowChanges();
    }

    protected override void OnBoxChanged()
    {
        if (_hasBegun)
            HandleResized();
    }

    private void HandleResized()
    {
        HasTwoColumns = Box!.Area.Width >= LeastForTwoColumns;
        NotifyPropertyChanged(nameof(HasNewGameButton));
        NotifyPropertyChanged(nameof(HasTwoColumns));
        ShowSections();
    }

    private void ShowHint(TooltipData hint)
    {
        NuxToolTip = hint;
        NotifyPropertyChanged(nameof(NuxToolTip));
    }

    private void ShowSections()
    {
        _isOutdated = false;
        _shownGames = [.. All.OfType<GamesListGamesSectionModel>().SelectMany(static section => section.Games)];
        NotifyPropertyChanged(nameof(Sections));
        NotifyPropertyChanged(nameof(OtherSections));
        NotifyPropertyChanged(nameof(HasNewGameButton));
    }

    private void HandleScrollTarget()
    {
        var list = ModelRoot.GamesListManager;
        if (!_isSettled || list.ScrollTarget.Value == GamesListSectionType.None)
            return;
        if (_isOutdated)
            ShowSections();
        ScrollToIndex = Find(Sections);
        OtherScrollToIndex = Find(OtherSections);
        NotifyPropertyChanged(nameof(ScrollToIndex));
        NotifyPropertyChanged(nameof(OtherScrollToIndex));
        list.ClearScrollTarget();

        int Find(IReadOnlyList<GamesListSectionModel> column) =>
            column.Index().FirstOrDefault(place => place.Item.Type == list.ScrollTarget.Value, (-1, null!)).Index;
    }

    private bool IsBeside(GamesListSectionModel section) => HasTwoColumns && SecondColumn.Contains(section.Type);
}
