using System.Collections.Concurrent;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>The wheels that come with the game, in each language. After the last they begin anew.</summary>
internal sealed class WheelBook(BackendContent content)
{
    private readonly ConcurrentDictionary<LocaleCode, Wheel[]> _all = [];

    /// <param name="more">Those beyond the week's own ones come from the book's other half.</param>
    /// <param name="together">So many come at a time, those with the fewest squares first.</param>
    public IReadOnlyList<Wheel> Of(int week, int count, int more, int together, LocaleCode language)
    {
        var all = _all.GetOrAdd(language, Read);
        return all.Length == 0
            ? []
            :
            [
                .. Enumerable
                    .Range(week * count, count)
                    .Concat(Enumerable.Range(week * count + all.Length / 2, more))
                    .Select(i => all[i % all.Length])
                    .Chunk(together)
                    .SelectMany(static set =>
                        set.OrderBy(static wheel => wheel.Words.Sum(static one => one.Word.Length))
                    ),
            ];
    }

    private Wheel[] Read(LocaleCode language)
    {
        var name = (language == LocaleCode.GB ? LocaleCode.EN : language).GetEnumStringValue();
        using var file = content.Open($"word-wheel/{name}.json");
        if (file == null)
            return [];
        using var text = new StreamReader(file);
        return JsonConvert.DeserializeObject<Wheel[]>(text.ReadToEnd()) ?? [];
    }
}
