using System.Numerics;
using Lightbox;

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
        for (int x = 0, end; x < squares.Length; x = end)
        {
            var status = squares[x].TileColorStatus;
            for (end = x + 1; end < squares.Length && squares[end].TileColorStatus == status; )
                end++;
            if (status != TileColorStatus.None)
                mesh.AddQuad(
                    new(corner + new Vector2(x * cell, 0), new((end - x) * cell, cell)),
                    default,
                    ColorOf(status)
                );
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
