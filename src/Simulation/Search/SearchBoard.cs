using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Search;

/// <summary>
/// The board of one search, with an empty border on every side. Squares are numbered row by row, so that one
/// step right is 1 and one step down is <see cref="Down"/>.
/// </summary>
internal sealed class SearchBoard
{
    public const int Right = 1;

    private readonly Square[] _squares;

    public SearchBoard(GameSpec spec, GameboardTile[] tiles, SearchGraph graph)
    {
        Width = spec.Width;
        Height = spec.Height;
        Down = Width + 2;
        _squares = new Square[Down * (Height + 2)];
        for (var i = 0; i < tiles.Length; i++)
        {
            ref var square = ref _squares[SquareOf(GameboardUtils.CoordFromIndex(i, Width))];
            (square.LetterFactor, square.WordFactor) = (1, 1);
            if (tiles[i].IsEmpty)
                continue;
            square.IsOccupied = true;
            square.Letter = graph.ToGraphLetter(tiles[i].LetterIndex);
            square.Score = tiles[i].Score;
            HasTiles = true;
        }
        foreach (var (coord, type) in spec.BonusTilesData)
        {
            ref var square = ref _squares[SquareOf(coord)];
            (square.LetterFactor, square.WordFactor) = FactorsOf(type);
        }
    }

    public int Width { get; }
    public int Height { get; }
    public int Down { get; }
    public int SquareCount => _squares.Length;
    public bool HasTiles { get; }

    public int SquareOf(Coord coord) => (coord.Y + 1) * Down + coord.X + 1;

    public ref readonly Square this[int square] => ref _squares[square];

    /// <summary>A move covers at least one empty square that touches a tile.</summary>
    public bool IsAnchor(int square) =>
        !_squares[square].IsOccupied
        && (
            _squares[square - Right].IsOccupied
            || _squares[square + Right].IsOccupied
            || _squares[square - Down].IsOccupied
            || _squares[square + Down].IsOccupied
        );

    private static (int Letter, int Word) FactorsOf(BoardBonusTileType type) =>
        type switch
        {
            BoardBonusTileType.BoardBonusDL => (2, 1),
            BoardBonusTileType.BoardBonusTL => (3, 1),
            // What a mystery square turns into is only known once it is covered.
            BoardBonusTileType.BoardBonusDW or BoardBonusTileType.BoardBonusMysteryTile => (1, 2),
            BoardBonusTileType.BoardBonusTW => (1, 3),
            _ => (1, 1),
        };

    internal struct Square
    {
        public bool IsOccupied;

        /// <summary>As the word graph has it.</summary>
        public byte Letter;

        public int Score;
        public int LetterFactor;
        public int WordFactor;
    }
}
