/*
 * Bundles a thumbnail with a list of coin products; either one is left out of the JSON when null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsOneWordRewardData
{
    public string? Thumbnail { get; set; }
    public List<PackageProductResponse>? CoinProducts { get; set; }
}
