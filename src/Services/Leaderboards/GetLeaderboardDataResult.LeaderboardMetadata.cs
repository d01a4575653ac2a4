namespace Brisko.Plenk.Services.LeaderboardV2;

public sealed partial class GetLeaderboardDataResult
{
    /// <summary>What the back end tells of the period that was asked for.</summary>
    public sealed record LeaderboardMetadata
    {
        public bool IsActive { get; init; }

        public DateTime? StartTime { get; init; }

        public DateTime? EndTime { get; init; }

        public TimeSpan? TimeLeft { get; init; }

        public long? PeriodNumber { get; init; }

        public IReadOnlyList<ActiveWindow> InWindows { get; init; } = [];

        public string? Tier { get; init; }

        public string? Bucket { get; init; }

        public int? Card { get; init; }

        public sealed record ActiveWindow(DateTime Start, DateTime End);
    }
}
