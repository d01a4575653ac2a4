using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Simulation;

/// <summary>
/// The way of a tile from the bag to a rack and back. Every draw takes one number of the game's generator, so that a
/// draw too many or too few on one device would change all later ones.
/// </summary>
public sealed partial class GameSimulation
{
    // No game has as many; a record that asks for more would only fill the memory.
    private const int MaxTileCount = 1000;

    /// <summary>The next number of the game's generator.</summary>
    public uint NextRandomValue() => _random.RandInt32();

    /// <summary>Appends new tiles to the bag; a tile's id is its place in it.</summary>
    public void CreateAndAddLetter(byte letterIndex, int score, int count)
    {
        if (count > MaxTileCount - RemainingTileBag.Tiles.Count)
        {
            SetOutOfSync($"Tile bag would hold more than {MaxTileCount} tiles");
            return;
        }
        for (var i = 0; i < count; i++)
            RemainingTileBag.AddTile(new GameboardTile(RemainingTileBag.Tiles.Count, letterIndex, score));
    }

    private void FillTileBag()
    {
        if (RelevantRules(SimulationRuleFeature.TileBagSetUp).Exists(rule => rule.SetUpInitialLetterBag(this)))
            return;
        for (var i = 0; i < TileBagLanguage.GetNumLetters(); i++)
        {
            var letter = TileBagLanguage.GetLetterByTileBagOrder(i);
            CreateAndAddLetter(letter.WordIndex, letter.Points, letter.GetCount(Game.SimulationType));
        }
    }

    /// <summary>Fills the racks, as far as the bag allows.</summary>
    private void AddTilesForPlayers()
    {
        var localPlayer = LocalPlayerIndex;
        for (var player = 0; player < PlayerCount; player++)
        {
            var rack = _tileRackForPlayers[player];
            while (rack.Tiles.Count < GameSpec.RackSize && GetIndexOfNextTileToDraw() is var index and not -1)
            {
                var tile = TakeTileFromBag(index);
                if (player == localPlayer)
                {
                    CheckApplyUpgradeLetterAbility(tile);
                    CheckApplySimmerAbility(tile);
                }
                rack.AddTile(tile);
            }
        }
    }

    private int GetIndexOfNextTileToDraw()
    {
        var tileCount = RemainingTileBag.Tiles.Count;
        if (tileCount == 0)
            return -1;
        foreach (var rule in RelevantRules(SimulationRuleFeature.TileBag))
        {
            var index = rule.GetIndexOfNextTileToDraw(this);
            if ((uint)index < (uint)tileCount)
                return index;
            if (index >= tileCount)
                Assert(false, $"Index out of range in GetIndexOfNextTileToDraw: {index} >= {tileCount}");
            Assert(index == -1, $"Index out of range in GetIndexOfNextTileToDraw: {index} < -1");
        }
        return -1;
    }

    /// <summary>Swaps tiles of the player whose turn it is; false when the rack does not hold each of them.</summary>
    /// <param name="keepsBoosts">Each drawn tile takes over the boosts of the one it replaces.</param>
    private bool ExchangeTiles(IReadOnlyList<GameboardTile> tiles, bool keepsBoosts, out List<GameboardTile> drawn)
    {
        drawn = [];
        var rack = _tileRackForPlayers[UserWhoseTurnItIs];
        if (
            tiles.DistinctBy(tile => tile.TileBagIndex).Count(tile => rack.TileById(tile.TileBagIndex) != null)
            < tiles.Count
        )
            return false;

        var count = Math.Min(tiles.Count, RemainingTileBag.Tiles.Count);
        // Drawn first, so that no tile comes straight back.
        for (var i = 0; i < count; i++)
        {
            var tile = TakeTileFromBag((int)(NextRandomValue() % (uint)RemainingTileBag.Tiles.Count));
            if (keepsBoosts)
                TakeOverBoosts(tile, tiles[i]);
            drawn.Add(tile);
        }
        foreach (var tile in tiles.Take(count))
        {
            rack.RemoveTile(tile.TileBagIndex);
            ReturnTileToBag(tile);
        }
        foreach (var tile in drawn)
            rack.AddTile(tile);
        return true;
    }

    private void TakeOverBoosts(GameboardTile tile, GameboardTile from)
    {
        foreach (var move in _limitedTurnBoostedMoves)
            move.PassOn(from, tile);
        tile.BoostPoints = from.BoostPoints;
        tile.LimitedBoostPoints = from.LimitedBoostPoints;
        tile.FireTileBoostStep = from.FireTileBoostStep;
        tile.IsPowerfulTileBoosted = from.IsPowerfulTileBoosted;
        tile.IsSuperAbilityBoosted = from.IsSuperAbilityBoosted;
    }

    private GameboardTile TakeTileFromBag(int index)
    {
        var tile = RemainingTileBag.Tiles[index];
        RemainingTileBag.RemoveTileAtIndex(index);
        if (MapsBritishTiles)
        {
            tile.TileBagIndex = MoveUtils.ConvertGBToUSIndex(tile.TileBagIndex);
            tile.LetterIndex = MoveUtils.ConvertGBToUSLetter(tile.LetterIndex);
        }
        return tile;
    }

    // As a new tile: the history keeps the old one, with the letter and number that it had in the rack.
    private void ReturnTileToBag(GameboardTile tile) =>
        RemainingTileBag.AddTile(
            MapsBritishTiles
                ? new GameboardTile(
                    MoveUtils.ConvertUSToGBIndex(tile.TileBagIndex),
                    MoveUtils.ConvertUSToGBLetter(tile.LetterIndex),
                    tile.RawScore
                )
                : new GameboardTile(tile.TileBagIndex, tile.LetterIndex, tile.RawScore)
        );
}
