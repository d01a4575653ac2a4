using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What may be in a surprise box: a package, and how many of it.</summary>
/// <param name="Probability">A weight beside those of the others.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record RollItem(string PackageIdentifier, int Probability, int Quantity);
