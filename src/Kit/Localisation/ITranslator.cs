namespace Brisko.Content.QLocalization;

/// <summary>The texts of the current locale.</summary>
public interface ITranslator
{
    /// <param name="replacements">What takes the places of {0}, {1} and so on.</param>
    string T(string bundleName, string key, params object?[]? replacements);

    string TNamed(string bundleName, string key, IReadOnlyDictionary<string, object?>? namedReplacements);

    /// <summary>A text to be used as a replacement, in the number of the count.</summary>
    LocalizerToken TK(string bundleName, string key, decimal? count = null);

    /// <summary>Whether the current language has the text.</summary>
    bool Exists(string bundleName, string key);
}
