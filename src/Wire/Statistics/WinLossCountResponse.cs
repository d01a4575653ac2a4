using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class WinLossCountResponse
{
    public int WinCount { get; set; }
    public int LossCount { get; set; }
    public int TieCount { get; set; }
}
