using System.Collections.Concurrent;
using Brisko.Content.QLocalization;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Backend;

/// <summary>A package of the game's texts, in all languages.</summary>
internal sealed class BackendTexts(Func<string, Stream?> open, string package)
{
    private const string Default = "en";

    private readonly ConcurrentDictionary<string, IReadOnlyDictionary<string, LocString>> _languages = [];

    /// <param name="language">Begins with the language, as "pt_BR". Others than the game's are answered in English.</param>
    /// <param name="values">Take the places of the placeholders.</param>
    public string Find(string? language, string key, params object?[] values)
    {
        var texts = TextsIn(language?.Split('_', '-')[0].ToLowerInvariant() ?? Default);
        var text = (texts.Count > 0 ? texts : TextsIn(Default)).GetValueOrDefault(key)?.Value.ToString();
        return string.Format(null, text ?? key, values);
    }

    private IReadOnlyDictionary<string, LocString> TextsIn(string language) =>
        language.Length == 2 ? _languages.GetOrAdd(language, Read) : new Dictionary<string, LocString>();

    private IReadOnlyDictionary<string, LocString> Read(string language)
    {
        var locale = LocUtils.GetLocaleOf(language.StringEnumOrDefault<LocaleCode>());
        using var file = locale is null ? null : open($"packed/texts/{locale}/{package}");
        var read = file is null ? null : StringBinarySerializer.Deserialize(file);
        return read is { IsSuccessful: true }
            ? read.SuccessValue.Bundles[package]
            : new Dictionary<string, LocString>();
    }
}
