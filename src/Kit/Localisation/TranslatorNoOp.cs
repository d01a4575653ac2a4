/*
 * Fulfils the translator's contract without loading or keeping a text. Texts come back as empty
 * strings, where Translator answers the key if it has no localizer, and every check for existence
 * says no. CreateTranslator picks it when the settings have no FindResource.
 */
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Answers nothing. Stands in where no package file can be found.</summary>
public sealed class TranslatorNoOp(LocaleSelectorBase localeSelector) : TranslatorBase
{
    protected override Locale CurrentLocale => localeSelector.CurrentLocale;

    public override bool Exists(string bundleName) => false;

    public override string GetOriginalString(string bundleName, string key) => "";

    public override string T(Locale locale, string bundleName, string key, params object?[]? replacements) => "";

    public override string TNamed(
        Locale locale,
        string bundleName,
        string key,
        IReadOnlyDictionary<string, object?>? namedReplacements
    ) => "";

    public override LocalizerToken TK(Locale locale, string bundleName, string key, decimal? count = null) =>
        LocalizerToken.Empty;

    public override bool Exists(Locale locale, string bundleName, string key) => false;

    /// <summary>
    /// Reports success though nothing is loaded, so callers that check the result carry on.
    /// </summary>
    public override Result<LoadError> ReloadStrings(Locale? locale = null, string? bundleName = null) =>
        Result<LoadError>.Success();

    public override void UnloadStrings(Locale? locale = null, string? bundleName = null) { }
}
