/*
 * Gives TileFreezeRule its list of freezes, which may be null.
 */
namespace Lexaloo.Simulation.Record.Rules;

public interface ITileFreezeRuleData : IRuleData
{
    IReadOnlyList<ITileFreezeInfo>? TileFreezeInfo { get; }
}
