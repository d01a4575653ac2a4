using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DedidAdozavRewardWithQuantity
{
    /// <summary>The card that ends the climb.</summary>
    public const string Bust = "dedid_adozav_bust_identifier";

    /// <summary>A product.</summary>
    public string Id { get; set; } = "";

    public int Quantity { get; set; }
}
