namespace Lexaloo.Simulation.Record.Rules;

public interface IFixedTileBagRuleData : IRuleData
{
    /// <summary>The letters in the order in which they are drawn.</summary>
    IReadOnlyList<string>? Letters { get; }
}
