using System.Collections.Concurrent;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>The word searches that come with the game, in each language. After the last they begin anew.</summary>
internal sealed class WordSearchBook(BackendContent content)
{
    private readonly ConcurrentDictionary<LocaleCode, WordSearchPuzzle[]> _all = [];

    /// <returns>None when the game has none in this language.</returns>
    public WordSearchPuzzle? Of(DateOnly day, LocaleCode language) => At(day.DayNumber, language);

    /// <inheritdoc cref="Of"/>
    public WordSearchPuzzle? At(int place, LocaleCode language) =>
        _all.GetOrAdd(language, Read) is { Length: > 0 } all ? all[place % all.Length] : null;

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
