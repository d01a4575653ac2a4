using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>The way to the board, and to new games.</summary>
public interface IGameUIManager
{
    /// <summary>From the tap on until something covers the place of the tap: what he is about to leave keeps what it showed.</summary>
    bool IsLeavingForGame { get; }

    /// <param name="source">From where, for the log.</param>
    void EnterGame(GameModel game, string source);

    /// <param name="language">None for what both play, or else what the opponent does.</param>
    /// <returns>None when there is no new game. The player knows why.</returns>
    Task<GameModel?> StartCreateGameFlow(
        HqxId opponentId,
        GameCreateType createType,
        GameType gameType = GameType.Classic,
        LocaleCode? language = null
    );

    /// <param name="forceGameType">None for the same kind of game, as long as there is one.</param>
    /// <inheritdoc cref="StartCreateGameFlow"/>
    Task<GameModel?> StartRematchFlow(
        GameModel previousGame,
        GameCreateType createType,
        GameType? forceGameType = null
    );
}
