using Brisko.Core.Util;

namespace Brisko.Plenk.Services.LeaderboardV2;

/// <summary>A page of a leaderboard, or why there is none.</summary>
public sealed partial class GetLeaderboardDataResult : Result<LeaderboardError>
{
    public GetLeaderboardDataResult(IReadOnlyList<Entry> entries, LeaderboardMetadata? metadata)
    {
        Entries = entries;
        Metadata = metadata;
    }

    public GetLeaderboardDataResult(ErrorInfo<LeaderboardError> error)
        : base(error) { }

    /// <summary>As the back end orders them; none of a failure.</summary>
    public IReadOnlyList<Entry> Entries { get; } = [];

    public LeaderboardMetadata? Metadata { get; }
}
