using Lexaloo.Common.Localisation;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// Masks bad words of the languages that the members know, unless they are everyday words of another one of them. Such a
/// message also brings advice on how to stay safe.
/// </summary>
internal sealed class BadWords : IBackendFeature
{
    private const string SafetyFlag = "HQX_PLAYER_SAFETY";

    public void Map(Routes routes) => routes.On<MessageWritten>(Mask);

    /// <summary>For what can't be masked, such as names.</summary>
    public static bool AreIn(Call call, string text) => Mask(call, text, [call.Player]) != text;

    private static string Mask(Call call, string text, IEnumerable<HqxId> readers) =>
        call
            .Options.Content.BadWordsOf(
                readers.SelectMany(reader => Players.LanguagesOf(call, reader)).DefaultIfEmpty(LocaleCode.EN)
            )
            .Apply(text);

    private static void Mask(Call call, MessageWritten news)
    {
        var text = news.Message.Text ?? "";
        var masked = Mask(call, text, news.Members);
        if (masked == text)
            return;
        news.Message.Text = masked;
        news.Message.Meta!.System = new JObject { ["flags"] = new JArray(SafetyFlag) };
    }
}
