/*
 * Gives a price as a type and an amount; GameDataModel sends it under "cost".
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CostModel
{
    public string? Type { get; set; }
    public int Amount { get; set; }
}
