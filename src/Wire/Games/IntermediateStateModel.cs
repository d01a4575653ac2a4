using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A turn in progress.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class IntermediateStateModel : IIntermediateStateModel
{
    public HqxId UserId { get; set; }
    public long MoveIndex { get; set; }

    /// <summary>The power-up steps that were made before the word is played.</summary>
    public PartialMoveData[]? PartialMoves { get; set; }
}
