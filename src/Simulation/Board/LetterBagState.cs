using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Board;

/// <summary>Tiles in a fixed order: the bag of undrawn tiles, or a player's rack.</summary>
public sealed class LetterBagState(LocLanguage locLanguage)
{
    private readonly List<GameboardTile> _tiles = [];

    public IReadOnlyList<GameboardTile> Tiles => _tiles;
    public LocLanguage LocLanguage { get; } = locLanguage;

    public void AddTile(GameboardTile tile) => _tiles.Add(tile);

    public bool RemoveTile(int tileId) => RemoveTileAtIndex(_tiles.FindIndex(tile => tile.TileBagIndex == tileId));

    /// <summary>Takes the tile out, and its boosts off it.</summary>
    public bool RemoveTileAtIndex(int index)
    {
        if ((uint)index >= (uint)_tiles.Count)
            return false;
        _tiles[index].ResetBoost();
        _tiles[index].ResetLimitedBoost();
        _tiles.RemoveAt(index);
        return true;
    }

    /// <summary>Takes out a tile that can stand for the letter; its boosts stay on it.</summary>
    public GameboardTile? RemoveTileByLetterIndex(byte letterIndex)
    {
        var index = FindTileIndexByLetterIndex(letterIndex);
        if (index < 0)
            return null;
        var tile = _tiles[index];
        _tiles.RemoveAt(index);
        return tile;
    }

    public GameboardTile? TileById(int tileId) => _tiles.Find(tile => tile.TileBagIndex == tileId);

    /// <summary>The first tile with the letter, else the first blank, else -1.</summary>
    public int FindTileIndexByLetterIndex(byte letterIndex)
    {
        var index = _tiles.FindIndex(tile => tile.LetterIndex == letterIndex);
        return index >= 0 ? index : _tiles.FindIndex(tile => tile.IsBlankTile);
    }

    public bool ContainsTileByLetterIndex(byte letterIndex) => FindTileIndexByLetterIndex(letterIndex) >= 0;

    public bool HasBlanks() => _tiles.Exists(tile => tile.IsBlankTile);

    public LetterBagState Clone()
    {
        var clone = new LetterBagState(LocLanguage);
        clone._tiles.AddRange(_tiles.Select(GameboardTile.Duplicate));
        return clone;
    }

    public string GetDebugString() =>
        string.Concat(
            _tiles.Select(tile => tile.LetterIndex == 0 ? "0" : LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Text)
        );
}
