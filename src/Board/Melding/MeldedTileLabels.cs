/*
 * Writes a tile's letter and points into two labels of one colour, leaving the letter empty if the
 * language finds none for the index, and the points empty if the score isn't above 0.
 */
using System.Globalization;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>The letter on a played tile, and its points.</summary>
public sealed class MeldedTileLabels : Component
{
    [Set, RequireField]
    public Label? LetterLabel { get; set; }

    [Set, RequireField]
    public Label? PointsLabel { get; set; }

    public void UpdateTile(GameboardTile tile, LocLanguage locLanguage, Color color)
    {
        LetterLabel!.Text = locLanguage.GetLetterByIndex(tile.LetterIndex)?.Text ?? "";
        PointsLabel!.Text = tile.Score > 0 ? tile.Score.ToString(CultureInfo.InvariantCulture) : "";
        LetterLabel.Color = PointsLabel.Color = color;
    }
}
