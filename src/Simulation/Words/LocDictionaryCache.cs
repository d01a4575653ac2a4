/*
 * Shares loaded dictionaries through one concurrent map, keyed by language name and subset.
 * Prefetch fills the map, and the getters only look into it, so they return null until a Prefetch
 * for the same key has succeeded. Nothing is ever removed.
 */
using System.Collections.Concurrent;
using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Simulation.Words;

/// <summary>Keeps every loaded dictionary for the life of the process; all games on all threads share them.</summary>
public static class LocDictionaryCache
{
    private static readonly ConcurrentDictionary<string, LocDictionary> Dictionaries = new();

    public static LocDictionary? GetInstance(LocaleCode language) =>
        GetSubsetInstance(language, LocDictionary.FullWordList);

    public static LocDictionary? GetSubsetInstance(LocaleCode language, int subset) =>
        Dictionaries.GetValueOrDefault(KeyOf(language.GetLanguageName(), subset));

    /// <summary>The dictionary, loaded unless it is cached; null when it cannot be loaded.</summary>
    public static Task<LocDictionary?> Prefetch(LocaleCode locale, int subset, IDictionaryContent content)
    {
        // This only leaves a breadcrumb; loading is still tried. Negative subsets such as
        // OpponentWords pass the check.
        if (!LocDictionary.IsSubsetSupported(locale, subset))
            content.LeaveBreadcrumb(
                "ERROR",
                $"Mapping file data failed for lang {locale.GetLanguageName()}, subset at path {subset}"
            );
        return Prefetch(
            new LocDictionaryLoaderJson(locale, subset, content),
            content.LoggerFactory?.ForName(nameof(LocDictionaryCache))
        );
    }

    public static async Task<LocDictionary?> Prefetch(ILocDictionaryLoader loader, LoggerBase? logger)
    {
        var key = KeyOf(loader.LanguageName, loader.Subset);
        if (Dictionaries.TryGetValue(key, out var cached))
            return cached;
        try
        {
            // Callers that miss at the same time each load, but GetOrAdd hands them all the
            // instance stored first.
            if (await loader.LoadAsync() is { } dictionary)
                return Dictionaries.GetOrAdd(key, dictionary);
            logger?.Error("Failed to load dictionary for {0}", key);
        }
        catch (Exception error)
        {
            logger?.Error(error, "Failed to load dictionary for {0}", key);
        }
        // A failure isn't stored, so the next call tries to load again.
        return null;
    }

    /// <summary>
    /// The full list has the bare language name as its key; subset 2 adds "_2", OpponentWords
    /// "_-1".
    /// </summary>
    private static string KeyOf(string languageName, int subset) =>
        subset == LocDictionary.FullWordList ? languageName : $"{languageName}_{subset}";
}
