using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>The crosswords that come with the game, one for each day of a year. Then they begin anew.</summary>
internal sealed class CrosswordBook(BackendContent content)
{
    private readonly Lazy<Crossword[]> _all = new(() => Read(content));

    /// <returns>None when the game has no crosswords.</returns>
    public Crossword? Of(DateOnly day) => _all.Value is { Length: > 0 } all ? all[day.DayNumber % all.Length] : null;

    private static Crossword[] Read(BackendContent content)
    {
        using var file = content.Open("crosswords/en.json");
        if (file == null)
            return [];
        using var text = new StreamReader(file);
        return JsonConvert.DeserializeObject<Crossword[]>(text.ReadToEnd()) ?? [];
    }
}
