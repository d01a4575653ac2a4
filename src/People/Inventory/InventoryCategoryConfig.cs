using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.People;

/// <summary>Rows that stand together.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record InventoryCategoryConfig(string? Category, string[]? Sections);
