namespace Lexaloo.People;

/// <summary>The levels of the achievements, with what they bring.</summary>
public interface IAchievementLevels
{
    /// <returns>None for a product that no level brings.</returns>
    int? GetLevelWith(string productId);
}
