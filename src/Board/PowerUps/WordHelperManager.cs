using System.Runtime.CompilerServices;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>A helper that shows something of the words that the player can play.</summary>
/// <typeparam name="TFound">What it has to show for one position.</typeparam>
public abstract class WordHelperManager<TFound>(
    PowerupModelsReadyDisabler readiness,
    PowerupManager powerups,
    GameboardManager gameboard
)
    : InjectableBase,
        IWordSearchStep,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<PossibleMovesChangedEvent>
    where TFound : class
{
    // What a search found waits here until the search is announced; those that nobody hears of go with their moves.
    private readonly ConditionalWeakTable<AllMovesCollector, TFound> _found = [];

    public bool IsUsable =>
        Found is not null && gameboard.GameboardState is { IsDone: false, Simulation.IsLocalPlayersTurn: true };

    /// <summary>Nobody knows yet whether there is a word to play.</summary>
    public bool IsSearching { get; private set; } = true;

    /// <summary>For the position on the board; none while nobody knows one.</summary>
    protected TFound? Found { get; private set; }

    public void WorkOut(GameSimulation simulation, AllMovesCollector moves)
    {
        if (Find(simulation, moves) is { } found)
            _found.Add(moves, found);
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != gameboard.GameSimulation)
            return;
        var game = gameboard.Game;
        if (
            eventData is { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, IsPartialMove: false }
            && eventData.Simulation.LastMoveHistory is { } move
            && Found is { } found
            && game is not null
            && TurnsOf(game.GameData) is var (turn, plusTurn)
            && game.HasHelpedLastTurn(turn)
        )
            TrackWordPlayed(found, move, isPlus: plusTurn == turn);
        powerups.ResetPowerupModelsReadyToggle(readiness);
        ReadSettings(eventData.Simulation);
        (Found, IsSearching) = (null, true);
        // The word that was found was about other tiles.
        if (eventData.HasSwappedInTurn && game is not null)
            ForgetTurns(game.GameData);
        Show(isVisible: false);
    }

    public void OnEvent(PossibleMovesChangedEvent eventData)
    {
        Found = _found.TryGetValue(eventData.MovesCollector, out var found) ? found : null;
        IsSearching = false;
        powerups.SetPowerupModelsReady(readiness, true);
        Show(isVisible: false);
    }

    protected override void InitializeInternal()
    {
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<PossibleMovesChangedEvent>(this);
    }

    protected override void DeInitializeInternal() => (Found, IsSearching) = (null, true);

    /// <summary>For the searches that follow.</summary>
    protected abstract void ReadSettings(GameSimulation simulation);

    /// <summary>Runs on the search's thread.</summary>
    protected abstract TFound? Find(GameSimulation simulation, AllMovesCollector moves);

    protected abstract void Show(bool isVisible);

    /// <summary>The turns in which the helper was used last, and more of it.</summary>
    protected abstract (int? Turn, int? PlusTurn) TurnsOf(GameDataModel game);

    protected abstract void ForgetTurns(GameDataModel game);

    /// <summary>The player has made a move in a turn in which it had helped.</summary>
    protected abstract void TrackWordPlayed(TFound found, MoveHistory move, bool isPlus);
}
