/*
 * Shows a monthly report from made-up numbers. It logs in as a guest, waits for the experiments
 * and the report manager, puts the numbers straight into the manager's model, and then opens the
 * screen.
 */
using Lexaloo.Common.Time;
using Lexaloo.Services;

namespace Lexaloo.People;

internal static class MonthReportSamples
{
    [Sample]
    public static async Task Month(ModelRoot root)
    {
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.ExvoManager.WhenNetworkDataAvailable;
        await root.YourMonthInWordsManager.WhenInitialized;
        // With 212 moves this is above the limit of 100 for a quiet month. The average move agrees
        // with the totals: 4712 / 212 is about 22.226.
        var stats = new ProtoAggregatedStats
        {
            TotalMoves = 212,
            TotalScore = 4712,
            Num30PointMoves = 41,
            Num50PointMoves = 14,
            TotalNewGames = 18,
            TotalDailyBoardScore = 1240,
            LongestWord = "BLUEBERRY",
            BestScoringWord = new() { WordsInMove = { "QUARTZ" }, Score = 92 },
            TotalJqxzWords = 23,
            TotalMultipleWordsInTurn = 66,
            PlayedDl = 88,
            PlayedTl = 51,
            PlayedDw = 60,
            PlayedTw = 17,
            DailyTileDistance = 803,
            AverageMoveScore = 22.226,
            AverageGameScore = 236.5,
        };
        // The expiry lies 30 days ahead, so the manager takes the period for a current one and
        // doesn't ask the service. PointsOfMonths is left alone.
        root.YourMonthInWordsManager.Model.Periods[StatsGranularity.month] = new(
            stats,
            TimeUtils.ServerUnix() + TimeUtils.DayInSeconds * 30
        );
        await root.YourMonthInWordsUIManager.ShowReportScreen(StatsGranularity.month, "sample");
    }
}
