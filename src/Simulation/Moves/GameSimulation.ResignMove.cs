/*
 * Records that a player has resigned, both in the simulation and in its history. The player is
 * fixed when the move is constructed, so Apply and CreateMoveData do not depend on whose turn it
 * is.
 */
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    public sealed class ResignMove : ISimulationMove
    {
        private readonly int _playerWhoResigned;

        /// <summary>
        /// A resignation made here belongs to the local player, whoever's turn it is.
        /// </summary>
        public ResignMove(GameSimulation simulation) => _playerWhoResigned = simulation.LocalPlayerIndex;

        /// <summary>
        /// A recorded one gets its player from the record, not from the turn.
        /// </summary>
        public ResignMove(MoveData moveRecord, GameSimulation simulation) =>
            _playerWhoResigned = simulation.GetPlayerIndexFromMove(moveRecord);

        public bool Apply(GameSimulation simulation)
        {
            simulation._playerWhoResigned = _playerWhoResigned;
            simulation._moveHistories.Add(
                new MoveHistory { MoveType = MoveType.Resign, PlayerIndex = _playerWhoResigned }
            );
            simulation.AdvanceMove(partial: false);
            return true;
        }

        /// <summary>The record of the resignation, once it has been applied.</summary>
        public MoveData CreateMoveData(GameSimulation simulation) =>
            new()
            {
                GameId = simulation.Game.Id ?? 0,
                UserId = simulation.GetUserId(_playerWhoResigned),
                BoardChecksum = simulation.BoardChecksum,
                MoveIndex = simulation.LastTurnIndex,
                FromX = (int)MoveTypeCode.Resign,
            };
    }
}
