namespace Lexaloo.Goals;

/// <summary>How far the player has filled the book of his level.</summary>
/// <param name="PagesOfLevel">0 for the last level.</param>
public sealed record BookProgress(int Level, int Pages, int PagesOfLevel)
{
    public float Part => PagesOfLevel > 0 ? (float)Pages / PagesOfLevel : 1;
}
