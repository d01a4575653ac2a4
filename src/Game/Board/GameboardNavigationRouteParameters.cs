using Lexaloo.App;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Game;

/// <summary>The game that the board is opened with.</summary>
public sealed class GameboardNavigationRouteParameters(IGameModel gameModel) : NavigationRouteParametersBase
{
    public IGameModel GameModel => gameModel;

    public long? GameId => gameModel.Id;

    /// <summary>Replayed to the last move, when that has happened already.</summary>
    public GameSimulation? GameSimulation { get; set; }

    /// <summary>The player wants to write to the opponent. It ends when he can.</summary>
    public bool ShowChat { get; set; }

    /// <summary>Whether the player comes from the screen on which two players meet.</summary>
    public bool EnteringFromSogScreen { get; set; }

    /// <summary>The first rack is laid out in the order of these letters.</summary>
    public string? StartingTileRackWord { get; init; }
}
