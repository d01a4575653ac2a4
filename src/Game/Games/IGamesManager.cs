using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What the sending of moves asks of the games.</summary>
public interface IGamesManager
{
    Knowledge HasFetchedGamesSinceColdLaunch { get; }

    IReadOnlyCollection<GameModel> AllGames { get; }

    /// <summary>For a change that shows nowhere.</summary>
    void SaveGame(GameModel game);

    /// <summary>Whoever has changed a game says so here.</summary>
    void SaveAndNotifyGame(GameModel game);

    /// <summary>As <see cref="SaveAndNotifyGame"/>, for what may not be lost.</summary>
    /// <returns>Ends once the game is stored.</returns>
    Task SaveNowAndNotifyGame(GameModel game);

    /// <summary>Fetches the game whole.</summary>
    /// <returns>Whether it came.</returns>
    Task<bool> ResyncGame(long gameId);

    /// <summary>
    /// Has the helpers on again that were paid for on a board which isn't stored, and the tiles where the player has left them.
    /// </summary>
    void RecallBoard(GameModel game);

    void MarkGameOutOfSync(GameModel game, GameOOSStatus status, string? reason = null);
}
