using System.Numerics;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Search;

/// <summary>
/// The rack of one search. A set of used tiles, one bit for each, tells what is left of it, so that a step of the
/// search has nothing to undo.
/// </summary>
internal sealed class SearchRack
{
    // Far beyond any real rack; a longer one is searched with its first tiles.
    private const int MaxTiles = WordTiles.OnBoard;

    private readonly GameboardTile[] _tiles;
    private readonly int[] _scores;
    private readonly int[] _tilesOfLetter = new int[64];
    private readonly int _blanks;
    private readonly ulong[] _lettersLeft;

    public SearchRack(IEnumerable<GameboardTile> tiles, LocLanguage language)
    {
        Language = language;
        // Found moves outlive the search, and the player's own tiles change.
        _tiles = [.. tiles.Take(MaxTiles).Select(GameboardTile.Duplicate)];
        _scores = [.. _tiles.Select(tile => tile.Score)];
        var letters = new ulong[_tiles.Length];
        for (var i = 0; i < _tiles.Length; i++)
        {
            if (language.GetLetterByIndex(_tiles[i].LetterIndex) is { IsBlankTile: false } letter)
            {
                _tilesOfLetter[letter.LetterOrdinal] |= 1 << i;
                letters[i] = 1ul << letter.LetterOrdinal;
            }
            if (_tiles[i].IsBlankTile)
            {
                _blanks |= 1 << i;
                letters[i] = (1ul << language.GetNumLetters()) - 2;
            }
        }

        _lettersLeft = new ulong[1 << _tiles.Length];
        for (var used = _lettersLeft.Length - 2; used >= 0; used--)
        {
            var unused = BitOperations.TrailingZeroCount(~used);
            _lettersLeft[used] = _lettersLeft[used | (1 << unused)] | letters[unused];
        }
    }

    public LocLanguage Language { get; }
    public bool HasBlanks => _blanks != 0;

    /// <summary>The letters that can still be placed, one bit for each by its ordinal.</summary>
    public ulong LettersLeft(int used) => _lettersLeft[used];

    /// <summary>The first unused tile with the letter, else the first unused blank. There must be one.</summary>
    public int TileFor(ulong letterBit, int used)
    {
        var exact = _tilesOfLetter[BitOperations.TrailingZeroCount(letterBit)] & ~used;
        return BitOperations.TrailingZeroCount(exact != 0 ? exact : _blanks & ~used);
    }

    public int ScoreOf(int tile) => _scores[tile];

    public GameboardTile CopyOf(int tile) => GameboardTile.Duplicate(_tiles[tile]);
}
