/*
 * Goes as Data inside UseInventoryItemParams and ties a use to a move, a partial move and a board
 * checksum.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Where in a game something was used.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class InventoryUseData
{
    /// <summary>
    /// A null text is left out of the JSON; the integers cannot be null, so an unset one goes out
    /// as 0.
    /// </summary>
    public string? TileIds { get; set; }
    public string? NewTileIds { get; set; }
    public int MoveIndex { get; set; }
    public int PartialMoveIndex { get; set; }
    public int BoardChecksum { get; set; }
    public TileFreezeInfo? TileFreezeInfo { get; set; }
}
