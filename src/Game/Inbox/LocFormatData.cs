using Lexaloo.Common.Localisation;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>A text that the game has, with values in it: either as they are, or other texts of the game.</summary>
public sealed class LocFormatData : LocFormat, ILocalizedData
{
    /// <summary>One of the game's own texts. Each device of the player says it in its own language.</summary>
    /// <param name="values">May be texts themselves, by <see cref="Value"/>.</param>
    public static LocFormatData Of(string key, params object?[] values) =>
        new()
        {
            LocStringBundle = LocMain.Package,
            LocStringKey = key,
            Args = values.Length == 0 ? null : [.. values],
        };

    /// <param name="package">Of a theme, whose names are texts of its own.</param>
    public static JObject Value(string? package, string key) => new() { ["bundleName"] = package, ["keyName"] = key };

    public string? GetLocalizedString()
    {
        if (string.IsNullOrEmpty(LocStringKey))
            return null;
        object?[] values = [.. (Args ?? []).TakeWhile(static value => value is JObject).Select(Translate)];
        if (values.Length == 0)
            values = [.. Args ?? []];
        return Find(LocStringBundle, LocStringKey, values);
    }

    private static string? Translate(object? text) =>
        text is JObject names ? Find((string?)names["bundleName"], (string?)names["keyName"] ?? "") : null;

    private static string? Find(string? bundle, string key, params object?[] values) =>
        LocUtils.Packages?.Translator.T(string.IsNullOrEmpty(bundle) ? LocMain.Package : bundle, key, values);
}
