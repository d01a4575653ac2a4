using Brisko.Core.Util;

namespace Brisko.Plenk.Services.LeaderboardV2;

public abstract class LeaderboardServiceBase
{
    /// <summary>The entries around a rank; the back end chooses the middle when there is none.</summary>
    /// <param name="before">Negative to leave the number to the back end.</param>
    /// <param name="periodOffset">How many periods back.</param>
    public abstract Task<GetLeaderboardDataResult> GetLeaderboardData(
        LeaderboardId leaderboard,
        long? rank,
        int before,
        int after,
        string? tier = null,
        bool cardinality = false,
        bool extra = false,
        int? periodOffset = null,
        bool details = false
    );

    /// <summary>The entries around a player.</summary>
    public abstract Task<GetLeaderboardDataResult> GetLeaderboardDataForPlayerId(
        LeaderboardId leaderboard,
        Pid playerId,
        long? rank,
        int before,
        int after,
        bool cardinality = false,
        bool extra = false,
        int? periodOffset = null,
        bool details = false
    );
}
