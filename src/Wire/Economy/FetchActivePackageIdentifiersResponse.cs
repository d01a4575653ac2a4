/*
 * Lists the identifiers of active packages under active_identifiers; the list can be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class FetchActivePackageIdentifiersResponse
{
    public List<string>? ActiveIdentifiers { get; set; }
}
