using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Some ladders are played with more blank tiles than others.</summary>
internal static class SoloTileBag
{
    /// <returns>None where it is the usual one.</returns>
    public static List<LetterConfig>? Of(Call call, int moreBlanks, LocaleCode language)
    {
        if (moreBlanks == 0)
            return null;
        call.Options.Content.LoadWords(language);
        if (LocDictionaryCache.GetInstance(language)?.GetLocLanguage() is not { } alphabet)
            return null;
        var kind = GameType.SoloSeries.GetSimulationType();
        return
        [
            .. Enumerable
                .Range(0, alphabet.GetNumLetters())
                .Select(alphabet.GetLetterByTileBagOrder)
                .Select(letter => new LetterConfig
                {
                    Text = letter.IsBlankTile ? " " : letter.Text,
                    Count = letter.GetCount(kind) + (letter.IsBlankTile ? moreBlanks : 0),
                })
                .Where(static letter => letter.Count > 0),
        ];
    }

    /// <summary>The same as a rule of a game.</summary>
    public static OverrideTileBagRuleData? RuleOf(Call call, int moreBlanks, LocaleCode language) =>
        Of(call, moreBlanks, language) is { } bag
            ? new() { TileBagInfo = bag.ToDictionary(static letter => letter.Text!, static letter => letter.Count) }
            : null;
}
