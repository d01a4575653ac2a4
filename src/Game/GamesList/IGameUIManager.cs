namespace Lexaloo.Game;

/// <summary>The way to the board, and to new games.</summary>
public interface IGameUIManager
{
    /// <param name="source">From where, for what is counted.</param>
    void EnterGame(GameModel game, string source);

    Task<GameModel?> StartRematchFlow(GameModel previousGame, GameCreateType createType);
}
