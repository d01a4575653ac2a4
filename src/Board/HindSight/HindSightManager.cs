/*
 * Finds the words that would have beaten the player's last move and shows them one by one, the
 * best first. A change of the board's simulation drops the old result and, if IsDue, starts a
 * search, whose completion stores the model that ShowNextMove walks through. Show tells the views
 * by HindSightActivatedEvent and sets or ends the BoardHold, so that the opponent's move waits
 * while a word is read. How many words were paid for is kept by game in remote storage.
 */
using Brisko.Schedulers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>Shows the player what would have been better than his last move.</summary>
public sealed class HindSightManager : InjectableBase, IEventSubscriber<SimulationChangedEvent>
{
    /// <summary>However fast the opponent is, so long a word may take to come.</summary>
    private static readonly TimeSpan LongestPayment = TimeSpan.FromSeconds(5);

    /// <summary>Whoever reads or looks for so long has gone. Else the opponent's move waits for his tap.</summary>
    private static readonly TimeSpan LongestReading = TimeSpan.FromSeconds(30);

    private readonly IProtoDatabase _rows;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly WordFinderManager _wordFinder;
    private readonly DictionaryFolder _dictionaries;
    private readonly BoardHold _hold;
    private readonly RemoteStorageFacade<RemoteStorageModel.Helpers> _remote;
    /// <summary>
    /// The one request whose answer still counts. OnRequestComplete drops any other, so a late
    /// answer can't bring back words for an earlier position.
    /// </summary>
    private WordFinderRequest? _pendingRequest;
    private HindSightModel? _model;
    /// <summary>
    /// Place in FilteredMoves of the word shown last, -1 before the first. Hide leaves it alone, so
    /// the next tap goes on to the following word.
    /// </summary>
    private int _filteredMoveIndex = -1;

    public HindSightManager(
        IProtoDatabase rows,
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games,
        WordFinderManager wordFinder,
        DictionaryFolder dictionaries,
        RemoteStorageManager remoteStorage,
        Scheduler scheduler
    )
    {
        (_rows, _powerups, _gameboard) = (rows, powerups, gameboard);
        (_games, _wordFinder, _hold) = (games, wordFinder, new BoardHold(gameboard, scheduler));
        _dictionaries = dictionaries;
        _remote = remoteStorage.Facade<RemoteStorageModel.Helpers>();
        Init(powerups, gameboard, games, wordFinder, remoteStorage);
    }

    /// <summary>For the player's last move, as long as the opponent hasn't answered.</summary>
    public HindSightResult ResultState => _model?.ResultState ?? HindSightResult.Invalid;

    /// <summary>A better word lies over the board.</summary>
    public bool IsHindSightVisible { get; private set; }

    /// <summary>
    /// Without a model the comparison is with null and gives false. With three words, index 1 still
    /// has one to come (2 &lt; 3) and index 2 has none.
    /// </summary>
    public bool HasMoreMoves => _filteredMoveIndex + 1 < _model?.FilteredMoves.Count;

    /// <summary>By game.</summary>
    public IDictionary<long, SeenWords> Seen => _remote.Model.BetterWords;

    /// <summary>The player has just played a word in an ordinary game.</summary>
    public bool IsAfterWord =>
        _gameboard.GameSimulation
            is { Game.GameType: GameType.Classic, IsLocalPlayersTurn: false, LastMoveHistory.MoveType: MoveType.Play };

