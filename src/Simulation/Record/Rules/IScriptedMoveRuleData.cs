namespace Lexaloo.Simulation.Record.Rules;

public interface IScriptedMoveRuleData : IRuleData
{
    int MoveIndex { get; }
    string? Word { get; }

    /// <summary>Counted from 1, like the row.</summary>
    int Col { get; }

    int Row { get; }
    bool Down { get; }
}
