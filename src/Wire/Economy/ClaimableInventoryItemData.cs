/*
 * Describes why a claimable item exists and what it gives. ClaimType names the source, and the
 * nullable members hold details that may be missing.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>
/// No null handling is set, so missing details are written as null by default, where
/// ClaimableItemDataResponse leaves them out.
/// </summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ClaimableInventoryItemData
{
    public StringEnum<ClaimType> ClaimType { get; set; }
    public string? PackageIdentifier { get; set; }
    public long? ProductId { get; set; }
    public long? RecipientId { get; set; }
    public int? AchievementId { get; set; }
    public int? AchievementTierIndex { get; set; }
    public Dictionary<string, string>? CoinProducts { get; set; }
    public int? GrantingLevel { get; set; }
    public int? Level { get; set; }
    public int? ChallengeId { get; set; }
    public bool? Vip { get; set; }
    public bool? BonusLevel { get; set; }
    public long? GrantedFromChallengeId { get; set; }
    public int? GrantedFromGoalIndex { get; set; }
    public string? GoalDeadline { get; set; }
}
