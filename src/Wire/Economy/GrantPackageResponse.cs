/*
 * Names a granted reward package and lists its product lines, either of which can be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class GrantPackageResponse
{
    public string? RewardPackage { get; set; }
    public List<PackageProductResponse>? PackageProducts { get; set; }
}
