using System.Collections.Concurrent;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>The word searches that come with the game, in each language. After the last they begin anew.</summary>
internal sealed class WordSearchBook(BackendContent content)
{
    private const int FirstOnes = 3;

    /// <summary>Two beside each other are about the same thing.</summary>
    private const int Apart = 2;

    private readonly ConcurrentDictionary<LocaleCode, WordSearchPuzzle[]> _all = [];

    /// <summary>A thing comes again only when all others have been there.</summary>
    /// <returns>None when the game has none in this language.</returns>
    public WordSearchPuzzle? Of(DateOnly day, LocaleCode language)
    {
        var all = _all.GetOrAdd(language, Read);
        WordSearchPuzzle[] ofDays =
        [
            .. all.Index()
                .OrderBy(static one => one.Index % Apart)
                // Whoever has just begun knows the first ones.
                .Skip(FirstOnes)
                .Select(static one => one.Item),
        ];
        return ofDays.Length > 0 ? ofDays[day.DayNumber % ofDays.Length] : null;
    }

    /// <summary>With these everybody begins, and none of them comes on a day.</summary>
    /// <returns>None when the game has none in this language.</returns>
    public WordSearchPuzzle? First(int number, LocaleCode language) =>
        _all.GetOrAdd(language, Read) is { Length: > 0 } all ? all[number * Apart % all.Length] : null;

    private WordSearchPuzzle[] Read(LocaleCode language)
    {
        var name = (language == LocaleCode.GB ? LocaleCode.EN : language).GetEnumStringValue();
        using var file = content.Open($"word-search/{name}.json");
        if (file == null)
            return [];
        using var text = new StreamReader(file);
        return JsonConvert.DeserializeObject<WordSearchPuzzle[]>(text.ReadToEnd()) ?? [];
    }
}
