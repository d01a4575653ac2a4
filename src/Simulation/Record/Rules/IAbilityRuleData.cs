namespace Lexaloo.Simulation.Record.Rules;

/// <summary>An ability that gives or takes points.</summary>
public interface IAbilityRuleData : IRuleData
{
    int Points { get; }
}
