using Brisko.Content.QLocalization;

namespace Lexaloo.Tests.Localisation;

/// <summary>Answers each key with itself, and with what was to take the places in its text.</summary>
internal sealed class KeyTranslator : ITranslator
{
    public string T(string bundleName, string key, params object?[]? replacements) =>
        string.Join(" ", [key, .. replacements ?? []]);

    public string TNamed(string bundleName, string key, IReadOnlyDictionary<string, object?>? namedReplacements) => key;

    public LocalizerToken TK(string bundleName, string key, decimal? count = null) => LocalizerToken.Empty;

    public bool Exists(string bundleName, string key) => true;
}
