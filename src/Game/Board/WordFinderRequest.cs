using Brisko.Core.QLogger;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Game;

/// <summary>One search for all moves of the player.</summary>
/// <param name="simulation">The game as it is played meanwhile.</param>
/// <param name="moveCollector">Takes the moves, on another thread.</param>
/// <param name="callback">Comes on the engine's thread, unless the search fails.</param>
/// <param name="thenOnThread">Goes on with the result where it was found.</param>
/// <param name="throughMove">Looks at the game as it was after so many moves and steps, counted from 0.</param>
public sealed class WordFinderRequest(
    GameSimulation simulation,
    MoveVisitor moveCollector,
    Action<WordFinderRequest> callback,
    Action<GameSimulation>? thenOnThread = null,
    int? throughMove = null
)
{
    public GameSimulation Simulation => simulation;

    public MoveVisitor MoveCollector => moveCollector;

    public async Task Begin()
    {
        try
        {
            // The move that leads to this search is only now being written into the game's record.
            await Task.Yield();
            // With two blanks there are a hundred thousand moves.
            await GameSimulationFactory.LookAside(
                simulation.Game,
                board =>
                {
                    board.GetAllPossibleMoves(moveCollector, board.LocalPlayerIndex);
                    thenOnThread?.Invoke(board);
                },
                throughMove
            );
            callback(this);
        }
        catch (Exception e)
        {
            Log<WordFinderManager>.Error(e, "{0} {1}", nameof(WordFinderManager), nameof(Begin));
        }
    }
}
