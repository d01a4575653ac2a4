using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

// A helper that was paid for is on until the turn ends, on all devices of the player, whatever is cut or killed. What is told
// are the game's data as they are then, so there is nothing for the outbox to keep.
public sealed partial class GamesManager : IWaitingToSend
{
    public bool HasSomethingToSend => GamesWithUntoldHelpers.Any();

    private ObservableDictionary<long, HelpedBoard> HelpedBoards =>
        _remoteStorage.Facade<RemoteStorageModel.Helpers>().Model.Boards;

    private IEnumerable<GameModel> GamesWithUntoldHelpers =>
        ActiveGames.Where(static game => game is { HasUntoldHelper: true, IsLocalPlayersTurn: true });

    public Task SendNow() => Task.WhenAll([.. GamesWithUntoldHelpers.Select(game => UpdateGameData(game))]);

    /// <summary>The game's data say that a helper is on now.</summary>
    public void KeepHelpedTurn(GameModel game)
    {
        if (!IsStored(game))
        {
            KeepHelpedBoard(game);
            return;
        }
        game.HasUntoldHelper = !game.IsOfflineGame() && !game.IsLocalGame();
        SaveNowAndNotifyGame(game).DoNotAwait(Log<GamesManager>.Instance);
        SendNow().DoNotAwait(Log<GamesManager>.Instance);
    }

    public void RecallBoard(GameModel game)
    {
        if (IsStored(game))
            return;
        if (game.RandomSeed == Model.DailyBoard)
            game.TilesAsLeft ??= Model.TilesOnDailyBoard;
        if (!HelpedBoards.TryGetValue(game.RandomSeed, out var kept))
            return;
        var data = game.GameData;
        data.LastWordclueMoveIndex ??= kept.Clue;
        data.LastWordclueSuperchargeMoveIndex ??= kept.BetterClue;
        data.LastHeatMapMoveIndex ??= kept.Radar;
        data.LastHeatMapPlusMoveIndex ??= kept.BetterRadar;
        data.AverageWordScore ??= kept.AverageWordScore;
    }

    protected override async Task DoLogin()
    {
        if (Model.HelpedBoards.Count == 0)
            return;
        await _remoteStorage.WhenFirstFetchComplete;
        foreach (var (seed, board) in Model.HelpedBoards)
            HelpedBoards[seed] = board;
        Model.HelpedBoards.Clear();
        await SaveNow();
    }

    /// <summary>Boards for one word come anew with each start. Their ids count those of a start, but their seeds last.</summary>
    private void KeepHelpedBoard(GameModel game)
    {
        var yesterday = TimeUtils.ServerUnix() - TimeUtils.DayInSeconds;
        foreach (var (seed, _) in HelpedBoards.Where(board => board.Value.Time < yesterday).ToList())
            HelpedBoards.Remove(seed);
        var data = game.GameData;
        HelpedBoards[game.RandomSeed] = new(
            TimeUtils.ServerUnix(),
            data.LastWordclueMoveIndex,
            data.LastWordclueSuperchargeMoveIndex,
            data.LastHeatMapMoveIndex,
            data.LastHeatMapPlusMoveIndex,
            data.AverageWordScore
        );
        _remoteStorage.KeepNow().DoNotAwait(Log<GamesManager>.Instance);
    }
}
