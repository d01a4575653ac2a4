namespace Lexaloo.Simulation.Record.Rules;

public interface IOverrideTileBagRuleData : IRuleData
{
    /// <summary>
    /// The number of tiles of each letter; an empty text is the blank. Their order numbers the tiles, so it is the
    /// record's on every device.
    /// </summary>
    IReadOnlyDictionary<string, int>? TileBagInfo { get; }
}
