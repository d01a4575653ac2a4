/*
 * Adds to Points a word length for WordLengthBonusRule.
 */
namespace Lexaloo.Simulation.Record.Rules;

public interface IWordLengthBonusRuleData : IAbilityRuleData
{
    int WordLength { get; }
}
