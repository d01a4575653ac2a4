/*
 * Pairs current_eula_id, 0 when absent, with a map of numbers whose keys stay as sent.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TosResponse
{
    public int CurrentEulaId { get; set; }
    public Dictionary<string, int>? AcceptedEula { get; set; }
}
