using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.LeaderboardV2;

public sealed class LeaderboardV2ServiceJson(ServiceClientBase serviceClient, ServicesSettings settings)
    : LeaderboardServiceBase
{
    public override Task<GetLeaderboardDataResult> GetLeaderboardData(
        LeaderboardId leaderboard,
        long? rank,
        int before,
        int after,
        string? tier = null,
        bool cardinality = false,
        bool extra = false,
        int? periodOffset = null,
        bool details = false
    ) =>
        Request(
            $"leaderboard/{leaderboard}{Query(rank, before, after, tier, cardinality, extra, periodOffset, details)}",
            data =>
                new(
                    LeaderboardReader.ReadRows(data, leaderboard.ToString(), leaderboard, tier, extra, periodOffset),
                    LeaderboardReader.ReadMetadata(data, leaderboard)
                )
        );

    public override Task<GetLeaderboardDataResult> GetLeaderboardDataForPlayerId(
        LeaderboardId leaderboard,
        Pid playerId,
        long? rank,
        int before,
        int after,
        bool cardinality = false,
        bool extra = false,
        int? periodOffset = null,
        bool details = false
    ) =>
        Request(
            $"leaderboard/{leaderboard}/id/{playerId}{Query(rank, before, after, null, cardinality, extra, periodOffset, details)}",
            data =>
            {
                var players = CollectionsUtil.GetDictionaryOrThrow(data, leaderboard.ToString())!;
                var metadata = LeaderboardReader.ReadMetadata(data, leaderboard);
                var id = playerId.ToString();
                var tier = metadata?.Tier;
                return new(LeaderboardReader.ReadRows(players, id, leaderboard, tier, extra, periodOffset), metadata);
            }
        );

    private static string Query(
        long? rank,
        int before,
        int after,
        string? tier,
        bool cardinality,
        bool extra,
        int? periodOffset,
        bool details
    )
    {
        (string Key, object? Value)[] arguments =
        [
            ("rank", rank),
            ("before", before < 0 ? null : before),
            ("after", after < 0 ? null : after),
            ("tier", string.IsNullOrEmpty(tier) ? null : tier),
            ("card", cardinality ? true : null),
            ("extra", extra ? true : null),
            ("period_offset", periodOffset),
            ("details", details ? true : null),
        ];
        var given = arguments
            .Where(argument => argument.Value != null)
            .Select(argument => $"{argument.Key}={Uri.EscapeDataString(StringUtil.ToStringInvariant(argument.Value))}");
        var query = string.Join('&', given);
        return query.Length == 0 ? "" : $"?{query}";
    }

    private async Task<GetLeaderboardDataResult> Request(
        string path,
        Func<Dictionary<string, object?>, GetLeaderboardDataResult> read
    )
    {
        var answer = await serviceClient
            .RequestJson($"/leaderboards/v2/app/{settings.BriskoAppId}/{path}", WebMethod.Get)
            .CallbackDisposeRequestOnSuccess();
        if (!answer.IsSuccessful)
            return new(GetError(answer));
        try
        {
            return read(CollectionsUtil.GetDictionaryOrThrow(answer.ResponseValue!, "data")!);
        }
        catch (Exception e)
        {
            return new(
                new ErrorInfo<LeaderboardError>(LeaderboardError.Unknown, "Unexpected JSON response.", exception: e)
            );
        }
    }

    private static ErrorInfo<LeaderboardError> GetError(ServiceClientResult<Dictionary<string, object?>> answer)
    {
        if (answer.Response is not { } response)
            return new(LeaderboardError.InternalError, "Service returned empty response");
        if (response.Headers == null)
            return new(LeaderboardError.InternalError, "Service returned empty response headers");
        if (response.GetHeader("ERROR-CODE") is not { } code)
            return new(LeaderboardError.InternalError, "Service reported an error.", answer.ErrorInfo);

        var error = (LeaderboardError)(-StringUtil.ParseInt(code, 0));
        return new(
            Enum.IsDefined(error) ? error : LeaderboardError.Unknown,
            $"{response.GetHeader("ERROR-CATEGORY")} - {response.GetHeader("ERROR-MESSAGE")}"
        );
    }
}
