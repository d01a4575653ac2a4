namespace Lexaloo.Goals;

/// <summary>The games list, from which goals lead to a game.</summary>
public interface IGoalGames
{
    /// <summary>In the order of the list.</summary>
    IReadOnlyList<GameModel> GetGamesInSection(GamesListSectionType type);
}
