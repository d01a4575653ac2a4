/*
 * Gives TargetScoreRule its score, beside the common InsertFirst.
 */
namespace Lexaloo.Simulation.Record.Rules;

public interface ITargetScoreRuleData : IRuleData
{
    int TargetScore { get; }
}
