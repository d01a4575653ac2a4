/*
 * Adds to Points the exact number of words that earns them.
 */
namespace Lexaloo.Simulation.Record.Rules;

public interface IMultiWordComboRuleData : IAbilityRuleData
{
    int NumberOfWords { get; }
}
