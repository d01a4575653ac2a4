using Brisko.Core.QLogger;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

// A helper that was paid for is on until the turn ends, on all devices of the player, whatever is cut or killed.
public sealed partial class GamesManager : IWaitingToSend
{
    public bool HasSomethingToSend => GamesWithUntoldHelpers.Any();

    private IEnumerable<GameModel> GamesWithUntoldHelpers =>
        ActiveGames.Where(static game => game is { HasUntoldHelper: true, IsLocalPlayersTurn: true });

    public Task SendNow() => Task.WhenAll([.. GamesWithUntoldHelpers.Select(game => UpdateGameData(game))]);

    /// <summary>The game's data say that a helper is on now.</summary>
    public void KeepHelpedTurn(GameModel game)
    {
        if (!IsStored(game))
            return;
        game.HasUntoldHelper = !game.IsOfflineGame() && !game.IsLocalGame();
        SaveNowAndNotifyGame(game).DoNotAwait(Log<GamesManager>.Instance);
        SendNow().DoNotAwait(Log<GamesManager>.Instance);
    }
}
