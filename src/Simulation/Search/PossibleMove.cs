using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Search;

/// <summary>A move that a rack allows.</summary>
public sealed class PossibleMove
{
    private readonly SearchRack? _rack;
    private readonly WordTiles _tiles;

    public PossibleMove() { }

    // Of the thousands of moves that a search finds few are looked at, so the rest is made when asked for.
    internal PossibleMove(SearchRack rack, WordTiles tiles)
    {
        _rack = rack;
        _tiles = tiles;
    }

    /// <summary>The letters of the main word in reading order, those already on the board included.</summary>
    public byte[] Word { get; init; } = [];

    public int Score { get; init; }

    /// <summary>The row of the main word's first letter, counted from 1.</summary>
    public int PaddedRow { get; init; }

    /// <summary>The column of the main word's first letter, counted from 1.</summary>
    public int PaddedCol { get; init; }

    public bool Down { get; init; }

    /// <summary>The main word and the cross words that score.</summary>
    public int NumWordsFormed { get; init; }

    /// <summary>What the rules of a computer opponent think of the move.</summary>
    public float Weight { get; set; }

    public string LocalizedWord
    {
        get => field ??= _rack == null ? "" : MoveUtils.GetLocalizedWord(this, _rack.Language);
        init;
    }

    /// <summary>The tiles placed, as copies with their letters set, in reading order.</summary>
    public IReadOnlyList<TileMove> TileMoves
    {
        get => field ??= _rack == null ? [] : MakeTileMoves(_rack);
        init;
    }

    /// <summary>How many tiles are placed. Computer opponents compare all moves by it.</summary>
    internal int TileCount => _rack == null ? TileMoves.Count : _tiles.CountOfRack(Word.Length);

    private List<TileMove> MakeTileMoves(SearchRack rack)
    {
        var moves = new List<TileMove>();
        var square = new Coord(PaddedCol - 1, PaddedRow - 1);
        for (var i = 0; i < Word.Length; i++, square += Down ? Coord.Down : Coord.Right)
        {
            if (_tiles[i] == WordTiles.OnBoard)
                continue;
            var tile = rack.CopyOf(_tiles[i]);
            tile.LetterIndex = Word[i];
            moves.Add(new TileMove(tile, square, wordIndex: -1));
        }
        return moves;
    }
}
