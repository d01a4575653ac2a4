using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// What practice partners have achieved before anybody here met them, as strong as each is. What they do here is added.
/// </summary>
internal static class PartnerRecord
{
    private const int MovesInGame = 13;

    /// <summary>Of the average; the last point is that of today.</summary>
    private static readonly double[] Course = [0.93, 0.98, 0.96, 1.03, 1];

    /// <summary>Of a move, as a rule.</summary>
    public static int PointsOf(Partner partner)
    {
        // Whoever aims higher doesn't find such a word each time.
        var points = 8 + 2 * partner.Level;
        return partner.Target > 0 ? Math.Min(points, partner.Target) : points;
    }

    public static void AddTo(UserStatsDataResponse stats, Partner partner)
    {
        var games = 180 + (int)(partner.Id * 37 % 160);
        var points = PointsOf(partner);
        var wins = games * (20 + 7 * partner.Level) / 100;
        var scores = games * MovesInGame * points;

        var moves = stats.TotalMoves + games * MovesInGame;
        stats.AverageMoveScore = (stats.AverageMoveScore * stats.TotalMoves + scores) / moves;
        stats.TotalMoves = moves;
        stats.MoveScoreGraph = Course
            .Index()
            .ToDictionary(static point => $"{point.Index + 1}", point => point.Item * stats.AverageMoveScore);

        stats.GamesPlayed += games;
        stats.TotalScore += scores;
        stats.AverageGameScore = stats.TotalScore / (float)stats.GamesPlayed;
        var best = MovesInGame * points * 3 / 2;
        if (!(stats.HighestGameScore?.Score >= best))
            stats.HighestGameScore = new() { Score = best };
        stats.WinLossCount ??= new();
        stats.WinLossCount.WinCount += wins;
        stats.WinLossCount.LossCount += games - wins;
        stats.UniqueWordsCount += games * (2 + partner.Level) / 3;
    }
}
