using System.Collections.Concurrent;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>The wheels that come with the game, in each language. After the last they begin anew.</summary>
internal sealed class WheelBook(BackendContent content)
{
    private static readonly int[] Quarters = [2, 1, 3];

    private readonly ConcurrentDictionary<LocaleCode, Wheel[]> _all = [];

    /// <param name="more">Those beyond the week's own ones come from far away, as its neighbours are next week's.</param>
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
                    .Concat(Enumerable.Range(0, more).Select(number => PlaceOfMore(week, count, number, all.Length)))
                    .Select(i => all[i % all.Length])
                    .Chunk(together)
                    .SelectMany(static set =>
                        set.OrderBy(static wheel => wheel.Words.Sum(static one => one.Word.Length))
                    ),
            ];
    }

    /// <summary>As many as a week has from one quarter of the book, then as many from the next one.</summary>
    private static int PlaceOfMore(int week, int count, int number, int all)
    {
        var (round, place) = Math.DivRem(number, count);
        return (week + round / Quarters.Length) * count + place + Quarters[round % Quarters.Length] * all / 4;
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
