/*
 * Builds the starting bag from the record's counts, giving each tile the points that the bag's
 * language sets for its letter.
 */
using Lexaloo.Simulation.Record.Rules;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Rules;

/// <summary>Fills the bag with the tiles that the back end sent.</summary>
public sealed class OverrideTileBagRule(IOverrideTileBagRuleData data)
    : SimulationRule(GameRulesConstants.OverrideTileBagRule, SimulationRuleFeature.TileBagSetUp)
{
    public override bool SetUpInitialLetterBag(GameSimulation simulation)
    {
        foreach (var (text, count) in data.TileBagInfo ?? new Dictionary<string, int>())
        {
            // An unknown letter is reported and skipped; the rest of the bag is still filled.
            if (FindLetter(text, simulation.TileBagLanguage) is { } letter)
                simulation.CreateAndAddLetter(letter.WordIndex, letter.Points, count);
            else
                simulation.Assert(false, $"OverrideTileBagRule: no letter '{text}' in the language");
        }
        // Missing data also ends here, so the bag then counts as filled without any tile.
        return true;
    }

    /// <summary>
    /// Only the first character is looked up.
    /// </summary>
    private static LocLetter? FindLetter(string text, LocLanguage language) =>
        string.IsNullOrWhiteSpace(text) ? language.GetBlankLetter() : language.GetLetterByText(text[0]);
}
