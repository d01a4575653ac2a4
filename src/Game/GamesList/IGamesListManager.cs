using Lexaloo.Wire;

namespace Lexaloo.Game;

public interface IGamesListManager
{
    /// <param name="forceRefresh">Also when the games were fetched a moment ago.</param>
    void RefreshGames(GamePollSubType reason, bool forceRefresh = false);

    /// <returns>-1 when it isn't there.</returns>
    int GetIndexOfSectionType(GamesListSectionType type);

    /// <summary>Brings a section into sight.</summary>
    void SetScrollTarget(GamesListSectionType type);
}
