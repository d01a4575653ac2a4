using Lexaloo.Common.Conditions;
using Lexaloo.Common.CrashReports;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Leads to the board of a game, one at a time: its words and moves are ready before the screen comes.</summary>
public sealed partial class GameboardEntryCoordinator(
    GamesManager gamesManager,
    MovesManager movesManager,
    GameboardManager gameboardManager,
    NavigationManager navigationManager,
    FavorableStartingHandsManager startingHands,
    DialogManager dialogManager,
    Func<GameType, BoardMode> modeOf
)
{
    private PlayerWait? _wait;
    private GameSimulation? _invitation;
    private TaskCompletionSource<StartOfGameResult>? _answer;
    private Task _way = Task.CompletedTask;
    private bool _isLeft;

    /// <summary>What holds the board closed to the player.</summary>
    public MultiToggler<GameboardEntryDisabler> GameboardEntryDisabler { get; } = new();

    public GameboardEntryState State
    {
        get;
        private set
        {
            CrashReporter.LeaveBreadcrumb(
                "Gameboard Entry Coordinator State Changed",
                new Dictionary<string, object?> { ["from"] = field, ["to"] = value }
            );
            field = value;
        }
    }

    public bool IsBusy => State != GameboardEntryState.Idle;

    /// <summary>Another way ends first. More than one may wait for that, and the first goes.</summary>
    public async Task WhenFree()
    {
        while (IsBusy)
            await Task.Yield();
    }

    /// <returns>The player's wait for the new game. None when the way isn't free.</returns>
    public PlayerWait? TriggerCreateGame()
    {
        if (IsBusy)
            return null;
        State = GameboardEntryState.AwaitingGameCreate;
        return _wait = dialogManager.Waits.Begin();
    }

    /// <summary>He hasn't turned to anything else.</summary>
    public bool IsAwaited(PlayerWait creation) => creation == _wait;

    /// <summary>The new game is entered already, or there is none, or he doesn't wait for it any more.</summary>
    public void TriggerCreationEnded(PlayerWait creation)
    {
        if (!IsAwaited(creation))
            return;
        EndWait();
        if (State == GameboardEntryState.AwaitingGameCreate)
            State = GameboardEntryState.Idle;
    }

    /// <summary>
    /// Whoever turns to another game answers some other time what he is asked on the way to this one, and one that hasn't
    /// begun yet waits in his list.
    /// </summary>
    /// <param name="game">None for a new one.</param>
    public async Task LeaveQuestion(GameModel? game)
    {
        if (State == GameboardEntryState.AwaitingGameCreate)
            TriggerCreationEnded(_wait!);
        if (State != GameboardEntryState.StartOfGame || IsAskedAbout(game))
            return;
        _isLeft = true;
        Screen?.Close();
        await _way;
    }

    public bool IsAskedAbout(GameModel? game) =>
        State == GameboardEntryState.StartOfGame && game is not null && game == _invitation?.Game;

    /// <returns>Whether the player is at the board.</returns>
    public Task<bool> TriggerEnterGameboard(GameModel game, bool showChat)
    {
        if (State is not (GameboardEntryState.Idle or GameboardEntryState.AwaitingGameCreate))
            return Task.FromResult(false);
        State = GameboardEntryState.CreateGameSimulation;
        _isLeft = false;
        _whenMet = Task.CompletedTask;
        _read = new();
        var way = EnterGameboard(game, showChat);
        _way = way;
        return way;
    }

    private async Task<bool> EnterGameboard(GameModel game, bool showChat)
    {
        // From the screen of another game, which still lies there.
        var isLedOn = !Screen.IsNullOrClosed();
        try
        {
            if (await gameboardManager.PreloadGame(game, showErrorDialogs: true) is not { } simulation)
                return false;
            var mode = modeOf(game.GameType);
            // Whoever sits at its board has seen who plays.
            var isFirstMeeting = gameboardManager.ActiveGameId.Value != game.Id && mode.ShouldShowStartOfGame(game);
            if (isFirstMeeting && await MeetOpponent(mode, game, simulation) != StartOfGameResult.Accepted)
                return false;
            var rules = game.GameData.ExtraRules?.Count;
            if (!await mode.ChooseRules(game, this) || _isLeft)
                return false;
            // The opponent may have taken the game back while the player was asked.
            if (rules != game.GameData.ExtraRules?.Count || game.Absence is not null)
            {
                if (await gameboardManager.PreloadGame(game, showErrorDialogs: true) is not { } changed)
                    return false;
                simulation = changed;
            }
            State = GameboardEntryState.Gameboard;
            // What is asked for while the player is on another way is dropped.
            await navigationManager.WhenNotNavigating;
            EndWait();
            return await navigationManager.NavigateToAsync(
                NavigationRoute.Gameboard,
                new GameboardNavigationRouteParameters(game)
                {
                    GameSimulation = simulation,
                    BackNavigationParams = mode.FindWayBack(game),
                    ShowChat = showChat,
                    EnteringFromSogScreen = isFirstMeeting || isLedOn,
                    StartingTileRackWord = game
                        is { IsPracticePartnerFavorableHandGame: true, LocalPlayerDidMove: false }
                        ? startingHands.GetTileSorting(game)
                        : null,
                }
            );
        }
        catch (Exception e)
        {
            Log<GameboardEntryCoordinator>.Error(e, "Fatally failed to enter gameboard.");
            return false;
        }
        finally
        {
            EndWait();
            State = GameboardEntryState.Idle;
            CloseOnceRead(Screen).DoNotAwait(Log<GameboardEntryCoordinator>.Instance);
        }
    }

    /// <summary>For the screen on which two players meet.</summary>
    public void AcceptGameInvite()
    {
        if (_invitation?.Game is not GameModel game)
            return;
        game.HasAcceptedInvite = true;
        gamesManager.SaveAndNotifyGame(game);
        _answer?.TrySetResult(StartOfGameResult.Accepted);
    }

    /// <inheritdoc cref="AcceptGameInvite()"/>
    public void DeclineGameInvite()
    {
        if (_invitation is { } invitation)
            movesManager.DeclineGameInvite(invitation).DoNotAwait(Log<GameboardEntryCoordinator>.Instance);
        _answer?.TrySetResult(StartOfGameResult.Declined);
    }

    /// <inheritdoc cref="AcceptGameInvite()"/>
    public void PostponeGame() => _answer?.TrySetResult(StartOfGameResult.NoActionYet);

    private async Task<StartOfGameResult> MeetOpponent(BoardMode mode, GameModel game, GameSimulation simulation)
    {
        State = GameboardEntryState.StartOfGame;
        (_invitation, _answer) = (simulation, new());
        EndWait();
        var before = dialogManager.DialogStack.AllDialogs.ToArray();
        if (mode.OpenStartOfGame(game, this) is not { } dialog)
            return StartOfGameResult.Accepted;
        CloseBehind(dialog, before).DoNotAwait(Log<GameboardEntryCoordinator>.Instance);
        Show(dialog);
        await dialog.WhenLoadComplete;
        if (dialog.SpawnStatus == DialogSpawnStatus.Failed)
            return StartOfGameResult.Accepted;
        var events = new EventSubscriptions();
        events.Add<GamesUpdatedEvent>(ShowEnd);
        // Whoever closes it without an answer leads the player elsewhere.
        await Task.WhenAny(_answer.Task, dialog.WhenClosed);
        events.End();
        PostponeGame();
        var result = await _answer.Task;
        GameEventBus.Instance.Dispatch(new StartOfGameCompleteEvent(game, result));
        return result;

        // The other one has ended it: there is nothing to decide any more, and the board says how.
        void ShowEnd()
        {
            if (
                game is { IsGameOver: true, IsDeclinedByLocalPlayer: false }
                && _answer.TrySetResult(StartOfGameResult.Accepted)
            )
                dialog.Close();
        }
    }

    private void EndWait()
    {
        _wait?.Dispose();
        _wait = null;
    }
}
