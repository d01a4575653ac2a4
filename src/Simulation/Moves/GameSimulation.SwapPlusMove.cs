/*
 * Exchanges rack tiles as a step within a turn and writes the record of that step. Unlike a
 * SwapMove it leaves the count of non-scoring moves alone and advances only partially, so the
 * player can still move. Apply keeps both the ids given up and the tiles drawn, and
 * CreatePartialMoveData reads them afterwards.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    /// <summary>A power-up: swaps tiles and keeps the turn.</summary>
    public sealed class SwapPlusMove : ISimulationMove
    {
        private readonly List<GameboardTile> _tiles;
        private string _tileIds = "";

        public SwapPlusMove(IEnumerable<GameboardTile> sourceTiles) => _tiles = [.. sourceTiles];

        /// <summary>
        /// A step without metadata hands null to FindSwappedTiles.
        /// </summary>
        public SwapPlusMove(PartialMoveData partialMove, GameSimulation simulation) =>
            _tiles = simulation.FindSwappedTiles(partialMove.Metadata?.TileIds);

        public IReadOnlyList<GameboardTile> Tiles => _tiles;

        /// <summary>The tiles drawn in exchange.</summary>
        public IReadOnlyList<GameboardTile> TilesSwappedIn { get; private set; } = [];

        public bool Apply(GameSimulation simulation)
        {
            simulation.CheckBoostsOfNewTurn();
            var player = simulation.UserWhoseTurnItIs;
            // Taken before the exchange, since the record lists the tiles given up.
            _tileIds = simulation.WriteTileIds(_tiles);
            // Only a super score game asks for boosts to be kept; a SwapMove strips them instead.
            if (!simulation.ExchangeTiles(_tiles, keepsBoosts: simulation.IsSuperScoreGame, out var drawn))
            {
                simulation.SetOutOfSync("Tile exchanged in swap plus move was not in the player's rack");
                return false;
            }
            // Set only after a successful exchange; the record lists these tiles in super score
            // games alone.
            TilesSwappedIn = drawn;
            simulation._moveHistories.Add(
                new MoveHistory
                {
                    MoveType = MoveType.SwapPlus,
                    PlayerIndex = player,
                    SwappedPieces = Tiles,
                }
            );
            simulation.CheckApplyUpgradeLetterAbilityToRackOf(player);
            simulation._gameModeVersion = TileSwapPlusVersion;
            simulation.AdvanceMove(partial: true);
            return true;
        }

        /// <summary>The record of the step, once it has been applied.</summary>
        public PartialMoveData CreatePartialMoveData(GameSimulation simulation, string type) =>
            new()
            {
                BoardChecksum = simulation.BoardChecksum,
                Type = type,
                Metadata = new PartialMoveMetadata
                {
                    TileIds = _tileIds,
                    NewTileIds = simulation.IsSuperScoreGame ? simulation.WriteTileIds(TilesSwappedIn) : null,
                },
            };
    }
}
