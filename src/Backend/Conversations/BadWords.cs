using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Masks bad words of the languages that the members know. Such a message also brings advice on how to stay safe.</summary>
internal sealed class BadWords : IBackendFeature
{
    private const string SafetyFlag = "HQX_PLAYER_SAFETY";

    public void Map(Routes routes) => routes.On<MessageWritten>(Mask);

    /// <summary>For what can't be masked, such as names.</summary>
    public bool AreIn(Call call, string text) => Mask(call, text, [call.Player]) != text;

    private string Mask(Call call, string text, IEnumerable<HqxId> readers) =>
        readers
            .SelectMany(reader => LanguagesOf(call, reader))
            .Distinct()
            .Aggregate(text, (current, language) => call.Options.Content.BadWordsOf(language).Apply(current));

    private void Mask(Call call, MessageWritten news)
    {
        var text = news.Message.Text ?? "";
        var masked = Mask(call, text, news.Members);
        if (masked == text)
            return;
        news.Message.Text = masked;
        news.Message.Meta!.System = new JObject { ["flags"] = new JArray(SafetyFlag) };
    }

    private static IEnumerable<LocaleCode> LanguagesOf(Call call, HqxId player)
    {
        var user = call.Feature<Players>().Find(call, player);
        StringEnum<LocaleCode>[] known = [user?.Locale ?? default, .. user?.EnabledLocales ?? []];
        return known
            .Select(static locale => locale.Value)
            .Where(static locale => locale is not (LocaleCode.Invalid or LocaleCode.GB))
            .DefaultIfEmpty(LocaleCode.EN);
    }
}
