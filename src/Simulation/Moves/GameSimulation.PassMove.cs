/*
 * Carries out a turn in which nothing is played, and writes its record. Apply counts the turn as
 * non-scoring, adds a history entry and hands over to AdvanceMove. CreateMoveData is meant for
 * afterwards, when the passer is the player of the last turn rather than the one to move.
 */
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    public sealed class PassMove : ISimulationMove
    {
        public bool Apply(GameSimulation simulation)
        {
            simulation.CheckBoostsOfNewTurn();
            // Swaps raise this count too, and a play sets it back to zero.
            simulation.NonScoringMoveCount++;
            simulation._moveHistories.Add(
                new MoveHistory
                {
                    MoveType = MoveType.Pass,
                    PlayerIndex = simulation.UserWhoseTurnItIs,
                    LocalPlayerTileRack = [.. simulation.GetLocalPlayerTileRack().Tiles],
                }
            );
            simulation.CheckApplySimmerAbilityToRackOf(simulation.UserWhoseTurnItIs);
            simulation.AdvanceMove(partial: false);
            return true;
        }

        /// <summary>The record of the pass, once it has been applied.</summary>
        public MoveData CreateMoveData(GameSimulation simulation) =>
            new()
            {
                GameId = simulation.Game.Id ?? 0,
                UserId = simulation.GetUserId(simulation.IndexOfPlayerForLastTurn),
                BoardChecksum = simulation.BoardChecksum,
                MoveIndex = simulation.LastTurnIndex,
            };
    }
}
