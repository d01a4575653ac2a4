using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Asks for the puzzle of the day, and tells what the player does in it.</summary>
public sealed class GuildsDailyPuzzleService(IQSRService service) : HqxClient(service)
{
    private const string Path = "guilds_daily_puzzle/games";

    protected override string Microservice => "mg_dailypuzzle";

    public Task<ServiceClientResult<GuildsDailyPuzzleGameDataResponse>> CreateDailyPuzzle() =>
        Post<GuildsDailyPuzzleGameDataResponse>(Path, with: Quietly);

    public Task<ServiceClientResult<GuildsDailyPuzzleGameDataResponse>> FetchDailyPuzzle() =>
        Get<GuildsDailyPuzzleGameDataResponse>("guilds_daily_puzzle/users/current/game");

    /// <param name="endsAt">The end of its puzzle, as it may arrive after that; none for today's.</param>
    public Task<ServiceClientResult<GuildsDailyPuzzleGameDataResponse>> SendDailyPuzzleMove(
        GuildsDailyPuzzleMoveData move,
        long? endsAt = null
    ) =>
        Post<GuildsDailyPuzzleGameDataResponse>(
            $"{Path}/move",
            new
            {
                index = move.Index,
                data = move.Data,
                type = move.Type.Value.GetEnumStringValue(),
                timestamp = TimeUtil.CurrentTimestamp(),
                ends_at = endsAt,
            },
            with: endsAt is { } end
                ? MustArrive(new PuzzleRow(end, move.Index, move.Data!), latestOf: $"{end}", isQuiet: true)
                : Quietly
        );

    /// <param name="key">Of one use. With the same key it happens once.</param>
    public Task<ServiceClientResult<GuildsDailyPuzzleMoveResponse>> UseDailyPuzzlePowerup(
        GuildsDailyPuzzleMoveType type,
        string key
    ) =>
        Post<GuildsDailyPuzzleMoveResponse>(
            $"{Path}/use_powerup",
            new { type = type.GetEnumStringValue() },
            with: request => (request.IdempotencyKey, request.IsQuiet) = (key, true)
        );

    public Task<ServiceClientResult<GuildsDailyPuzzleGameDataResponse>> UseDesperateBuyWithCoins() =>
        Post<GuildsDailyPuzzleGameDataResponse>($"{Path}/desperate_buy", with: Quietly);
}
