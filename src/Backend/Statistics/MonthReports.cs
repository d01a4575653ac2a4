using Lexaloo.Services;
using static Lexaloo.Backend.PlayerRecord;

namespace Lexaloo.Backend;

/// <summary>
/// Sums up a player's last month, and from the middle of December on his year. Whoever has played too little is told when
/// to ask again.
/// </summary>
internal sealed class MonthReports : IBackendFeature
{
    private const int FewestMoves = 10;

    public void Map(Routes routes) =>
        routes.Hqx.Get("stats/aggregated_stats", static call =>
            call.Question.Query("granularity") == "year" ? ShowYear(call) : ShowMonth(call)
        );

    private static Reply ShowMonth(Call call)
    {
        var month = new DateTimeOffset(call.Now.Year, call.Now.Month, 1, 0, 0, 0, TimeSpan.Zero);
        return Show(call, month.AddMonths(-1), month, month.AddMonths(1));
    }

    private static Reply ShowYear(Call call)
    {
        var now = call.Now;
        var year = new DateTimeOffset(now.Month == 12 ? now.Year : now.Year - 1, 1, 1, 0, 0, 0, TimeSpan.Zero);
        var end = year.AddYears(1);
        // In December it isn't whole yet, so it is asked for again in January.
        return now is { Month: 1 } or { Month: 12, Day: >= 15 }
            ? Show(call, year, end, now < end ? end : end.AddMonths(1))
            : Nothing(new DateTimeOffset(now.Year, 12, 15, 0, 0, 0, TimeSpan.Zero));
    }

    /// <param name="expiry">Until when the player sees it.</param>
    private static Reply Show(Call call, DateTimeOffset start, DateTimeOffset end, DateTimeOffset expiry)
    {
        var (since, until) = (start.ToUnixTimeSeconds(), end.ToUnixTimeSeconds());
        var plays = PlayFacts.PlaysOf(call, call.Player, since, until);
        if (plays.Count < FewestMoves)
            return Nothing(expiry);
        var stats = Sum(plays);
        stats.AverageGameScore = AverageScoreIn(call, call.Player, since, until);
        stats.TotalNewGames = (uint)(
            call.Data.Number(
                $"""
                select count(*) from games where created >= {since} and created < {until}
                    and id in (select game from plays where player = {call.Player.Value})
                """
            ) ?? 0
        );
        var soloGames = SoloChallenges.GamesOf(call, call.Player);
        var solo = plays.Where(play => soloGames.Contains(play.Game)).ToList();
        stats.TotalSoloSeriesMoves = (uint)solo.Count;
        stats.TotalSoloSeriesScore = (uint)solo.Sum(static play => play.Points);
        stats.TotalDailyBoardScore = (uint)
            DailyChallenge.CountPoints(call, call.Player, start.ToUnixTimeSeconds(), end.ToUnixTimeSeconds());
        return Reply.With(
            new ProtoWordAggregatedStatsResponse { Stats = stats, Expiry = (ulong)expiry.ToUnixTimeSeconds() }
        );
    }

    private static ProtoAggregatedStats Sum(List<Play> plays)
    {
        var squares = Squares.Sum(plays.Select(static play => play.Squares));
        var top = TopMoveOf(plays)!;
        return new()
        {
            TotalMoves = (uint)plays.Count,
            TotalScore = (uint)plays.Sum(static play => play.Points),
            Num30PointMoves = Count(static play => play.Points >= 30),
            Num50PointMoves = Count(static play => play.Points >= 50),
            Num100PointMoves = Count(static play => play.Points >= 100),
            LongestWord = LongestWordOf(plays)!.Word,
            BestScoringWord = new()
            {
                WordsInMove = { top.WordsInMove },
                Score = (uint)top.Score,
                GameId = (ulong)top.GameId,
                Opponent = (ulong)top.Opponent.Value,
                Timestamp = (ulong)top.Timestamp,
            },
            TotalJqxzWords = (uint)plays.Sum(static play => play.Words.Count(static word => word.Any("JQXZ".Contains))),
            TotalMultipleWordsInTurn = Count(static play => play.Words.Length > 1),
            PlayedDl = (uint)squares.Dl,
            PlayedTl = (uint)squares.Tl,
            PlayedDw = (uint)squares.Dw,
            PlayedTw = (uint)squares.Tw,
            DailyTileDistance = (uint)plays.Sum(static play => play.Tiles),
            AverageMoveScore = plays.Average(static play => play.Points),
        };

        uint Count(Func<Play, bool> counts) => (uint)plays.Count(counts);
    }

    private static Reply Nothing(DateTimeOffset askAgain) =>
        Reply.With(new ProtoWordAggregatedStatsResponse { Expiry = (ulong)askAgain.ToUnixTimeSeconds() }) with
        {
            Status = 404,
        };
}
