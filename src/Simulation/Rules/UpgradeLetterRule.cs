/*
 * Decides whether a tile bears the rule's letter and, if so, adds the rule's points to that tile
 * through the tile's own upgrade count.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>Points on the local player's tiles of one letter.</summary>
public sealed class UpgradeLetterRule(IUpgradeLetterRuleData data)
    : SimulationRule(GameRulesConstants.UpgradeLetterRule, SimulationRuleFeature.ModifyWordScorePreMove)
{
    public IUpgradeLetterRuleData Data { get; } = data;

    /// <summary>
    /// Compares letter text, not indexes, and ignores case, so "e" in the data matches a tile "E".
    /// </summary>
    public bool Matches(GameboardTile tile, GameSimulation simulation) =>
        string.Equals(
            simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Text,
            Data.Letter,
            StringComparison.InvariantCultureIgnoreCase
        );

    /// <summary>Each matching rule adds its points once to a tile.</summary>
    public void ApplyUpgradeToTile(
        GameboardTile tile,
        GameSimulation simulation,
        IReadOnlyList<UpgradeLetterRule> upgradeLetterRules,
        int upgradeLetterPointSum
    )
    {
        // With two matching rules, a tile whose count is already 2 gets nothing more, so repeated
        // calls can't pile up points.
        if (
            Matches(tile, simulation)
            && tile.UpgradeLetterAbilityCount < upgradeLetterRules.Count(rule => rule.Matches(tile, simulation))
        )
            tile.AddUpgradeLetterAbilityPoints(Data.Points, upgradeLetterPointSum);
    }
}
