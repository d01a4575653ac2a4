namespace Lexaloo.Simulation.Record.Rules;

public interface IOverrideTileBagRuleData : IRuleData
{
    /// <summary>The number of tiles of each letter; an empty text is the blank.</summary>
    IReadOnlyDictionary<string, int>? TileBagInfo { get; }
}
