using Lexaloo.Common.Conditions;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>The one way to the board. It shows the routes there, and tells the player when a game can't be played.</summary>
public sealed partial class GameUIManager
    : InjectableBase,
        IGameUIManager,
        INavigationRouter,
        IDeepLinkHandler,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<GameboardOpenedEvent>,
        IEventSubscriber<GameBecameUnsupportedEvent>,
        IEventSubscriber<GameBecameOutOfSyncEvent>,
        IEventSubscriber<GameGoneEvent>,
        IEventSubscriber<GameHasMultiplePendingMovesEvent>,
        IEventSubscriber<NewGameCameLateEvent>
{
    private readonly GamesManager _gamesManager;
    private readonly GameboardManager _gameboardManager;
    private readonly DialogManager _dialogManager;
    private readonly NavigationManager _navigationManager;
    private readonly LoginManager _loginManager;
    private readonly UserManager _userManager;
    private readonly Func<IPlayerScreens?> _playerScreens;
    private readonly Func<ICelebrityPartners?> _guests;
    private readonly BasePracticePartnersManager[] _partners;
    private readonly GameboardEntryCoordinator _coordinator;
    private readonly BoardMode _classicMode;
    private readonly Dictionary<GameType, BoardMode> _modes = [];
    private readonly Observable<bool> _gameboardIsOpening = new(false);
    private readonly EventSubscriptions _events = new();

    public GameUIManager(
        GamesManager gamesManager,
        MovesManager movesManager,
        GameboardManager gameboardManager,
        DialogManager dialogManager,
        NavigationManager navigationManager,
        LoginManager loginManager,
        FavorableStartingHandsManager startingHands,
        DeepLinkManager deepLinkManager,
        UserManager userManager,
        Func<IPlayerScreens?> playerScreens,
        Func<ICelebrityPartners?> guests,
        params BasePracticePartnersManager[] partners
    )
    {
        (_gamesManager, _gameboardManager, _dialogManager) = (gamesManager, gameboardManager, dialogManager);
        (_navigationManager, _loginManager) = (navigationManager, loginManager);
        (_userManager, _playerScreens, _guests, _partners) = (userManager, playerScreens, guests, partners);
        _classicMode = new(dialogManager);
        _coordinator = new(
            gamesManager,
            movesManager,
            gameboardManager,
            navigationManager,
            startingHands,
            dialogManager,
            ModeOf
        );
        navigationManager.RegisterRouter(this);
        deepLinkManager.RegisterDeepLinkHandler(DeepLinkHandler.GameUIManager, this);
        deepLinkManager.RegisterDeepLinkHelper(this);
        _events.Add<WillNavigateEvent>(this);
        _events.Add<GameboardOpenedEvent>(this);
        _events.Add<GameBecameUnsupportedEvent>(this);
        _events.Add<GameBecameOutOfSyncEvent>(this);
        _events.Add<GameGoneEvent>(this);
        _events.Add<GameHasMultiplePendingMovesEvent>(this);
        _events.Add<NewGameCameLateEvent>(this);
        Init(gamesManager, movesManager, gameboardManager, dialogManager, deepLinkManager, userManager);
    }

    public NavigationRoot NavigationRoot => NavigationRoot.Gameboard;

    /// <summary>No board is on its way in.</summary>
    public Task WhenGameboardOpened => _gameboardIsOpening.WhenValueIsFalseAsync();

    public MultiToggler<GameboardEntryDisabler> TransitionDisabler => _coordinator.GameboardEntryDisabler;

    /// <summary>Games of this type show themselves so.</summary>
    public void AddMode(GameType type, BoardMode mode) => _modes[type] = mode;

    public BoardMode ModeOf(GameType type) => _modes.GetValueOrDefault(type, _classicMode);

    /// <summary>It began by itself, or somebody asks for it. Who doesn't agree to it loses nothing.</summary>
    public bool WaitsForYes(GameModel game) =>
        ModeOf(game.GameType) is var mode && mode.ShouldShowStartOfGame(game) && mode.RequiresAccept(game);

    /// <summary>Two people have one talk, in whichever of their games they open it.</summary>
    /// <returns>None while the player hasn't agreed to a game with him.</returns>
    public GameModel? FindGameToTalk(UserModel? other) =>
        _gamesManager
            .AllGames.Where(game => game.Opponent == other && !game.IsLocalGame() && !WaitsForYes(game))
            .MaxBy(static game => (game.IsActive, game.HasPlayerSeenGameOver, game.Id));

    /// <inheritdoc cref="BoardMode.NameOpponent"/>
    public string NameOpponent(GameModel? game) => game is null ? "" : ModeOf(game.GameType).NameOpponent(game);

    /// <summary>From the tap on until the board is there, also while the opponent is introduced.</summary>
    public bool IsEnteringGame => _coordinator.IsBusy;

    public bool IsLeavingForGame =>
        IsEnteringGame
        && !(
            _coordinator.Screen?.DialogState == DialogLifecycle.Active
            && _dialogManager.DialogStack.IsDialogStackOpaque.Value
        );

    public void EnterGame(GameModel game, string source) =>
        EnterGame(game, source, showChat: false).DoNotAwait(Log<GameUIManager>.Instance);

    /// <returns>Whether the player is at the board. While another game is being entered, nothing happens.</returns>
    public async Task<bool> EnterGame(GameModel? game, string source, bool showChat)
    {
        if (game?.Id is null)
        {
            Log<GameUIManager>.Error($"Attempted to enter a null or id-less game (source={source})");
            return false;
        }
        await _coordinator.LeaveQuestion(game);
        var isThere = _gameboardManager.ActiveGameId.Value == game.Id;
        // He may be writing there.
        if (isThere && showChat && _navigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Chat)
            return true;
        if (!await _coordinator.TriggerEnterGameboard(game, showChat))
            return false;
        // A board that opens shows first what the player hasn't seen.
        if (showChat && isThere)
            _navigationManager.NavigateTo(NavigationRoute.Chat);
        return true;
    }

    /// <summary>A game in which it's the player's turn.</summary>
    /// <param name="isMeant">Which types of games; any if it isn't given.</param>
    public GameModel? FindNextGame(GameModel? except, Func<GameType, bool>? isMeant = null) =>
        _gamesManager.WaitingGames.FirstOrDefault(game => game != except && isMeant?.Invoke(game.GameType) != false);

    public DialogController? OpenStartOfGame(GameModel game) =>
        ModeOf(game.GameType).OpenStartOfGame(game, _coordinator);

    public DialogController? OpenEndOfGame(GameSimulation simulation) =>
        ModeOf(simulation.Game.GameType).OpenEndOfGame(simulation);

    /// <summary>A dialog of this part of the app stands over a board, which may be on its way out.</summary>
    public bool ValidateRoute(NavigationRouteModel route) =>
        route.IsDialogNavigationRoute
            ? _gameboardManager.GameboardState is not null
            : route.RouteName == NavigationRoute.Gameboard;

    public async Task<bool> NavigateTo(NavigationRouteModel route)
    {
        if (route.IsDialogNavigationRoute)
            return await _navigationManager.ReplaceDialogs(route);
        // What the board itself opens stays.
        var before = _dialogManager.DialogStack.AllDialogs.ToArray();
        // Whoever comes back from elsewhere finds the game as it is now.
        if (
            route.Parameters is GameboardNavigationRouteParameters { GameSimulation: null } way
            && await _gameboardManager.PreloadGame(way.GameModel, showErrorDialogs: true) is { } game
        )
            Open(game, way);
        // A board that can't be shown gives its game back.
        await Task.WhenAny(
            _gameboardIsOpening.WhenValueIsFalseAsync(),
            _gameboardManager.ActiveGameId.WhenValueIsAsync(static id => id is null)
        );
        _gameboardIsOpening.Value = false;
        // The board has come over them, or behind them where the player still reads who plays.
        _dialogManager.CloseEligibleDialogs(
            before,
            animateOut: route.Parameters is GameboardNavigationRouteParameters { EnteringFromSogScreen: true }
        );
        return _gameboardManager.GameboardState is not null;
    }

    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.IsChangingFromRoot(NavigationRoot.Gameboard))
        {
            _gameboardManager.Deactivate();
            return;
        }
        if (
            eventData.ToNavRoute.Parameters is not GameboardNavigationRouteParameters { GameSimulation: { } game } way
            || _gameboardManager.ActiveGameId.Value == way.GameId
        )
            return;
        if (_gameboardManager.ActiveGameId.Value is not null)
            _dialogManager.CloseAllNonSecondaryScreenDialogs(except: _coordinator.Screen?.Dialog);
        Open(game, way);
    }

    public void OnEvent(GameboardOpenedEvent eventData) => _gameboardIsOpening.Value = false;

    public void OnEvent(GameBecameUnsupportedEvent eventData)
    {
        Log<GameUIManager>.Error("surfacing ComingSoonDialog");
        _dialogManager.SpawnStandardDialog("ComingSoonDialog");
    }

    public void OnEvent(GameBecameOutOfSyncEvent eventData)
    {
        if (eventData.WasOver || eventData.LacksHelper)
        {
            TakeBackMove(eventData).DoNotAwait(Log<GameUIManager>.Instance);
            return;
        }
        LeaveBroken(eventData.GameId, eventData.ErrorSource, "OutOfSyncDialog");
        // The dialog says that it is loaded again.
        if (
            _gamesManager.GetGame(eventData.GameId) is { } game
            && !game.IsLocalGame()
            && game.OutOfSyncStatus.HasFlag(GameOOSStatus.FailedSimulation)
        )
            _gamesManager.ResyncGame(eventData.GameId).DoNotAwait(Log<GameUIManager>.Instance);
    }

    /// <summary>Whoever neither sits at the board nor has moved needn't know.</summary>
    public void OnEvent(GameGoneEvent eventData)
    {
        var game = eventData.Game;
        if (!eventData.IsMissed && _gameboardManager.ActiveGameId.Value != game.Id)
            return;
        var dialog = (game.Absence, game.HasPendingActionsOfPlayer()) switch
        {
            (GameAbsence.Paused, true) => "GamePausedWithMoveDialog",
            (GameAbsence.Paused, false) => "GamePausedDialog",
            (_, true) => "GameWasOverDialog",
            (_, false) => "GameGoneDialog",
        };
        if (game is { Absence: GameAbsence.Paused, Opponent: { } opponent })
            GameEventBus.Instance.Dispatch(new PauseToldEvent(opponent.HqxId));
        var canWait = game.Absence == GameAbsence.Over && !eventData.IsMissed;
        (canWait ? LeaveAfterTalk(game, dialog) : Leave(game.Id, game, dialog)).DoNotAwait(Log<GameUIManager>.Instance);
    }

    public void OnEvent(GameHasMultiplePendingMovesEvent eventData) =>
        LeaveBroken(eventData.GameId, eventData.ErrorSource, "PlayWordErrorDialog");

    private void Open(GameSimulation game, GameboardNavigationRouteParameters way)
    {
        _gameboardIsOpening.Value = true;
        if (game.Game is GameModel entered)
            entered.OpponentName = NameOpponent(entered);
        _gameboardManager.Deactivate();
        _gameboardManager.ActivateGame(game, way);
    }

    protected override void InitializeDefaults()
    {
        _late.Clear();
        _asked = null;
    }

    protected override void Dispose(bool disposing)
    {
        _navigationManager.DeregisterRouter(this);
        _events.End();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Whoever sits at its board reads there how the game has ended, as at any end, or goes on with the tiles that he had before
    /// the helper.
    /// </summary>
    private async Task TakeBackMove(GameBecameOutOfSyncEvent news)
    {
        var game = _gamesManager.GetGame(news.GameId);
        var why = news.WasOver ? "GameWasOverDialog" : "HelperGoneDialog";
        // On the way to the board nobody turns back.
        await _navigationManager.WhenNotNavigating;
        if (game is null || _gameboardManager.ActiveGameId.Value != game.Id || !await ShowAnew(game, news.Sync))
            await Leave(game?.Id, game, why);
        else if (!news.WasOver)
            _dialogManager.SpawnStandardDialog(why);
    }

    /// <returns>False when the player isn't there any more. Without the back end's moves he is led to his games.</returns>
    private async Task<bool> ShowAnew(GameModel game, Task sync)
    {
        // It still shows what doesn't count.
        _gameboardManager.Deactivate();
        await sync.WrapWithLoadingPage(_dialogManager);
        // The page that says so can be read, and goes before the board comes.
        await _dialogManager.WhenArrived();
        if (!_navigationManager.IsOnGameboardRoute || _gameboardManager.GameboardState is not null)
            return false;
        if (!game.IsOutOfSync && await EnterGame(game, "gameboard", showChat: false))
            return true;
        _navigationManager.NavigateTo(NavigationRoute.Games);
        return false;
    }

    private void LeaveBroken(long? gameId, string source, string dialog)
    {
        Log<GameUIManager>.Error("Surfacing {0} GameId: {1}, {2}", dialog, gameId, source);
        Leave(gameId, _gamesManager.GetGame(gameId ?? 0), dialog).DoNotAwait(Log<GameUIManager>.Instance);
    }

    /// <summary>Whoever writes to his opponent can finish that, and needn't be told once he has gone on to another game.</summary>
    private async Task LeaveAfterTalk(GameModel game, string dialog)
    {
        if (_navigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Chat)
        {
            await _navigationManager.CurrentRoute.WhenValueIsAsync(static route =>
                route?.RouteName != NavigationRoute.Chat
            );
            // He may be on his way there, or decide on it.
            await _coordinator.WhenFree();
            await _navigationManager.WhenNotNavigating;
            if (_gameboardManager.ActiveGameId.Value != game.Id)
                return;
        }
        await Leave(game.Id, game, dialog);
    }

    /// <summary>Whoever sits at the board of this game is led away. Others may have ended too, so it is named.</summary>
    private async Task Leave(long? gameId, GameModel? game, string dialog)
    {
        // On the way to the board nobody turns back.
        await _navigationManager.WhenNotNavigating;
        var why = _dialogManager.GetStandardDialogDataForProtoId(dialog);
        if (gameId is not null && _gameboardManager.ActiveGameId.Value == gameId)
        {
            GameboardViewModel.LastActiveGameboard?.CloseMessages();
            _navigationManager.NavigateTo(NavigationRoute.Games);
        }
        if (NameOpponent(game) is { Length: > 0 } name)
            why = why with
            {
                Subtitle1Text = "gb_your_game",
                LocReplacements = new Dictionary<string, object?> { ["name"] = name },
            };
        _dialogManager.SpawnStandardDialog(why);
    }
}
