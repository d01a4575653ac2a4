/*
 * Fetches the player's games, and creates, updates and nudges them on the back end. The big poll
 * asks for games along with the current user, while the two fetches by id share one private
 * method. Nudging and updating check the id first, because it becomes part of the path. Whether a
 * change is sent with MustArrive or Quietly depends on whether a wish of the player comes with it;
 * a nudge has one in every case.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class GamesService(IQSRService service) : HqxClient(service), IGamesService
{
    /// <summary>
    /// Optional values become null when they say nothing: an empty list of players, 0 for
    /// movesSince, false for NoInventory.
    /// </summary>
    public Task<ServiceClientResult<FetchGamesResponse>> FetchGames(
        FetchGamesParams what,
        bool force,
        string? fetchType
    ) =>
        Get<FetchGamesResponse>(
            "games",
            [
                ("game_type", Settings.GameType),
                ("get_current_user", "true"),
                ("include_item_data", "true"),
                ("poll_type", what.PollType.GetEnumStringValue()),
                ("poll_sub_type", what.PollSubType.GetEnumStringValue()),
                ("force_update", "true"),
                ("presence_user_ids", string.IsNullOrEmpty(what.PresenceUserIds) ? null : what.PresenceUserIds),
                ("moves_since", what.MovesSince == 0 ? null : what.MovesSince),
                ("no_inventory", what.NoInventory ? "true" : null),
                ("minimize_data_version", what.MinimizeDataVersion),
            ],
            with: request =>
            {
                // This sets the request's own Force. The force_update parameter above is "true"
                // whatever the caller passes.
                request.Force = force;
                request.FetchType = fetchType;
                request.InjectDeviceTokenParams = true;
            }
        );

    /// <summary>
    /// With 0 the private method gives no moves_since.
    /// </summary>
    public Task<ServiceClientResult<List<GameResponse>>> FetchGames(IReadOnlyList<long> gameIds) =>
        FetchGames(gameIds, "", 0);

    public Task<ServiceClientResult<List<GameResponse>>> FetchGamesMoves(
        IReadOnlyList<long> gameIds,
        long movesSince
    ) => FetchGames(gameIds, "moves_", movesSince);

    public Task<ServiceClientResult<NudgeGameResponse>> NudgeGame(long gameId)
    {
        // An invalid id throws at the call itself and not when the task is awaited, since the
        // method isn't async.
        Check(gameId, "nudge");
        return Post<NudgeGameResponse>(
            $"games/{gameId}/nudge",
            new { game_type = Settings.GameType },
            id: "post_games_nudge",
            with: MustArrive(new GameReminder(gameId), isQuiet: true)
        );
    }

    /// <summary>The player waits for the board that opens with it, if one does.</summary>
    public Task<ServiceClientResult<GameResponse>> CreateGame(CreateGameParams game, NewGame? wish = null) =>
        Post<GameResponse>("games", game, with: wish is null ? Quietly : MustArrive(wish, inTurn: true, isQuiet: true));

    /// <summary>
    /// An answer to a move offer goes with MustArrive, and latestOf is the game's id as text, "42"
    /// for game 42. Any other update goes quietly.
    /// </summary>
    public Task<ServiceClientResult<GameResponse>> UpdateGame(
        long gameId,
        GameDataModel gameData,
        MoveOfferAnswer? answer = null
    )
    {
        Check(gameId, "update");
        return Put<GameResponse>(
            $"games/{gameId}",
            new UpdateGameParams { GameType = Settings.GameType, GameData = gameData },
            id: "put_games",
            with: answer is null ? Quietly : MustArrive(answer, latestOf: $"{gameId}")
        );
    }

    /// <summary>
    /// The prefix keeps the two public fetches apart: for games 12 and 15 the hash is "12,15" or
    /// "moves_12,15". The value of movesSince isn't in it, so two fetches that differ only there
    /// have the same hash.
    /// </summary>
    private Task<ServiceClientResult<List<GameResponse>>> FetchGames(
        IReadOnlyList<long> gameIds,
        string what,
        long movesSince
    )
    {
        var ids = string.Join(',', gameIds);
        return Get<List<GameResponse>>(
            "games/show_multiple",
            [
                ("game_type", Settings.GameType),
                ("game_ids", ids),
                ("include_over", 1),
                ("moves_since", movesSince == 0 ? null : movesSince),
            ],
            hash: what + ids
        );
    }

    /// <summary>Games that are only on this device have other ids.</summary>
    private static void Check(long gameId, string purpose)
    {
        // 0 and negative ids are refused, and 1 is the lowest that passes.
        if (gameId < 1)
            throw new ArgumentException($"Invalid game id for {purpose} {gameId}", nameof(gameId));
    }
}
