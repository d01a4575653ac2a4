/*
 * Chooses the move that the line about the last turn speaks of, and derives the text key, name and
 * numbers from it. Update makes the choice and announces everything. It runs at the start, on
 * changes of the simulation, when an opponent's animation completes and when the board leaves a
 * thinking or animating state. While an opponent's word is still to be animated, _isWordToCome
 * makes the line tell of the turn before, so that nothing is given away early.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Who played what last. An opponent's word is told of once it lies on the board.</summary>
public sealed class LastMoveInfoViewModel
    : BoardPartViewModel,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<CompletedOpponentMoveAnimationEvent>
{
    private MoveHistory? _lastMove;
    /// <summary>
    /// The turn that was the last one played when an opponent's animation completed; -1 until then.
    /// </summary>
    private int _landedTurn = -1;
    private bool _isWordToCome;

    public MoveType LastMoveType => _lastMove?.MoveType ?? MoveType.Unknown;

    /// <summary>Of the opponent; of his own moves the player is told in another way.</summary>
    public string LastPlayedUserName =>
        IsByLocalPlayer && !SaysWhyItEnded ? "" : ModelRoot.GameUIManager.NameOpponent(Game);

    /// <summary>
    /// Is also false while there is no last move.
    /// </summary>
    public bool IsByLocalPlayer => _lastMove is { PlayerIndex: var player } && player == Simulation?.LocalPlayerIndex;

    public string LastPlayedWord => _lastMove?.MainWordMade ?? "";
    public int LastPlayedMovePoints => _lastMove?.Score ?? 0;
    public int NumTilesSwapped => _lastMove?.SwappedPieces.Count ?? 0;
    public SimulationState CurrentSimulationState => Simulation?.SimulationState ?? SimulationState.Unknown;

    /// <summary>
    /// Stays None while a word is to come, else the end of the game would be told before the word
    /// that brought it.
    /// </summary>
    public GameOverReason GameOverReason =>
        _isWordToCome ? GameOverReason.None : Simulation?.GameOverReason ?? GameOverReason.None;

    public string TextPackage => SaysWhyItEnded ? LocMain.Package : "Gameboard";

    /// <summary>Which sentence tells it; none before the first move.</summary>
    public string TextKey =>
        SaysWhyItEnded
            ? GameListUIUtils.GetResultKey(Game!)
            : LastMoveType switch
            {
                _ when Simulation?.HasEndedWithoutWord == true => "gb_ended_without_word",
                MoveType.Play when IsByLocalPlayer => "gb_last_move_played_you",
                // Nobody plays against him there.
                MoveType.Play when Simulation?.Game.GameType is GameType.DailyChallenge or GameType.OneWord =>
                    "gb_lay_one_word",
                MoveType.Play => "gb_last_move_played",
                MoveType.Swap when NumTilesSwapped == 1 => IsByLocalPlayer
                    ? "gb_last_move_swapped_one_you"
                    : "gb_last_move_swapped_one",
                MoveType.Swap => IsByLocalPlayer ? "gb_last_move_swapped_you" : "gb_last_move_swapped",
                MoveType.SwapPlus => "gb_last_move_swap_plus_you",
                MoveType.Pass => IsByLocalPlayer ? "gb_last_move_passed_you" : "gb_last_move_passed",
                MoveType.Resign => IsByLocalPlayer ? "gb_last_move_resigned_you" : "gb_last_move_resigned",
                _ => CurrentSimulationState == SimulationState.PlayersTurn && !_isWordToCome
                    ? "gb_first_move_you"
                    : "gb_first_move",
            };

    /// <summary>
    /// The name, the package and the key all depend on this one test, so they switch together.
    /// </summary>
    private bool SaysWhyItEnded => GameOverReason.NeedsSaying() && Game is not null;

    public void OnEvent(SimulationChangedEvent eventData)
    {
        // An opponent of this device has moved before the player may see it.
        if (
            eventData.Simulation == Simulation
            && Gameboard?.CurrentState is not (GameboardUIState.Thinking or GameboardUIState.ThinkingOffline)
        )
            Update();
    }

    public void OnEvent(CompletedOpponentMoveAnimationEvent eventData)
    {
        // Must be set before Update, which compares it with the last played turn to see that the
        // word has landed.
        _landedTurn = Simulation!.LastPlayedTurnIndex;
        Update();
    }

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        // Catches up on the simulation changes that OnEvent passed over while the opponent was
        // thinking.
        if (
            change.PreviousState
            is GameboardUIState.Thinking
                or GameboardUIState.ThinkingOffline
                or GameboardUIState.AnimatingOpponentMove
        )
            Update();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<CompletedOpponentMoveAnimationEvent>(this);
        // The move stays the same when users change, so only the name is announced.
        Events.Add<UsersUpdatedEvent>(() => NotifyPropertyChanged(nameof(LastPlayedUserName)));
        Update();
    }

    private void Update()
    {
        // Without a simulation the earlier choice stays and nothing is announced.
        if (Simulation is not { } simulation)
            return;
        // If turn 5 was played last and _landedTurn is 4, the word may be still to come; once
        // _landedTurn is 5 it no longer is.
        _isWordToCome =
            Gameboard!.Coordinator?.ShouldAnimateOpponentMoveOnEnterIdle == true
            && simulation.LastPlayedTurnIndex != _landedTurn
            && MoveUtils.HasUnSeenOpponentMove(simulation);
        // Of what a player does within his turn only new tiles are worth a line.
        _lastMove =
            _isWordToCome
                ? simulation
                    .MoveHistories.Where(static one => !MoveUtils.IsPartialMove(one.MoveType))
                    .SkipLast(1)
                    .LastOrDefault()
            : simulation.LastMoveHistory is { MoveType: MoveType.SwapPlus } swap
            && CurrentSimulationState == SimulationState.PlayersTurn
                ? swap
            : simulation.LastTurnMoveHistory;
        // While a word is to come, partial moves are left out and the newest of the rest is
        // skipped: of A, B and C it tells of B. If there is only one, _lastMove is null, and the
        // getters fall back to Unknown, empty text or 0.
        NotifyEverything();
    }
}
