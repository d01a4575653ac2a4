using System.Numerics;
using static Lexaloo.Board.BoardNeighborFlags;

namespace Lexaloo.Board;

/// <summary>One quarter of a square, and the pieces that it takes beside its neighbours.</summary>
internal sealed class MeldQuarter
{
    public static readonly MeldQuarter[] All =
    [
        new("bottom", "left", AllBottomLeft, Left, Bottom, new(0, 0)),
        new("bottom", "right", AllBottomRight, Right, Bottom, new(0.5f, 0)),
        new("top", "left", AllTopLeft, Left, Top, new(0, 0.5f)),
        new("top", "right", AllTopRight, Right, Top, new(0.5f, 0.5f)),
    ];

    private readonly BoardNeighborFlags _mask;
    private readonly BoardNeighborFlags _beside;
    private readonly Dictionary<BoardNeighborFlags, string> _pieces;
    private readonly string _closed;
    private readonly string _fill;

    private MeldQuarter(
        string row,
        string column,
        BoardNeighborFlags mask,
        BoardNeighborFlags beside,
        BoardNeighborFlags above,
        Vector2 place
    )
    {
        (_mask, _beside, Place) = (mask, beside, place);
        var corner = mask & ~(beside | above);
        _closed = $"{row}_{column}_closed_gs";
        _fill = $"corner_{row}_{column}_gs";
        _pieces = new()
        {
            [beside] = $"{row}_open_horizontal_gs",
            [above] = $"{column}_open_vertical_gs",
            [beside | above] = $"{row}_{column}_elbow_gs",
            [mask] = "open_gs",
            [beside | corner] = $"{row}_{column}_open_horizontal_gs",
            [above | corner] = $"{row}_{column}_open_vertical_gs",
        };
    }

    /// <summary>Of its lower left corner in the square, as shares of the square.</summary>
    public Vector2 Place { get; }

    /// <summary>The piece of an occupied square.</summary>
    public string PieceFor(BoardNeighborFlags neighbors) => _pieces.GetValueOrDefault(neighbors & _mask, _closed);

    /// <summary>The piece that rounds the corner of an empty square, if the tiles around enclose it.</summary>
    /// <param name="own">The neighbours that belong to the tiles being drawn.</param>
    public string? FillFor(BoardNeighborFlags all, BoardNeighborFlags own) =>
        all.HasFlag(_mask) && own.HasFlag(_beside) ? _fill : null;
}
