/*
 * Takes the place of the move sender in the board tests: a supported commit turns its move into
 * MoveData, using the simulation it was made in, and Keep appends that to the record given to the
 * constructor. A test that builds its state on the same record finds the moves there in the order
 * they were played.
 */
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Game;

/// <summary>Keeps in the game's record what would be sent to the back end.</summary>
internal sealed class KeptMoves(GameRecord record) : IMovesManager
{
    public void Commit(GameSimulation.NormalMove move, GameSimulation simulation) =>
        Keep(move.CreateMoveData(simulation));

    public void Commit(GameSimulation.PassMove move, GameSimulation simulation) =>
        Keep(move.CreateMoveData(simulation));

    public void Commit(GameSimulation.ResignMove move, GameSimulation simulation) =>
        Keep(move.CreateMoveData(simulation));

    public void Commit(GameSimulation.SwapMove move, GameSimulation simulation) =>
        Keep(move.CreateMoveData(simulation));

    public void Commit(GameSimulation.SwapPlusMove move, GameSimulation simulation) =>
        throw new NotSupportedException();

    public void Commit(GameSimulation.TileBoostMove move, GameSimulation simulation) =>
        throw new NotSupportedException();

    /// <summary>
    /// Ignores the game and the game-over flag and reports success at once, as if an answer had
    /// come.
    /// </summary>
    public Task<bool> SendMove(GameModel game, MoveData move, bool sendGameOverMove)
    {
        Keep(move);
        return Task.FromResult(true);
    }

    private void Keep(MoveData move) => record.Moves.Add(move);
}
