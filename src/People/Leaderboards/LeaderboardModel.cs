using Brisko.Core.Util;
using Brisko.Plenk.Services.LeaderboardV2;
using Lexaloo.Common.Time;
using Newtonsoft.Json;

namespace Lexaloo.People;

/// <summary>A leaderboard as it stood at its last fetch.</summary>
/// <param name="EndTime">In seconds of Unix time.</param>
/// <param name="Bucket">Tells its players from those who are compared elsewhere meanwhile.</param>
public sealed record LeaderboardModel(
    string Name,
    long EndTime,
    IReadOnlyList<LeaderboardUserModel> Users,
    string? Bucket = null,
    string? Tier = null
)
{
    /// <summary>Differs from one week to the next.</summary>
    [JsonIgnore]
    public string Id => $"{Name}_{EndTime}";

    [JsonIgnore]
    public long TimeLeftInSeconds => Math.Max(0, EndTime - TimeUtils.ServerUnix());

    [JsonIgnore]
    public bool IsExpired => TimeLeftInSeconds == 0;

    /// <returns>None when the answer doesn't say until when the board runs.</returns>
    public static LeaderboardModel? Of(LeaderboardId name, GetLeaderboardDataResult answer) =>
        answer is { IsSuccessful: true, Metadata: { EndTime: { } end } metadata }
            ? new(
                name.ToString(),
                TimeUtil.DateTimeToTimestamp(end),
                [
                    .. answer.Entries.Select(static entry => new LeaderboardUserModel(
                        entry.PlayerId,
                        entry.Rank,
                        entry.Score
                    )),
                ],
                metadata.Bucket,
                metadata.Tier
            )
            : null;

    public LeaderboardUserModel? Find(Pid account) => Users.FirstOrDefault(user => user.Vrid == account);
}
