/*
 * Builds the overlay mesh row by row, from the TileColorStatus and BonusTileType of each square.
 * ColorOf turns a status into one of the colours set on the graphic, and RingOf into the name of a
 * ring sprite. A square gets a tint, a ring, both or nothing.
 */
using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The colours that power-ups lay over plain squares. Those that multiply keep theirs, and get a ring, and so do those of one word.</summary>
public sealed class MeldedBoardColorsGraphic : BoardGraphicBase
{
    [Set]
    public Color WordRadar { get; set; }

    [Set]
    public Color WordRadarPlusLight { get; set; }

    [Set]
    public Color WordRadarPlusDark { get; set; }

    [Set]
    public Color WordClue { get; set; }

    [Set]
    public Color WordClueSupercharge { get; set; }

    protected override void BuildRow(
        MeshBuilder mesh,
        ReadOnlySpan<BoardTileViewModel> squares,
        Vector2 corner,
        float cell
    )
    {
        for (var x = 0; x < squares.Length; x++)
        {
            // None adds no quad, but x still counts the square, so those after it keep their
            // columns.
            if (squares[x].TileColorStatus is not (not TileColorStatus.None and var status))
                continue;
            var place = new Area(corner + new Vector2(x * cell, 0), new(cell));
            var isPlain = squares[x].BonusTileType == BoardBonusTileType.BoardBonusNone;
            if (isPlain)
                mesh.AddQuad(place, UvOf("light"), ColorOf(status));
            // WordRadar on a plain square adds only the tint, WordClue there adds tint and then
            // ring, and either of them on a multiplying square adds only the ring.
            if (!isPlain || IsOfOneWord(status))
                mesh.AddQuad(place, UvOf(RingOf(status)), Color.White);
        }
    }

    // Not everybody can tell its colour from that of squares that multiply.
    private static bool IsOfOneWord(TileColorStatus status) =>
        status is TileColorStatus.WordClue or TileColorStatus.WordClueSupercharge or TileColorStatus.WordRadarPlusDark;

    private static string RingOf(TileColorStatus status) =>
        status == TileColorStatus.WordRadarPlusLight ? "lightRing" : "ring";

    /// <summary>
    /// The last arm serves WordClueSupercharge, and would also catch a status added later. None
    /// doesn't get here, since BuildRow skips it.
    /// </summary>
    private Color ColorOf(TileColorStatus status) =>
        status switch
        {
            TileColorStatus.WordRadar => WordRadar,
            TileColorStatus.WordRadarPlusLight => WordRadarPlusLight,
            TileColorStatus.WordRadarPlusDark => WordRadarPlusDark,
            TileColorStatus.WordClue => WordClue,
            _ => WordClueSupercharge,
        };
}
