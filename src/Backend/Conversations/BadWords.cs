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

    /// <summary>For what can't be masked.</summary>
    public static bool AreIn(Call call, string text) => MaskFor(call, [call.Player]).Apply(text) != text;

    public static bool AreInName(Call call, string name) => MaskFor(call, [call.Player]).IsIn(name);

    private static WordMask MaskFor(Call call, IEnumerable<HqxId> readers) =>
        call.Options.Content.BadWordsOf(
            readers.SelectMany(reader => Players.LanguagesOf(call, reader)).DefaultIfEmpty(LocaleCode.EN)
        );

    private static void Mask(Call call, MessageWritten news)
    {
        var text = news.Message.Text ?? "";
        var masked = MaskFor(call, news.Members).Apply(text);
        if (masked == text)
            return;
        news.Message.Text = masked;
        news.Message.Meta!.System = new JObject { ["flags"] = new JArray(SafetyFlag) };
    }
}
