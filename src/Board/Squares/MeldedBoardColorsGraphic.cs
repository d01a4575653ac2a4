using System.Numerics;

namespace Lexaloo.Board;

/// <summary>The colours that power-ups lay over squares.</summary>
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
            if (squares[x].TileColorStatus is not (not TileColorStatus.None and var status))
                continue;
            mesh.AddQuad(new(corner + new Vector2(x * cell, 0), new(cell)), UvOf("light"), ColorOf(status));
        }
    }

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
