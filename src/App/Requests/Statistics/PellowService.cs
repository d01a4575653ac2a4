/*
 * Asks for the statistics of players, either each on their own or two against each other. The back
 * end is told by name which fields to send, so each method passes its own constant list, and both
 * lists share the part about this month and the last. A field that a caller needs must be in the
 * list of its method.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class PellowService(IQSRService service) : HqxClient(service), IPellowService
{
    /// <summary>
    /// Each field comes with its LastMonth twin. The comma at the end is needed, as both lists go
    /// on right after it; without it twPlayedLastMonth would run into the next name.
    /// </summary>
    private const string BothMonths =
        "moveScoreGraph,moveScoreGraphLastMonth,topMove,topMoveLastMonth,thirtyPointWordCount,"
        + "thirtyPointWordCountLastMonth,fiftyPointWordCount,fiftyPointWordCountLastMonth,hundredPointWordCount,"
        + "hundredPointWordCountLastMonth,dlPlayed,dlPlayedLastMonth,tlPlayed,tlPlayedLastMonth,dwPlayed,"
        + "dwPlayedLastMonth,twPlayed,twPlayedLastMonth,";

    /// <summary>
    /// longestWord and its twin stand here and not in BothMonths, because the head-to-head list
    /// doesn't ask for them.
    /// </summary>
    private const string StatsFields =
        "winLossCount,unique2LetterWordsCount,unique3LetterWordsCount,uniqueScarceWordsCount,uniqueWordsCount,"
        + "highestGameScore,averageGameScore,averageMoveScore,currentWinStreak,bestWinStreak,totalScore,totalMoves,"
        + "distanceOfTiles,playedAll7TilesCount,longestWord,longestWordLastMonth,"
        + BothMonths
        + "totalSoloSeriesMoves";

    private const string HeadToHeadStatsFields =
        "winLossCount,highestGameScore,averageGameScore,currentWinStreak,bestWinStreak,totalScore,distanceOfTiles,"
        + "playedAll7TilesCount,"
        + BothMonths
        + "currentGameScoreAgainst,currentGameBonusTiles,lastGameScoreAgainst,lastGameBonusTiles,uniqueWordsCount,"
        + "totalSoloSeriesMoves";

    /// <summary>
    /// One request serves the whole list, with the ids joined by commas.
    /// </summary>
    public Task<ServiceClientResult<Dictionary<string, UserStatsDataResponse>>> FetchStats(
        IReadOnlyList<HqxId> userIds
    ) =>
        Get<Dictionary<string, UserStatsDataResponse>>(
            "stats/user",
            [("fields", StatsFields), ("id", string.Join(',', userIds)), ("game_type", Settings.GameType)],
            id: "get_pellow_stats"
        );

    /// <summary>
    /// Both players are named as target and as subject, in the same order: ids 5 and 7 give "5,7"
    /// twice.
    /// </summary>
    public Task<ServiceClientResult<Dictionary<string, HeadToHeadStatsDataResponse>>> FetchHeadToHeadStats(
        HqxId userId,
        HqxId opponentUserId
    ) =>
        Get<Dictionary<string, HeadToHeadStatsDataResponse>>(
            "stats/users",
            [
                ("fields", HeadToHeadStatsFields),
                ("users_target", $"{userId},{opponentUserId}"),
                ("users_subject", $"{userId},{opponentUserId}"),
                ("game_type", Settings.GameType),
            ],
            id: "get_pellow_stats_head_to_head"
        );
}
