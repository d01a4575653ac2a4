using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>An offer of the clubs' store.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsStoreScreenCoinProductItemData
{
    public string? ProductIdentifier { get; set; }

    /// <summary>What the offer is paid with.</summary>
    public string? CurrencyProductIdentifier { get; set; }
    public int Quantity { get; set; }
    public int Cost { get; set; }
    public string? Thumbnail { get; set; }
    public MysteryBoxConfigData? RollDefinition { get; set; }
}
