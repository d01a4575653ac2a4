using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IGamesService
{
    /// <summary>All games of the player that go on, and those that ended lately.</summary>
    Task<ServiceClientResult<FetchGamesResponse>> FetchGames(FetchGamesParams what, bool force, string? fetchType);

    /// <summary>These games whole, also those that are over.</summary>
    Task<ServiceClientResult<List<GameResponse>>> FetchGames(IReadOnlyList<long> gameIds);

    /// <summary>These games with the moves after the given one.</summary>
    Task<ServiceClientResult<List<GameResponse>>> FetchGamesMoves(IReadOnlyList<long> gameIds, long movesSince);

    Task<ServiceClientResult<NudgeGameResponse>> NudgeGame(long gameId);

    /// <param name="wish">Of the player, who gets the game even if the answer is lost.</param>
    Task<ServiceClientResult<GameResponse>> CreateGame(CreateGameParams game, NewGame? wish = null);

    Task<ServiceClientResult<GameResponse>> UpdateGame(
        long gameId,
        GameDataModel gameData,
        MoveOfferAnswer? answer = null
    );
}
