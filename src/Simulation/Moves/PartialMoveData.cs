using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Simulation.Moves;

/// <summary>A power-up step: it acts inside a turn and is not the turn's move.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class PartialMoveData
{
    /// <summary>Three numbers joined by "_": the second is the move's index, the third the step's index in it.</summary>
    public string? Id { get; set; }

    /// <summary>The checksum of the board after the step.</summary>
    public int BoardChecksum { get; set; }

    [JsonProperty("ts")]
    public long Timestamp { get; set; }

    /// <summary>One of <see cref="PartialMoveType"/>.</summary>
    public string? Type { get; set; }

    public string? SubType { get; set; }
    public PartialMoveMetadata? Metadata { get; set; }

    /// <summary>The ids of the boosted tiles; what is no number counts as 0. Null without any.</summary>
    public List<int>? GetBoostedTiles() =>
        Metadata?.TileIds is { } tileIds
            ?
            [
                .. tileIds
                    .Split(',', StringSplitOptions.RemoveEmptyEntries)
                    .Select(id => MoveUtils.ParseTileId(id) ?? 0),
            ]
            : null;
}
