using Brisko.Plenk.Services.LeaderboardV2;

namespace Lexaloo.People;

public static class LeaderboardRequests
{
    private const int BucketSize = 30;

    /// <summary>Asks for the board on which the player stands.</summary>
    /// <returns>Whether it came, and the board; none for whoever has no points there.</returns>
    public static async Task<(bool IsFetched, LeaderboardModel? Board)> FetchBoard(
        this LeaderboardServiceBase boards,
        LeaderboardId name,
        UserManager users,
        int? periodsBack
    )
    {
        if (string.IsNullOrEmpty(name.Value) || users.CurrentUser is not { } self)
            return (true, null);
        var answer = await boards.GetLeaderboardDataForPlayerId(
            name,
            self.BriskoAccountId,
            rank: 0,
            before: 0,
            after: BucketSize,
            periodOffset: periodsBack,
            details: true
        );
        // The answer belongs to whoever asked.
        if (self != users.CurrentUser)
            return (false, null);
        if (answer.ErrorInfo?.Error == LeaderboardError.NoScore)
            return (true, null);
        if (LeaderboardModel.Of(name, answer) is { } board)
            return (true, board);
        Log<LeaderboardModel>.Error("The leaderboard can't be fetched: {0}", answer.ErrorInfo);
        return (false, null);
    }
}
