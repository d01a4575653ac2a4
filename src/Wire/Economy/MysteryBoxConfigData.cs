/*
 * Pairs what is shown of a box beforehand, RollPreview, with the weighted packages that it may
 * hold, RollData.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How an experiment describes a surprise box.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class MysteryBoxConfigData
{
    public string? RollType { get; set; }
    public List<PreviewItem>? RollPreview { get; set; }
    public List<RollItem>? RollData { get; set; }
}
