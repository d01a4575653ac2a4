/*
 * Wraps a map of texts under data; the naming strategy leaves its keys unchanged.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class IrvoGetGameAccountsResponse
{
    public Dictionary<string, string>? Data { get; set; }
}
