using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Board;

/// <summary>The squares of a game's board, row by row; an empty square holds an empty tile.</summary>
public sealed class BoardState
{
    public BoardState(int width, int height, LocLanguage locLanguage)
    {
        Width = width;
        Height = height;
        LocLanguage = locLanguage;
        State = new GameboardTile[width * height];
        for (var i = 0; i < State.Length; i++)
            State[i] = new GameboardTile();
    }

    /// <summary>A board with its own squares that hold the same tile objects.</summary>
    public BoardState(BoardState other)
    {
        Width = other.Width;
        Height = other.Height;
        LocLanguage = other.LocLanguage;
        State = [.. other.State];
    }

    public GameboardTile[] State { get; }
    public int Width { get; }
    public int Height { get; }
    public LocLanguage LocLanguage { get; }

    /// <summary>The square's tile; off the board a new empty tile with the blank's letter.</summary>
    public GameboardTile GetTile(Coord coord) =>
        GameboardUtils.IsValidCoord(coord, Width, Height)
            ? State[coord.ToIndex(Width)]
            : new GameboardTile { LetterIndex = LocLanguage.GetBlankLetter().WordIndex };

    public GameboardTile SetTile(TileMove tileMove)
    {
        if (!GameboardUtils.IsValidCoord(tileMove.Coord, Width, Height))
            throw new ArgumentOutOfRangeException(nameof(tileMove), $"{tileMove.Coord} is not on the board.");
        return State[tileMove.Coord.ToIndex(Width)] = tileMove.Tile;
    }

    public bool IsOccupied(Coord coord) =>
        GameboardUtils.IsValidCoord(coord, Width, Height) && State[coord.ToIndex(Width)].IsOccupied;

    /// <summary>The run of tiles through the square in reading order; on an empty square, the run right after it.</summary>
    public List<Coord> GetCoordsFormingWordAt(Coord coord, bool isHorizontal)
    {
        var step = isHorizontal ? Coord.Right : Coord.Down;
        while (IsOccupied(coord))
            coord -= step;
        var coords = new List<Coord>();
        for (coord += step; IsOccupied(coord); coord += step)
            coords.Add(coord);
        return coords;
    }

    public string GetWordFromCoords(IReadOnlyList<Coord> coords)
    {
        var word = new LocWord(LocLanguage);
        word.InitFromIndexes([.. coords.Select(coord => GetTile(coord).LetterIndex)]);
        return word.Text;
    }
}
