using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

public abstract class TranslatorBase : ITranslator
{
    protected abstract Locale CurrentLocale { get; }

    public string T(string bundleName, string key, params object?[]? replacements) =>
        T(CurrentLocale, bundleName, key, replacements);

    public string TNamed(string bundleName, string key, IReadOnlyDictionary<string, object?>? namedReplacements) =>
        TNamed(CurrentLocale, bundleName, key, namedReplacements);

    public LocalizerToken TK(string bundleName, string key, decimal? count = null) =>
        TK(CurrentLocale, bundleName, key, count);

    public bool Exists(string bundleName, string key) => Exists(CurrentLocale, bundleName, key);

    public abstract bool Exists(string bundleName);

    /// <summary>The text as it is stored, with the names of its placeholders; empty when there is none.</summary>
    public abstract string GetOriginalString(string bundleName, string key);

    public abstract string T(Locale locale, string bundleName, string key, params object?[]? replacements);

    public abstract string TNamed(
        Locale locale,
        string bundleName,
        string key,
        IReadOnlyDictionary<string, object?>? namedReplacements
    );

    public abstract LocalizerToken TK(Locale locale, string bundleName, string key, decimal? count = null);

    public abstract bool Exists(Locale locale, string bundleName, string key);

    /// <summary>Loads the package files of a locale anew. If one of them fails, the texts stay as they are.</summary>
    /// <param name="locale">The current one if there is none.</param>
    /// <param name="bundleName">The only bundle to load; all of them if there is none.</param>
    public abstract Result<LoadError> ReloadStrings(Locale? locale = null, string? bundleName = null);

    public abstract void UnloadStrings(Locale? locale = null, string? bundleName = null);
}
