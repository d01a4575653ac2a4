using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Simulation.Moves;

/// <summary>The tiles of a power-up step, as ids that are each followed by a comma.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class PartialMoveMetadata
{
    public string? TileIds { get; set; }

    /// <summary>The tiles drawn in exchange.</summary>
    public string? NewTileIds { get; set; }
}
