using System.Collections.Concurrent;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Masks bad words of the languages that the members know. Such a message also brings advice on how to stay safe.</summary>
internal sealed class BadWords : IBackendFeature
{
    private const string SafetyFlag = "HQX_PLAYER_SAFETY";

    private readonly ConcurrentDictionary<string, WordMask> _masks = [];

    public void Map(Routes routes) => routes.On<MessageWritten>(Mask);

    /// <summary>Whether it is one that nobody should be shown unasked.</summary>
    public bool Has(Call call, string language, string word) => MaskOf(call, language).Apply(word) != word;

    /// <summary>For what can't be masked, such as names.</summary>
    public bool AreIn(Call call, string text) => Mask(call, text, [call.Player]) != text;

    private string Mask(Call call, string text, IEnumerable<HqxId> readers) =>
        readers
            .SelectMany(reader => LanguagesOf(call, reader))
            .Distinct()
            .Aggregate(text, (current, language) => MaskOf(call, language).Apply(current));

    private void Mask(Call call, MessageWritten news)
    {
        var text = news.Message.Text ?? "";
        var masked = Mask(call, text, news.Members);
        if (masked == text)
            return;
        news.Message.Text = masked;
        news.Message.Meta!.System = new JObject { ["flags"] = new JArray(SafetyFlag) };
    }

    private static IEnumerable<string> LanguagesOf(Call call, HqxId player)
    {
        var user = call.Feature<Players>().Find(call, player);
        StringEnum<LocaleCode>[] known = [user?.Locale ?? default, .. user?.EnabledLocales ?? []];
        return known
            .Select(static locale => locale.Value)
            .Where(static locale => locale is not (LocaleCode.Invalid or LocaleCode.GB))
            .DefaultIfEmpty(LocaleCode.EN)
            .Select(static locale => locale.GetLanguageName());
    }

    private WordMask MaskOf(Call call, string language) =>
        _masks.GetOrAdd(
            language,
            static (language, content) =>
            {
                using var file = content.Open($"bad-words/{language}.txt");
                if (file == null)
                    return new WordMask([]);
                using var text = new StreamReader(file);
                return new WordMask(text.ReadToEnd().Split('\n'));
            },
            call.Options.Content
        );
}
