/*
 * Adds a quad for each square that has a picture, found by the sprite name of its BonusTileType. A
 * subclass can override PlaceOn to change where the picture lies and how large it is.
 */
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>The pictures of all squares.</summary>
public class MeldedBoardTilesGraphic : BoardGraphicBase
{
    protected override void BuildRow(
        MeshBuilder mesh,
        ReadOnlySpan<BoardTileViewModel> squares,
        Vector2 corner,
        float cell
    )
    {
        for (var x = 0; x < squares.Length; x++)
        {
            var uv = UvOf(Board.BoardTileSprites.NameOf(squares[x].BonusTileType));
            if (uv != default)
                mesh.AddQuad(PlaceOn(squares[x], new(corner + new Vector2(x * cell, 0), new(cell))), uv, Color);
        }
    }

    protected virtual Area PlaceOn(BoardTileViewModel square, Area area) => area;
}
