namespace Lexaloo.Simulation.Record;

/// <summary>The data of a super-score game's move.</summary>
public interface IVadevIdeveMoveExtraSubData
{
    /// <summary>What the mystery squares under the move's tiles turned into.</summary>
    IReadOnlyList<IMysteryTileRollData>? MysteryRollData { get; }
}
