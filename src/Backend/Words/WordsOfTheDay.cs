using System.Globalization;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Chooses a word for each day. The list begins anew after its end.</summary>
internal sealed class WordsOfTheDay : IBackendFeature
{
    private const int DaysBefore = 30;
    private const int DaysAhead = 14;

    private string[]? _words;

    public void Map(Routes routes) => routes.On<SettingsShown>(Add);

    private void Add(Call call, SettingsShown news)
    {
        _words ??= ReadWords(call.Options.Content);
        if (_words.Length == 0)
            return;
        var today = DateOnly.FromDateTime(call.Now.UtcDateTime);
        news.Document[nameof(ConfigResponse.WordOfTheDay)] = JObject.FromObject(
            Enumerable
                .Range(-DaysBefore, DaysBefore + 1 + DaysAhead)
                .Select(today.AddDays)
                .ToDictionary(
                    day => day.ToString("yyyyMMdd", CultureInfo.InvariantCulture),
                    day => new WotdModel(_words[day.DayNumber % _words.Length])
                )
        );
    }

    private static string[] ReadWords(BackendContent content)
    {
        using var file = content.Open("dictionaries/words_of_the_day");
        if (file == null)
            return [];
        using var text = new StreamReader(file);
        return text.ReadToEnd().Split('\n');
    }
}
