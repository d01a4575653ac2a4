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

    /// <summary>The rim of white letters.</summary>
    [Set]
    public float OutlineWidth { get; set; }

    /// <param name="isNew">White, since nobody has played after it.</param>
    public void UpdateTile(GameboardTile tile, LocLanguage locLanguage, Color color, bool isNew)
    {
        LetterLabel!.Text = locLanguage.GetLetterByIndex(tile.LetterIndex)?.Text ?? "";
        PointsLabel!.Text = tile.Score > 0 ? tile.Score.ToString(CultureInfo.InvariantCulture) : "";
        UpdateColor(color, isNew);
    }

    public void UpdateColor(Color color, bool isNew)
    {
        LetterLabel!.Color = isNew ? Color.White : color;
        (LetterLabel.Outline, LetterLabel.OutlineWidth) = (color, isNew ? OutlineWidth : 0);
        PointsLabel!.Color = color;
    }
}
