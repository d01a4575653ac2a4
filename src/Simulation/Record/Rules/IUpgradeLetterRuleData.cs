/*
 * Adds to Points a letter for UpgradeLetterRule, which may be null.
 */
namespace Lexaloo.Simulation.Record.Rules;

public interface IUpgradeLetterRuleData : IAbilityRuleData
{
    string? Letter { get; }
}
