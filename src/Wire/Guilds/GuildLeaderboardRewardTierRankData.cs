/*
 * Describes a prize by its quantity, picture and mystery box; the quantity is written even at 0,
 * the other two only when they are set.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a place on a board wins.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildLeaderboardRewardTierRankData
{
    public long Quantity { get; set; }
    public string? Thumbnail { get; set; }
    public MysteryBoxConfigData? RollDefinition { get; set; }
}
