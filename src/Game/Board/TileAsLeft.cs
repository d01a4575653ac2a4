using Lexaloo.Simulation.Board;

namespace Lexaloo.Game;

/// <summary>In the rack or on a square.</summary>
public sealed class TileAsLeft
{
    /// <summary>Its place in the full bag; none for a slot without a tile.</summary>
    public int? Id { get; set; }

    public int? Slot { get; set; }
    public int? Column { get; set; }
    public int? Row { get; set; }

    /// <summary>Of a blank, the one that was chosen for it.</summary>
    public byte Letter { get; set; }

    internal Coord? Square => (Column, Row) is ({ } x, { } y) ? new(x, y) : null;

    internal static TileAsLeft Of(TileState state) =>
        new()
        {
            Id = state.Tile?.TileBagIndex,
            Slot = state.RackPosition ?? state.SwapRackPosition,
            Column = state.BoardPosition?.X,
            Row = state.BoardPosition?.Y,
            Letter = state.ForceBlankTileLetterIndex ?? state.Tile?.LetterIndex ?? 0,
        };
}
