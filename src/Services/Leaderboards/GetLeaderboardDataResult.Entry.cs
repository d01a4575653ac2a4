using Brisko.Core.Util;

namespace Brisko.Plenk.Services.LeaderboardV2;

public sealed partial class GetLeaderboardDataResult
{
    /// <summary>One row. Sorts by score from the highest down, then by player; whose both are equal are the same.</summary>
    public sealed record Entry(
        LeaderboardId Leaderboard,
        Pid PlayerId,
        long Rank,
        long Score,
        string? Extra,
        string? Tier,
        long? PeriodOffset
    ) : IComparable<Entry>
    {
        public int CompareTo(Entry? other)
        {
            if (other == null)
                return 1;
            var byScore = other.Score.CompareTo(Score);
            return byScore != 0 ? byScore : PlayerId.CompareTo(other.PlayerId);
        }

        public bool Equals(Entry? other) => other != null && CompareTo(other) == 0;

        public override int GetHashCode() => HashCode.Combine(Score, PlayerId);
    }
}
