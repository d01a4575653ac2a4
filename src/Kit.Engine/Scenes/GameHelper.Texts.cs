using Brisko.Content.QLocalization;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Common.Scenes;

public static partial class GameHelper
{
    /// <summary>Keeps a label's line high where there is no text.</summary>
    private const string NoText = " ";

    private static ITranslator? Translator => LocUtils.Packages?.Translator;

    public static string T(string? pkg, string? key, IReadOnlyDictionary<string, object?>? replacements = null) =>
        string.IsNullOrEmpty(pkg) || string.IsNullOrEmpty(key)
            ? NoText
            : Translator?.TNamed(pkg, key, replacements) ?? NoText;

    public static string T(LocKey? locKey, IReadOnlyDictionary<string, object?>? replacements = null) =>
        T(locKey?.Package, locKey?.Key, replacements);

    /// <param name="replacements">Names and values; of two with one name, the last counts.</param>
    public static string T2(string? pkg, string? key, params ReadOnlySpan<(string Name, object? Value)> replacements)
    {
        var named = new Dictionary<string, object?>(replacements.Length);
        foreach (var (name, value) in replacements)
            named[name] = value;
        return T(pkg, key, named);
    }

    public static string T2(LocKey? locKey, params ReadOnlySpan<(string Name, object? Value)> replacements) =>
        T2(locKey?.Package, locKey?.Key, replacements);

    /// <summary>A word to be used as a replacement, in the number of the count.</summary>
    public static LocalizerToken? TK(string pkg, string key, decimal? count) => Translator?.TK(pkg, key, count);

    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp, bool convertToLocalTime)
    {
        var date = DateTime.UnixEpoch.AddSeconds(unixTimeStamp);
        return convertToLocalTime ? date.ToLocalTime() : date;
    }
}
