/*
 * Holds a collection's name in one language; CollectionClientConfig keeps these by locale.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record CollectionConfigLocalizations(string? CollectionName);
