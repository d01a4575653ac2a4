namespace Lexaloo.Simulation.Record.Rules;

public interface IMoveCountGameOverRuleData : IRuleData
{
    /// <summary>Above 0, a losing player's game waits at its last move for bought extra moves.</summary>
    long GameOverDelay { get; set; }

    /// <summary>The moves of both players together.</summary>
    long? MoveCount { get; set; }
}
