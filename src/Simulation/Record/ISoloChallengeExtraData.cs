namespace Lexaloo.Simulation.Record;

public interface ISoloChallengeExtraData
{
    int? ChallengeSequenceId { get; }

    /// <summary>The points that a streak adds to a tile.</summary>
    int? SoloStreakBonusAmount { get; }
}
