/*
 * Adds score boosts to rack tiles and, for fire tiles, counts the boost down and removes it. Apply
 * writes the history entry, boosts each tile according to BoostType and, for
 * BoostType.PostMoveFireTile, registers the move in the simulation's _limitedTurnBoostedMoves.
 * From then on the move keeps state: _fireTiles and _lastTurnActive tell ValidateLimitedBoost
 * which tiles to look at and for how long, and PassOn updates the list when a boost goes to
 * another tile. The other boosts have no countdown here.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    /// <summary>Adds points to tiles in a rack.</summary>
    public sealed class TileBoostMove : ISimulationMove
    {
        /// <summary>
        /// The step a new fire tile starts with, and the ceiling during the countdown.
        /// </summary>
        private const int FireTileAnimationMaxStep = 4;

        private readonly List<GameboardTile> _tiles;

        // Those that have the boost now: a swap may have passed it on.
        private readonly List<GameboardTile> _fireTiles = [];

        // The last turn in which a fire tile keeps its boost.
        private int _lastTurnActive;

        public TileBoostMove(IEnumerable<GameboardTile> tiles, BoostType boostType)
        {
            _tiles = [.. tiles];
            BoostType = boostType;
        }

        /// <summary>Reads a step; ids that are not in the rack are left out.</summary>
        public TileBoostMove(PartialMoveData partialMove, GameSimulation simulation, BoostType boostType)
        {
            // The steps after a move come when the turn has already passed on.
            var turnsBack = boostType is BoostType.Streaks or BoostType.Powerup or BoostType.SuperAbility ? 0 : 1;
            // With two players and the turn at 0, a turnsBack of 1 gives (0 + 1) % 2 = 1, the
            // player who has just moved.
            var player = (simulation.UserWhoseTurnItIs + turnsBack) % simulation.PlayerCount;
            _tiles = [.. simulation.FindTiles(partialMove.Metadata?.TileIds, player).OfType<GameboardTile>()];
            BoostType = boostType;
        }

        public BoostType BoostType { get; }
        public IReadOnlyList<GameboardTile> Tiles => _tiles;

        public bool Apply(GameSimulation simulation)
        {
            simulation._moveHistories.Add(
                new MoveHistory
                {
                    MoveType = GetMoveType(),
                    PlayerIndex = simulation.UserWhoseTurnItIs,
                    BoostedPieces = Tiles,
                }
            );
            foreach (var tile in _tiles)
                Boost(tile, simulation);
            if (BoostType == BoostType.PostMoveFireTile)
            {
                // A list of its own, so that PassOn can change who holds the boost without
                // touching the tiles the record names.
                _fireTiles.AddRange(_tiles);
                simulation._limitedTurnBoostedMoves.Add(this);
            }
            simulation.AdvanceMove(partial: true);
            return true;
        }

        /// <summary>The record of the step, once it has been applied.</summary>
        public PartialMoveData CreateMoveData(GameSimulation simulation, string partialMoveType) =>
            new()
            {
                BoardChecksum = simulation.BoardChecksum,
                Type = partialMoveType,
                Metadata = new PartialMoveMetadata { TileIds = simulation.WriteTileIds(_tiles) },
            };

        /// <summary>Counts a fire tile's boost down, and takes it back from an unplayed tile when its time is up.</summary>
        internal void ValidateLimitedBoost(GameSimulation simulation)
        {
            // Rounds up to whole rounds of turns. With _lastTurnActive 15 and two players, a
            // LastTurnIndex of 12 gives (15 - 12 - 1) / 2 = 1, 15 gives -0.5 and so 0, and 16
            // gives -1, which ends the boost. Worked out before the loop, because a removal calls
            // GetFireTileBoostAmount, which moves _lastTurnActive.
            var turnsLeft = (int)
                MathF.Ceiling((float)(_lastTurnActive - simulation.LastTurnIndex - 1) / simulation.PlayerCount);
            foreach (var tile in _fireTiles.Where(tile => tile.RoundPlayed == -1))
            {
                // Step 1 marks a boost just taken away and lasts until the next check. Steps of 1
                // or less skip the removal below, so the points are taken off only once.
                if (tile.FireTileBoostStep <= 1)
                    tile.FireTileBoostStep = 0;
                else if (turnsLeft >= 0)
                    tile.FireTileBoostStep = Math.Min(turnsLeft + 2, FireTileAnimationMaxStep);
                else
                {
                    tile.FireTileBoostStep = 1;
                    tile.RemoveLimitedScoreBoost(GetFireTileBoostAmount(simulation));
                }
            }
        }

        internal void PassOn(GameboardTile from, GameboardTile to)
        {
            // Compares by reference, so a tile that merely equals the old one is left alone.
            // Nothing happens when this move has no boost on that tile.
            var index = _fireTiles.FindIndex(tile => ReferenceEquals(tile, from));
            if (index >= 0)
                _fireTiles[index] = to;
        }

        private MoveType GetMoveType() =>
            BoostType switch
            {
                BoostType.Streaks => MoveType.TileBoostStreaks,
                BoostType.Powerup => MoveType.TileBoostPowerup,
                BoostType.SuperAbility or BoostType.PostMoveSuperAbility => MoveType.SuperAbility,
                BoostType.PostMovePowerfulTile => MoveType.PowerfulTile,
                BoostType.PostMoveFireTile => MoveType.FireTile,
                _ => MoveType.None,
            };

        private void Boost(GameboardTile tile, GameSimulation simulation)
        {
            // Missing game data leaves the boost at 0, but the tile is still flagged as boosted.
            var boost = 0;
            var limitedBoost = 0;
            switch (BoostType)
            {
                case BoostType.Streaks:
                    boost = simulation.Game.GameData?.SoloChallengeExtraDataGameData?.SoloStreakBonusAmount ?? 0;
                    tile.IsStreaksTileBoosted = true;
                    break;
                case BoostType.Powerup:
                    boost = simulation.Game.GameData?.PowerupData?.TileBoostPowerupBonusAmount ?? 0;
                    tile.IsPowerupTileBoosted = true;
                    break;
                case BoostType.SuperAbility or BoostType.PostMoveSuperAbility:
                    boost = simulation.SuperScore?.SuperAbility?.BoostedPoints ?? 0;
                    tile.IsSuperAbilityBoosted = true;
                    break;
                case BoostType.PostMovePowerfulTile:
                    boost = simulation.SuperScore?.PowerfulTile?.BoostedPoints ?? 0;
                    tile.IsPowerfulTileBoosted = true;
                    break;
                case BoostType.PostMoveFireTile:
                    // Goes in as a limited boost, so that ValidateLimitedBoost can take it off
                    // again apart from the lasting ones.
                    limitedBoost = GetFireTileBoostAmount(simulation);
                    tile.FireTileBoostStep = FireTileAnimationMaxStep;
                    break;
            }
            // Both boosts count, even the one that adds nothing.
            tile.AddScoreBoost(boost);
            tile.AddLimitedScoreBoost(limitedBoost);
        }

        // Also starts the boost's time anew.
        private int GetFireTileBoostAmount(GameSimulation simulation)
        {
            var fireTile = simulation.SuperScore?.FireTile;
            // A LastTurnIndex of 10 with 3 boosted turns and two players gives 10 + 3 * 2 - 1 =
            // 15. Without a setting, one turn per player is used.
            _lastTurnActive = simulation.LastTurnIndex + (fireTile?.MaxTurnsBoosted ?? 1) * simulation.PlayerCount - 1;
            return fireTile?.BoostedPoints ?? 0;
        }
    }
}
