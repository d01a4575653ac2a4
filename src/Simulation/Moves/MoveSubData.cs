using Lexaloo.Simulation.Record;

namespace Lexaloo.Simulation.Moves;

/// <summary>What a move carries beside its tiles.</summary>
public class MoveSubData
{
    public virtual string? Bundle { get; set; }
    public virtual string? MoveType { get; set; }

    /// <summary>By user id, after the move.</summary>
    public virtual Dictionary<long, int>? Scores { get; set; }

    public virtual string? StickerIdentifier { get; set; }

    /// <summary>The power-up steps of the move's turn.</summary>
    public virtual PartialMoveData[]? PartialMoves { get; set; }

    public virtual IVadevIdeveMoveExtraSubData? VadevIdeveData { get; set; }
}
