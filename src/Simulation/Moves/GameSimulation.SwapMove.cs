/*
 * Uses up a whole turn to exchange rack tiles, and writes the record of it. The tiles come from
 * the caller or are looked up from the text of a record. Apply counts the turn as non-scoring,
 * strips the tiles' boosts, has ExchangeTiles do the exchange and advances the game.
 * CreateMoveData reuses the ids that Apply wrote down, so it needs Apply first.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    /// <summary>Gives tiles back for new ones instead of playing.</summary>
    public sealed class SwapMove : ISimulationMove
    {
        private readonly List<GameboardTile> _tiles;
        /// <summary>
        /// Empty until Apply fills it.
        /// </summary>
        private string _tileIds = "";

        public SwapMove(IEnumerable<GameboardTile> tiles) => _tiles = [.. tiles];

        public SwapMove(MoveData moveRecord, GameSimulation simulation) =>
            _tiles = simulation.FindSwappedTiles(moveRecord.Text);

        public IReadOnlyList<GameboardTile> Tiles => _tiles;

        public bool Apply(GameSimulation simulation)
        {
            simulation.CheckBoostsOfNewTurn();
            var player = simulation.UserWhoseTurnItIs;
            simulation.NonScoringMoveCount++;
            // Added before the exchange, so the copied local rack shows the state before it.
            simulation._moveHistories.Add(
                new MoveHistory
                {
                    MoveType = MoveType.Swap,
                    PlayerIndex = player,
                    SwappedPieces = Tiles,
                    LocalPlayerTileRack = [.. simulation.GetLocalPlayerTileRack().Tiles],
                }
            );
            // Written before the exchange, so the record names the tiles as they were given up.
            _tileIds = simulation.WriteTileIds(_tiles);
            // With a bag too small for all of them, some stay in the rack.
            foreach (var tile in _tiles)
                tile.ResetBoost();
            // The exchange fails when a tile is not in the rack, and the turn is then not
            // advanced.
            if (!simulation.ExchangeTiles(_tiles, keepsBoosts: false, out _))
            {
                simulation.SetOutOfSync("Tile exchanged in swap move was not in the player's rack");
                return false;
            }
            simulation.CheckApplySimmerAbilityToRackOf(player);
            simulation.CheckApplyUpgradeLetterAbilityToRackOf(player);
            simulation.AdvanceMove(partial: false);
            return true;
        }

        /// <summary>The record of the swap, once it has been applied.</summary>
        public MoveData CreateMoveData(GameSimulation simulation) =>
            new()
            {
                Id = -1,
                GameId = simulation.Game.Id ?? 0,
                UserId = simulation.GetUserId(simulation.IndexOfPlayerForLastTurn),
                BoardChecksum = simulation.BoardChecksum,
                FromX = (int)MoveTypeCode.Swap,
                MoveIndex = simulation.LastTurnIndex,
                Text = _tileIds,
            };
    }
}
