using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UsedHintResponse
{
    /// <summary>What is left after it, as it may have been bought.</summary>
    public int? CoinBalance { get; set; }
}
