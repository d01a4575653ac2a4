/*
 * Derives the content names of a language's alphabet and word graph.
 */
using Lexaloo.Common.Localisation;

namespace Lexaloo.Simulation.Words;

public static class DictionaryLoaderUtils
{
    public static string GetAlphabetFileName(LocaleCode locale) => $"alphabet_{locale.GetLanguageName()}";

    public static string GetDictionaryFileName(LocaleCode locale, int subset)
    {
        var name = $"wordgraph_{locale.GetLanguageName()}";
        // Subset 2 appends "_subset_2" and -1 appends "_opponents"; 0 and anything below -1 give
        // the plain name.
        return subset switch
        {
            > LocDictionary.FullWordList => $"{name}_subset_{subset}",
            LocDictionary.OpponentWords => $"{name}_opponents",
            _ => name,
        };
    }
}
