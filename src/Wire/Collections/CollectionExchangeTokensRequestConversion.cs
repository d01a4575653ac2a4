/*
 * Turns a number of tokens into one kind of reward.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CollectionExchangeTokensRequestConversion
{
    /// <summary>
    /// Without the converter, Paint would be written as 2 instead of paint.
    /// </summary>
    [JsonConverter(typeof(StringEnumConverter))]
    public CollectionExcessTokensRewardType Type { get; set; }

    public int Tokens { get; set; }
}
