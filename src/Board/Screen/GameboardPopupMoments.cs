using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Board.GameboardUIState;

namespace Lexaloo.Board;

/// <summary>
/// Tells of the moments at a board at which popups may show, once the player's helpers are known. It tells once that the
/// board is there, and once that a good word lies on it.
/// </summary>
internal sealed class GameboardPopupMoments
    : IDisposable,
        IEventSubscriber<GameboardUIStateChangedEvent>,
        IEventSubscriber<GameboardStagedMoveUpdatedEvent>
{
    private const string EnterGameboard = "OnEnterGameboard";
    private const string ValidMovePlaced = "OnValidMovePlaced";

    private readonly GameboardState _state;
    private readonly PopupEventsTriggersManager _triggers;
    private readonly IReadOnlyObservable<bool> _areHelpersReady;
    private readonly Func<Task> _whenBoardOpened;
    private readonly HashSet<string> _told = [];
    private readonly EventSubscriptions _events = new();
    private string? _moment;
    private bool _isOver;

    public GameboardPopupMoments(
        GameboardState state,
        PopupEventsTriggersManager triggers,
        IReadOnlyObservable<bool> areHelpersReady,
        Func<Task> whenBoardOpened
    )
    {
        (_state, _triggers, _areHelpersReady, _whenBoardOpened) = (state, triggers, areHelpersReady, whenBoardOpened);
        areHelpersReady.Changed += HandleHelpers;
        _events.Add<GameboardUIStateChangedEvent>(this);
        _events.Add<GameboardStagedMoveUpdatedEvent>(this);
    }

    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        _moment = eventData.NextState == Idle ? FindMoment(eventData.PreviousState) : null;
        TellWhenReady();
    }

    public void OnEvent(GameboardStagedMoveUpdatedEvent eventData)
    {
        if (
            eventData is
            { IsTileDragging: false, NewMoveInfo: { State: StagedMoveState.ValidPlacement, InvalidWordsCount: 0 } }
        )
            Tell(ValidMovePlaced);
    }

    public void Dispose()
    {
        _isOver = true;
        _areHelpersReady.Changed -= HandleHelpers;
        _events.End();
    }

    private string? FindMoment(GameboardUIState previous)
    {
        var simulation = _state.Simulation;
        return previous switch
        {
            AwaitingGameBoardEntrySequence
                when !MoveUtils.HasUnSeenOpponentMove(simulation) || simulation.AreAllUsersLocalUser => EnterGameboard,
            AnimatingOpponentMove => simulation.Game is GameModel { IsSoloSeries: true }
                ? "OnAfterSoloBotMove"
                : EnterGameboard,
            ShowingAd
                when simulation.LastMoveHistory is { MoveType: var last }
                    && (!MoveUtils.IsPartialMove(last) || MoveUtils.IsVadevIdevePartialMove(last)) => "OnAfterTurn",
            TransitioningBoard => "OnAfterTurn",
            _ => null,
        };
    }

    private void HandleHelpers(object? sender, EventArgs? e) => TellWhenReady();

    private void TellWhenReady()
    {
        if (_moment is not { } moment || !_areHelpersReady.Value)
            return;
        _moment = null;
        if (moment == EnterGameboard)
            TellOfBoard().DoNotAwait(Log<GameboardPopupMoments>.Instance);
        else
            _triggers.TrySendTrigger(moment);
    }

    private async Task TellOfBoard()
    {
        await _whenBoardOpened();
        if (!_isOver)
            Tell(EnterGameboard);
    }

    private void Tell(string moment)
    {
        if (_told.Add(moment))
            _triggers.TrySendTrigger(moment);
    }
}
