using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>A place offered something for watching an ad.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record WatchToEarnImpression(long Date, string SurfacingPoint);
