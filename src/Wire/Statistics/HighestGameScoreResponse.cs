using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class HighestGameScoreResponse
{
    public int Score { get; set; }
    public long GameId { get; set; }
    public HqxId Opponent { get; set; }
    public long Timestamp { get; set; }
}
