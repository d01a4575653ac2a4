/*
 * Owns the board's state machine and turns each change of state into what the screen depends on:
 * whether the board takes input, whether the rack may reload, whether other players' moves are let
 * in, and an event for other listeners. The handlers from CreateStateMachine decide the path: from
 * Inactive through the entry sequence to Idle, then through a move's animation and, after the
 * player's own move, ShowingAd, to Idle again or EndOfGame. Subclasses add handlers and override
 * the rules.
 */
using Lexaloo.Common.States;
using Lexaloo.Simulation;
using static Lexaloo.Board.GameboardUIState;

namespace Lexaloo.Board;

/// <summary>Decides what the board screen does next. The player may act only while it idles.</summary>
public class GameboardUIStateCoordinator : IDisposable
{
    private readonly GameboardContext _context;
    private readonly StateMachine<GameboardUIState> _stateMachine;

    public GameboardUIStateCoordinator(GameboardContext context)
    {
        _context = context;
        TileRackUIStateCoordinator = new TileRackUIStateCoordinator(context.Sounds);
        // A virtual call: _context and the rack's coordinator must be set before it, since the
        // handlers take togglers from both. An override runs before its own class's constructor
        // body, so it can count only on primary constructor parameters and field initializers.
        _stateMachine = CreateStateMachine();
        _stateMachine.StateChanged += StateMachineOnStateChanged;
    }

    public GameboardUIState State => _stateMachine.CurrentState;

    public GameboardUIState PreviousState { get; private set; }

    public GameboardState GameboardState => _context.GameboardState;

    public GameSimulation Simulation => GameboardState.Simulation;

    public TileRackUIStateCoordinator TileRackUIStateCoordinator { get; }

    public IAdsManager? AdsManager => _context.AdsManager;

    protected IGamesManager? GamesManager => _context.GamesManager;

    /// <summary>
    /// When false, IdleState skips its check for an unseen opponent move, both on entering and when
    /// the game ends, and goes by its next-state rule alone.
    /// </summary>
    public virtual bool ShouldAnimateOpponentMoveOnEnterIdle => true;

    public virtual bool IsStateInteractable(GameboardUIState state) => state == Idle;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    internal Task WhenStickerShown() => _context.WhenStickerShown();

    internal DialogController? OpenEndOfGame() => _context.OpenEndOfGame();

    /// <summary>
    /// Saves only when the index differs. With the last turn at 7 and 5 seen, it stores 7, and a
    /// second call returns at once. Without a games manager the game object still changes, but
    /// nothing is saved here.
    /// </summary>
    internal void MarkLastMoveAsSeen()
    {
        if (Simulation.Game is not GameModel game || game.LastSeenMoveIndex == Simulation.LastTurnIndex)
            return;
        game.LastSeenMoveIndex = Simulation.LastTurnIndex;
        GamesManager?.SaveAndNotifyGame(game);
    }

    /// <summary>After the player's last move. The mode lets players play on in peace otherwise.</summary>
    protected internal virtual bool IsAdDue => true;

    protected internal void MarkGameOverAsSeen()
    {
        if (Simulation.Game is not GameModel { HasPlayerSeenGameOver: false } game)
            return;
        game.HasPlayerSeenGameOver = true;
        GamesManager?.SaveAndNotifyGame(game);
    }

    protected virtual StateMachine<GameboardUIState> CreateStateMachine()
    {
        var machine = new StrictStateMachine<GameboardUIState>(
            nameof(GameboardUIStateCoordinator),
            new InactiveState(GameboardState)
        );
        machine.RegisterStateHandler(
            new GameboardBlockedState<GameboardEntryDisabler>(
                AwaitingGameBoardEntrySequence,
                Idle,
                _context.TransitionDisabler
            )
        );
        machine.RegisterStateHandler(LeftWithTheBoard(new IdleState(this)));
        // The player's own move passes through ShowingAd even when no advertisement is due; that
        // state decides, and picks what follows.
        machine.RegisterStateHandler(
            LeftWithTheBoard(
                new GameboardEventState<GameboardTriggerEvent.PostMoveAnimationComplete>(AnimatingMove, ShowingAd)
            )
        );
        machine.RegisterStateHandler(LeftWithTheBoard(new AnimatingOpponentMoveState(this, Idle)));
        machine.RegisterStateHandler(new ShowingAdState(this));
        // A resignation comes here instead of to AnimatingMove, so no advertisement follows it.
        // Idle then checks whether the result has to be shown.
        machine.RegisterStateHandler(
            new GameboardBlockedState<TileAnimationDisabler>(Resigning, Idle, TileRackUIStateCoordinator.TileRackStable)
        );
        machine.RegisterStateHandler(LeftWithTheBoard(new EndOfGameState(this)));
        return machine;
    }

    /// <summary>The state ends when the player leaves the board.</summary>
    protected static StateHandlerBase<GameboardUIState> LeftWithTheBoard(StateHandlerBase<GameboardUIState> handler)
    {
        handler.AddDelegateState(new GameboardUIStateInactiveHandler(handler.State));
        return handler;
    }

    protected virtual void OnStateChanged(StateChangedEventArgs<GameboardUIState> change) { }

    /// <summary>
    /// The subscription ends first, so changes during the machine's disposal aren't handled here.
    /// CanFollow belongs to the context, so OwnMove is enabled again; else a board closed during
    /// AnimatingMove or ShowingAd would keep other players' moves away.
    /// </summary>
    protected virtual void Dispose(bool disposing)
    {
        _stateMachine.StateChanged -= StateMachineOnStateChanged;
        _stateMachine.Dispose();
        _context.CanFollow.Enable(FollowDisabler.OwnMove);
        TileRackUIStateCoordinator.Dispose();
    }

    /// <summary>The player looks at his tiles, and new ones may come.</summary>
    private static bool ShowsRack(GameboardUIState state) =>
        state
            is Idle
                or AnimatingMove
                or AnimatingOpponentMove
                or Thinking
                or DesperateBuy
                or AnimatingSoloSeriesStreak;

    /// <summary>
    /// The togglers and PreviousState are set before OnStateChanged and the event, so subclasses
    /// and listeners find them already fitting the new state.
    /// </summary>
    private void StateMachineOnStateChanged(object? sender, StateChangedEventArgs<GameboardUIState> change)
    {
        PreviousState = change.FromState;
        // With these letters he would lay one more word.
        if (State == DesperateBuy)
            GameboardState.ReloadChangedRack();
        TileRackUIStateCoordinator.CanReload.SetTogglerState(
            ReloadDisabler.UIState,
            ShowsRack(State) && !_stateMachine.IsPassing
        );
        // What came meanwhile leads on from here.
        _context.CanFollow.SetTogglerState(FollowDisabler.OwnMove, State is not (AnimatingMove or ShowingAd));
        GameboardState.Interactable.Value = IsStateInteractable(State);
        OnStateChanged(change);
        GameEventBus.Instance.Dispatch(
            new GameboardUIStateChangedEvent(change.FromState, change.ToState)
            {
                Board = GameboardState,
                IsPassing = _stateMachine.IsPassing,
            }
        );
    }
}
