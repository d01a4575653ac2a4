/*
 * Chooses which popup triggers a board sends, and when. A state change is turned into a moment by
 * the state the board has left; the moment is held until the helpers are ready, then sent after a
 * short wait or once the board has opened. A staged move that is valid takes its own path, through
 * TellOfWord. The two counters serve as stamps: a wait notes the number, and sends nothing if it
 * has moved on meanwhile. Dispose ends the waits, the subscriptions and any suppression of popups.
 */
using Brisko.Core.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Board.GameboardUIState;

namespace Lexaloo.Board;

/// <summary>
/// Tells of the moments at a board at which popups may show, once the player's helpers are known. It tells once that the
/// board is there, and once that a good word lies on it. What comes late waits while a move is shown, or the player is asked
/// for a square.
/// </summary>
internal sealed class GameboardPopupMoments
    : IDisposable,
        IEventSubscriber<GameboardUIStateChangedEvent>,
        IEventSubscriber<GameboardStagedMoveUpdatedEvent>
{
    private const string EnterGameboard = "OnEnterGameboard";
    private const string ValidMovePlaced = "OnValidMovePlaced";
    private const string AfterTurn = "OnAfterTurn";
    private const string NoPopupsReason = "BoardBusy";

    // Whoever still lays tiles has no eye for anything else.
    private static readonly TimeSpan TilesRest = TimeSpan.FromSeconds(2);

    // A fast opponent's answer is on its way.
    private static readonly TimeSpan ScreenRests = TimeSpan.FromSeconds(0.5);

    private readonly GameboardState _state;
    private readonly PopupEventsTriggersManager _triggers;
    private readonly PopupManager _popups;
    private readonly IReadOnlyObservable<bool> _areHelpersReady;
    private readonly Func<Task> _whenBoardOpened;
    /// <summary>
    /// Holds what went out through Tell, which sends a moment once per instance. TellAfterMove goes
    /// past it, so moments after a move can repeat.
    /// </summary>
    private readonly HashSet<string> _told = [];
    private readonly EventSubscriptions _events = new();
    /// <summary>
    /// The one moment that waits for the helpers, or null. The next state change of this board
    /// replaces or clears it.
    /// </summary>
    private string? _moment;
    private int _changes;
    private int _placements;
    private bool _isMoveShown;
    private bool _isAskedForSquare;
    /// <summary>
    /// What the popup manager was last told, so that it hears of changes only.
    /// </summary>
    private bool _isSuppressing;
    private bool _isOver;

    public GameboardPopupMoments(
        GameboardState state,
        PopupEventsTriggersManager triggers,
        PopupManager popups,
        IReadOnlyObservable<bool> areHelpersReady,
        Func<Task> whenBoardOpened
    )
    {
        (_state, _triggers, _popups) = (state, triggers, popups);
        (_areHelpersReady, _whenBoardOpened) = (areHelpersReady, whenBoardOpened);
        areHelpersReady.Changed += HandleHelpers;
        _events.Add<GameboardUIStateChangedEvent>(this);
        _events.Add<GameboardStagedMoveUpdatedEvent>(this);
    }

    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (eventData.Board != _state)
            return;
        // Counted on each state change of this board, so that a TellAfterMove still waiting from
        // an earlier one gives up.
        _changes++;
        _isMoveShown = eventData.NextState is AnimatingMove or AnimatingOpponentMove or ShowingAd;
        Suppress();
        // A moment needs a board at Idle. Any other state drops one that still waits for the
        // helpers.
        _moment = eventData.NextState == Idle ? FindMoment(eventData.PreviousState) : null;
        TellWhenReady();
    }

    public void OnEvent(GameboardStagedMoveUpdatedEvent eventData)
    {
        // Drags and bad placements count too. If a valid word lies at 0 s and a tile moves at 1.5
        // s, the first wait ends at 2 s with an old number and stays silent.
        _placements++;
        if (
            eventData is
            { IsTileDragging: false, NewMoveInfo: { State: StagedMoveState.ValidPlacement, InvalidWordsCount: 0 } }
        )
            TellOfWord().DoNotAwait(Log<GameboardPopupMoments>.Instance);
    }

    public void HandleChoice(bool isAskedForSquare)
    {
        _isAskedForSquare = isAskedForSquare;
        Suppress();
    }

    public void Dispose()
    {
        // Has to be set before Suppress, which then lifts a suppression whatever the two flags
        // say.
        _isOver = true;
        Suppress();
        _areHelpersReady.Changed -= HandleHelpers;
        _events.End();
    }

    private void Suppress()
    {
        var isSuppressing = !_isOver && (_isMoveShown || _isAskedForSquare);
        if (isSuppressing == _isSuppressing)
            return;
        _isSuppressing = isSuppressing;
        _popups.SuppressPopups(isSuppressing, NoPopupsReason);
    }

    private string? FindMoment(GameboardUIState previous)
    {
        var simulation = _state.Simulation;
        // On entry, an unseen opponent move yields nothing here unless all users are local; if its
        // animation then leads to Idle, the second arm speaks. After an ad, a partial last move
        // yields nothing.
        return previous switch
        {
            AwaitingGameBoardEntrySequence
                when !MoveUtils.HasUnSeenOpponentMove(simulation) || simulation.AreAllUsersLocalUser => EnterGameboard,
            AnimatingOpponentMove => simulation.Game is GameModel { IsSoloSeries: true }
                ? "OnAfterSoloBotMove"
                : EnterGameboard,
            ShowingAd when simulation.LastMoveHistory is { MoveType: var last } && !MoveUtils.IsPartialMove(last) =>
                AfterTurn,
            TransitioningBoard => AfterTurn,
            _ => null,
        };
    }

    private void HandleHelpers(object? sender, EventArgs? e) => TellWhenReady();

    private void TellWhenReady()
    {
        // Called by state changes and by the helpers; whichever comes last finds both conditions
        // met.
        if (_moment is not { } moment || !_areHelpersReady.Value)
            return;
        // Cleared before sending, so that another change of the helpers can't send it twice.
        _moment = null;
        if (moment == EnterGameboard)
            TellOfBoard().DoNotAwait(Log<GameboardPopupMoments>.Instance);
        else
            TellAfterMove(moment).DoNotAwait(Log<GameboardPopupMoments>.Instance);
    }

    private async Task TellAfterMove(string moment)
    {
        var before = _changes;
        await TaskUtil.Delay(ScreenRests);
        if (!_isOver && before == _changes)
            _triggers.TrySendTrigger(moment);
    }

    private async Task TellOfWord()
    {
        var before = _placements;
        await TaskUtil.Delay(TilesRest);
        if (!_isOver && before == _placements)
            Tell(ValidMovePlaced);
    }

    private async Task TellOfBoard()
    {
        // State changes during this wait don't matter, only the end does; two waits that overlap
        // still send once, through _told.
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
