/*
 * Locates the built dictionaries below the repository's root and loads them for benchmarks.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lexaloo.Tests;

namespace Lexaloo.Bench;

/// <summary>The dictionaries that the build has made.</summary>
public static class GameContent
{
    public static readonly string Dictionaries = Path.Combine(Repository.Root, "artifacts", "content", "dictionaries");

    /// <summary>
    /// Blocks until the dictionary is loaded; a failed load throws its own exception, not an
    /// AggregateException.
    /// </summary>
    public static LocDictionary LoadDictionary(LocaleCode locale) =>
        new LocDictionaryLoaderJson(locale, LocDictionary.FullWordList, new DictionaryFolder(Dictionaries))
            .LoadAsync()
            .GetAwaiter()
            .GetResult()!;
}
