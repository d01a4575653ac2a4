using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Simulation.Moves;

/// <summary>What a move carries beside its tiles.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class MoveSubData
{
    public string? Bundle { get; set; }
    public string? MoveType { get; set; }

    /// <summary>By user id, after the move.</summary>
    public Dictionary<long, int>? Scores { get; set; }

    public string? StickerIdentifier { get; set; }

    /// <summary>The power-up steps of the move's turn.</summary>
    public PartialMoveData[]? PartialMoves { get; set; }

    public VadevIdeveMoveExtraSubData? VadevIdeveData { get; set; }
}