    /// <summary>Spends one, or buys it, and shows the next word. Those that he has seen cost nothing.</summary>
    public async Task<PowerupUse> ShowNextMove()
    {
        if (_model is not { } model || !HasMoreMoves || _gameboard.GameSimulation is not { Game.Id: { } id } simulation)
            return PowerupUse.NotNow;
        var (turn, next) = (simulation.LastTurnIndex + 1, _filteredMoveIndex + 1);
        // Set before the payment, so that the opponent's move can't end the word meanwhile. Show
        // puts the longer time in its place; if nothing is used, the return below leaves this one
        // to run out.
        _hold.For(LongestPayment);
        // A new model starts again at -1, so words already paid for can come round once more. With
        // a Count of 2 for this turn, indexes 0 and 1 are shown at no cost and index 2 is charged.
        // An entry from another turn doesn't count.
        if (!Seen.TryGetValue(id, out var seen) || seen.Turn != turn || seen.Count <= next)
        {
            // Read before the await, so that Track reports how this use was paid even if the free
            // time ends meanwhile.
            var isFree = _powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.HindSight);
            var use = await _powerups.UseOrBuy(PowerupType.HindSight);
            if (use != PowerupUse.Used)
                return use;
            Track(model.FilteredMoves[next], isFree);
            // Drops the entries of games that are unknown or no longer active, so that they don't
            // pile up in storage. ToArray ends the walk over the keys before the first is removed.
            foreach (var gone in Seen.Keys.Where(game => _games.GetGame(game) is not { IsActive: true }).ToArray())
                Seen.Remove(gone);
            Seen[id] = new SeenWords(turn, next + 1);
        }
        // The board may have changed during the payment, and the word would then lie on the wrong
        // position. The use is spent and recorded all the same, hence Used.
        if (_model != model)
            return PowerupUse.Used;
        _filteredMoveIndex = next;
        Show(model.FilteredMoves[next]);
        return PowerupUse.Used;
    }

    public void Hide() => Show(null);

    /// <summary>The player reads what it does, and may want to try it.</summary>
    public void HandleHint(bool isOpen)
    {
        // Closing the hint leaves the hold alone while a word shows or a payment runs, because
        // those still need it.
        if (isOpen && HasMoreMoves)
            _hold.For(LongestReading);
        else if (!isOpen && !IsHindSightVisible && !_powerups.IsPayingFor(PowerupType.HindSight))
            _hold.End();
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        var simulation = eventData.Simulation;
        if (simulation != _gameboard.GameSimulation)
            return;
        // Each path below has to set this toggle again: at once when no search is due, otherwise
        // in OnRequestComplete.
        _powerups.ResetPowerupModelsReadyToggle(PowerupModelsReadyDisabler.HindsightModel);
        (_pendingRequest, _model, _filteredMoveIndex) = (null, null, -1);
        // Comes after the fields are cleared, because listeners read HasMoreMoves and ResultState
        // during the event.
        Hide();
        if (!IsDue(simulation))
        {
            _powerups.SetPowerupModelsReady(PowerupModelsReadyDisabler.HindsightModel, true);
            return;
        }
        // The model takes the board, rack and score as they are now, while Calculate waits for the
        // collected moves. The search gets the index before the last move, as it looks for what
        // could have been played instead. Without a config row one word is shown.
        var (model, moves) = (new HindSightModel(simulation), new AllMovesCollector());
        var most = _rows.GetDataByTypeAndId<ProtoHindSightSettings>("hindsight_config")?.MaxMovesToShow ?? 1;
        _pendingRequest = _wordFinder.RequestWordFinder(
            simulation,
            moves,
            request => OnRequestComplete(request, model),
            board => model.Calculate(moves.Moves, most, _dictionaries.ImpoliteWordsOf(board.Game.Language)),
            simulation.LastMoveIndex - 1
        );
    }

    protected override void InitializeInternal() => Events.Add<SimulationChangedEvent>(this);

    protected override void DeInitializeInternal() =>
        (_pendingRequest, _model, _filteredMoveIndex, IsHindSightVisible) = (null, null, -1, false);

    private static bool IsDue(GameSimulation simulation) =>
        simulation is { IsLocalPlayersTurn: false, IsGameOver: false }
        && GameMode.Of(simulation.Game.GameType).HasHindSight
        && simulation.LastTurnMoveHistory is { MoveType: MoveType.Play or MoveType.Swap };

    private void OnRequestComplete(WordFinderRequest request, HindSightModel model)
    {
        if (request != _pendingRequest)
            return;
        (_pendingRequest, _model) = (null, model);
        _powerups.SetPowerupModelsReady(PowerupModelsReadyDisabler.HindsightModel, true);
        // No word is visible at this point. The event that Hide sends is what makes
        // HindSightButtonViewModel read the new model.
        Hide();
    }

    private void Track(PossibleMove move, bool isFree)
    {
        // Track runs before Show, so this still tells whether an earlier word lies on the board.
        // Stepping from one visible word to the next counts no second activation.
        if (!IsHindSightVisible)
            HindSightTaxonomy.TrackHindsightActivated(
                isFree
                    ? _powerups.GetTimeLeftInSeconds(PowerupType.HindSight)
                    : _powerups.GetRemainingUses(PowerupType.HindSight)
            );
        if (!isFree)
        {
            HindSightTaxonomy.TrackHindsightSpend();
            return;
        }
        TimedPowerupTaxonomy.TrackUsed(PowerupType.HindSight);
        TimedPowerupTaxonomy.TimedHindsightPostUsedExtraDetails(
            _gameboard.GameSimulation?.LastMoveHistory?.Score ?? 0,
            move.Score,
            move.Word.Length
        );
    }

    private void Show(PossibleMove? move)
    {
        // Set before the event goes out, since listeners such as the button read it while they
        // handle the event.
        IsHindSightVisible = move is not null;
        GameEventBus.Instance.Dispatch(new HindSightActivatedEvent(move));
        if (IsHindSightVisible)
            _hold.For(LongestReading);
        else
            _hold.End();
    }
}
