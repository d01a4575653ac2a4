/*
 * Describes a claimed item inside ClaimableItemResponse. It shares much with
 * ClaimableInventoryItemData, but leaves nulls out of the JSON.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ClaimableItemDataResponse
{
    public int? AchievementId { get; set; }
    public int? AchievementTierIndex { get; set; }
    public bool? BonusLevel { get; set; }
    public int? ChallengeId { get; set; }
    /// <summary>
    /// Plain text here, while ClaimableInventoryItemData has a StringEnum of ClaimType, so this
    /// class does not limit it to the listed names.
    /// </summary>
    public string? ClaimType { get; set; }

    /// <summary>Counts by product.</summary>
    public Dictionary<string, string>? CoinProducts { get; set; }
    public int? GrantingLevel { get; set; }
    public int? Level { get; set; }

    /// <inheritdoc cref="CoinProducts"/>
    public Dictionary<string, string>? Package { get; set; }
    public string? PackageIdentifier { get; set; }
}
