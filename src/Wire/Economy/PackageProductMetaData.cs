/*
 * Pairs a product identifier with a quantity; as a record it compares by value.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record PackageProductMetaData(string? ProductIdentifier, int Quantity);
