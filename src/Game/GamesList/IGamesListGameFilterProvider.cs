namespace Lexaloo.Game;

/// <summary>Keeps games of its feature off the games list.</summary>
public interface IGamesListGameFilterProvider
{
    /// <summary>Whether it decides anything now.</summary>
    bool ShouldFilterGameList();

    bool ShouldShowGameInGameList(GameModel game);
}
