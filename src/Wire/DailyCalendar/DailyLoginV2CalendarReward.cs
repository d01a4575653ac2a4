using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a day of the calendar gives.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class DailyLoginV2CalendarReward
{
    public string? Type { get; set; }
    public string? Identifier { get; set; }
    public int Amount { get; set; }
    public StringEnum<ClaimStatus> Status { get; set; }

    /// <summary>The look of the box, if it is one.</summary>
    [JsonProperty("thumbnail")]
    public string? ThumbnailImage { get; set; }
    public List<PreviewItem>? RollPreview { get; set; }
}
