/*
 * Hands out tiles in a scripted order. The constructor turns the letters into word indexes once,
 * GetIndexOfNextTileToDraw walks through them with _next as its cursor, and Restart rewinds that
 * cursor. Without Restart, a replay would go on from where the last draw stopped.
 */
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>Draws a fixed sequence of letters, for scripted games.</summary>
public sealed class FixedTileBagRule : SimulationRule
{
    private readonly List<byte> _letterIndexes = [];
    private int _next;

    public FixedTileBagRule(IFixedTileBagRuleData data, GameSimulation simulation)
        : base(GameRulesConstants.FixedTileBagRule, SimulationRuleFeature.TileBag)
    {
        var language = simulation.TileBagLanguage;
        foreach (var text in data.Letters ?? [])
        {
            // Only the first character of a text counts. Empty texts, blanks and unknown letters
            // are reported and left out, so the letters after them move up.
            if (text is [var first, ..] && language.GetLetterByText(first) is { IsBlankTile: false } letter)
                _letterIndexes.Add(letter.WordIndex);
            else
            {
                simulation.LeaveBreadcrumb(
                    "ERROR",
                    $"FixedTileBagRule: No tile in {language.LanguageName} locale matching {text}"
                );
                simulation.LogDebug(
                    "FixedTileBagRule: No tile in '{0}' locale matching '{1}'",
                    language.LanguageName,
                    text
                );
            }
        }
    }

    /// <summary>Starts the sequence again, so that every replay draws the same tiles.</summary>
    public void Restart() => _next = 0;

    public override int GetIndexOfNextTileToDraw(GameSimulation simulation)
    {
        // The sequence is used up, so the next rule chooses the tile.
        if (_next == _letterIndexes.Count)
            return -1;
        // The cursor moves on even when the bag lacks the letter, so the next call tries the
        // following one.
        var letterIndex = _letterIndexes[_next++];
        var index = simulation.RemainingTileBag.FindTileIndexByLetterIndex(letterIndex);
        if (index == -1)
        {
            var letter = simulation.TileBagLanguage.GetLetterByIndex(letterIndex)?.Text;
            var message = $"FixedTileBagRule: No tile left in bag matching '{letter}' (0x{letterIndex})";
            simulation.LeaveBreadcrumb("ERROR", message);
            simulation.LogDebug("{0}", message);
        }
        return index;
    }
}
