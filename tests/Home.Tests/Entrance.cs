/*
 * Implements IGameUIManager by writing requests into lists, Entered for games that exist and Asked
 * for those to be created, which tests read after a tap.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Simulation;

namespace Lexaloo.Tests.Home;

/// <summary>Remembers which games were asked for, and opens none.</summary>
internal sealed class Entrance : IGameUIManager
{
    public bool IsLeavingForGame => false;

    public List<GameModel> Entered { get; } = [];

    public List<(HqxId Opponent, GameCreateType Type)> Asked { get; } = [];

    public void EnterGame(GameModel game, string source) => Entered.Add(game);

    public Task<GameModel?> StartCreateGameFlow(
        HqxId opponentId,
        GameCreateType createType,
        GameType gameType = GameType.Classic,
        LocaleCode? language = null
    )
    {
        // The type of game and the language are not kept.
        Asked.Add((opponentId, createType));
        // Already completed, so the caller goes on at once, with null for no game.
        return Task.FromResult<GameModel?>(null);
    }

    /// <summary>
    /// A rematch lands in Asked too, under the former opponent, whom the previous game must
    /// therefore have.
    /// </summary>
    public Task<GameModel?> StartRematchFlow(
        GameModel previousGame,
        GameCreateType createType,
        GameType? forceGameType = null
    ) => StartCreateGameFlow(previousGame.Opponent!.HqxId, createType);
}
