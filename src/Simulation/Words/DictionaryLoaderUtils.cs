using Lexaloo.Common.Localisation;

namespace Lexaloo.Simulation.Words;

public static class DictionaryLoaderUtils
{
    public static string GetAlphabetFileName(LocaleCode locale) => $"alphabet_{locale.GetLanguageName()}";

    public static string GetDictionaryFileName(LocaleCode locale, int subset)
    {
        var name = $"wordgraph_{locale.GetLanguageName()}";
        return subset > LocDictionary.FullWordList ? $"{name}_subset_{subset}" : name;
    }
}
