/*
 * Describes one entry of a challenge's LevelRewards, with an ordinary claimable and a VIP one,
 * either of which may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a level of the season brings.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class RewardsPassChallengeReward
{
    public int Level { get; set; }
    public int PointsToLevel { get; set; }
    public int? DayAvailable { get; set; }
    public string? GrantClaimable { get; set; }
    public string? GrantVipClaimable { get; set; }
    /// <summary>
    /// Like the two flags below it, it can be null, so a condition has to compare it with true.
    /// </summary>
    public bool? BonusLevel { get; set; }
    public bool? IsFreeExclusive { get; set; }
    public bool? IsVipExclusive { get; set; }
}
