using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class PurchasePackageMetadata
{
    public string? TilesetId { get; set; }

    /// <summary>Whether the player had run out of something.</summary>
    public bool? DesperateBuy { get; set; }
}
