using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Board;

/// <summary>Places in the list of all moves in percent, 100 being the best one.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record WordRadarBounds(int LowerBound, int UpperBound);
