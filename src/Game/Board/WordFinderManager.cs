using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Game;

/// <summary>Finds all moves that the player has on the board, beside the game, and tells when it has them.</summary>
public sealed class WordFinderManager : InjectableBase, IEventSubscriber<SimulationChangedEvent>
{
    private readonly GameboardManager _gameboardManager;
    private readonly Func<IEnumerable<IWordSearchStep>> _searchSteps;
    private WordFinderRequest? _pendingRequest;

    public WordFinderManager(GameboardManager gameboardManager, Func<IEnumerable<IWordSearchStep>> searchSteps)
    {
        (_gameboardManager, _searchSteps) = (gameboardManager, searchSteps);
        Init(gameboardManager);
    }

    /// <summary>For the position on the board; none while they are looked for.</summary>
    public AllMovesCollector? PossibleMoves { get; private set; }

    /// <summary>A search of the caller's own.</summary>
    /// <param name="callback">Gets the result; nobody else does.</param>
    /// <param name="thenOnThread">Goes on with the result where it was found.</param>
    /// <param name="throughMove">Looks at the game as it was after so many moves and steps, counted from 0.</param>
    public WordFinderRequest RequestWordFinder(
        GameSimulation simulation,
        MoveVisitor moveCollector,
        Action<WordFinderRequest> callback,
        Action<GameSimulation>? thenOnThread = null,
        int? throughMove = null
    ) => Begin(new WordFinderRequest(simulation, moveCollector, callback, thenOnThread, throughMove));

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != _gameboardManager.GameSimulation)
            return;
        PossibleMoves = null;
        Search(eventData.Simulation);
    }

    /// <summary>For who wants something else of the same moves. Until then the last result counts.</summary>
    public void SearchAgain()
    {
        if (_gameboardManager.GameSimulation is { } simulation)
            Search(simulation);
    }

    protected override void InitializeInternal() => Events.Add<SimulationChangedEvent>(this);

    protected override void DeInitializeInternal() => (_pendingRequest, PossibleMoves) = (null, null);

    private void Search(GameSimulation simulation)
    {
        var moves = new AllMovesCollector();
        IWordSearchStep[] steps = [.. _searchSteps()];
        _pendingRequest = new WordFinderRequest(simulation, moves, OnRequestComplete, searched =>
            Array.ForEach(steps, step => WorkOut(step, searched, moves))
        );
        Begin(_pendingRequest);
    }

    /// <summary>A step that fails keeps the result from nobody else.</summary>
    private static void WorkOut(IWordSearchStep step, GameSimulation simulation, AllMovesCollector moves)
    {
        try
        {
            step.WorkOut(simulation, moves);
        }
        catch (Exception e)
        {
            Log<WordFinderManager>.Error(e, "{0} can't work with what was found", step.GetType().Name);
        }
    }

    private static WordFinderRequest Begin(WordFinderRequest request)
    {
        request.Begin().DoNotAwait(Log<WordFinderManager>.Instance);
        return request;
    }

    // A later change, or another game, has made older results worthless.
    private void OnRequestComplete(WordFinderRequest request)
    {
        if (request != _pendingRequest)
            return;
        _pendingRequest = null;
        if (request.Simulation != _gameboardManager.GameSimulation)
            return;
        PossibleMoves = (AllMovesCollector)request.MoveCollector;
        GameEventBus.Instance.Dispatch(new PossibleMovesChangedEvent(PossibleMoves));
    }
}
