using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Turns the messages of one locale into their final texts.</summary>
internal sealed class FastLocalizer(Locale locale, LocPackage package)
{
    public LocPackage Package { get; } = package;

    /// <returns>The key in square brackets when there is no text.</returns>
    public string Translate(string bundleName, string key, ReadOnlySpan<object?> replacements)
    {
        var message = Package.GetLocString(bundleName, key);
        var text =
            message is null ? null
            : replacements.IsEmpty ? message.Value.ToString()
            : Fill(message, replacements, key, bundleName);
        return string.IsNullOrEmpty(text) ? $"[{key}]" : text;
    }

    public string TranslateNamed(string bundleName, string key, IReadOnlyDictionary<string, object?>? namedReplacements)
    {
        var positions = Package.GetLocString(bundleName, key)?.NamedParameters;
        if (namedReplacements is null || positions is null or { Count: 0 })
            return Translate(bundleName, key, []);
        var replacements = new object?[positions.Count];
        foreach (var (name, position) in positions)
        {
            if (position >= 0 && position < replacements.Length && namedReplacements.TryGetValue(name, out var value))
                replacements[position] = value;
        }
        return Translate(bundleName, key, replacements);
    }

    /// <summary>The message as it is stored, with the names of its placeholders.</summary>
    public string GetOriginalString(string bundleName, string key)
    {
        if (Package.GetLocString(bundleName, key) is not { } message)
            return "";
        var text = message.Value.ToString();
        foreach (var (name, position) in message.NamedParameters)
            text = text.Replace(string.Create(CultureInfo.InvariantCulture, $"{{{position}}}"), $"{{{name}}}");
        return text;
    }

    public LocalizerToken CreateToken(string bundleName, string key, decimal? count) =>
        new(locale, Package.GetLocString(bundleName, key), count);

    private string Fill(LocString message, ReadOnlySpan<object?> replacements, string key, string bundleName)
    {
        // The labels of the replacements choose the form of the message, which may then ask for their cases.
        var attributes = new LocStringAttributes[replacements.Length];
        for (var i = 0; i < replacements.Length; i++)
        {
            if (replacements[i] is LocalizerToken token)
                attributes[i] = token.Attributes.Merge(message.GetReplacementAttributes(i));
        }
        var form = message.GetBestVariation(ignoreCase: true, attributes).ToString();

        var texts = new string[replacements.Length];
        var isWord = new bool[replacements.Length];
        for (var i = 0; i < replacements.Length; i++)
        {
            var text = TextOf(replacements[i], attributes[i], message.GetReplacementAttributes(i));
            if (text is null)
            {
                Log<FastLocalizer>.WarnParams(
                    "Replacement string is null for replacement i = {0}; input = '{1}'; messageKey = '{2}'; messageBundleName = '{3}'.",
                    i,
                    form,
                    key,
                    bundleName
                );
            }
            texts[i] = text ?? "";
            isWord[i] = replacements[i] is LocalizerToken;
        }
        return MessageFormat.Substitute(form, texts, locale, isWord);
    }

    /// <param name="chosen">The labels after the form of the message was chosen: its case is asked for.</param>
    /// <param name="demanded">What the message asks for in all its forms.</param>
    private string? TextOf(object? replacement, LocStringAttributes chosen, LocStringAttributes demanded)
    {
        if (replacement is not LocalizerToken token)
            return CultureUtil.TextOf(replacement, locale.Culture);
        var ofForm = new LocStringAttributes { Case = chosen.Case };
        return chosen.IsSilent ? "" : token.GetText(token.Attributes.Merge(ofForm).Merge(demanded));
    }
}
