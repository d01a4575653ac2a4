/*
 * Shows the package of a past transaction with its picture and products, in a smaller shape than
 * PackageResponse.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TransactionPackage
{
    public string? PackageIdentifier { get; set; }
    public string? ThumbnailImage { get; set; }
    public List<TransactionProduct>? PackageProducts { get; set; }
}
