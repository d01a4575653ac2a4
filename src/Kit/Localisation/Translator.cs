/*
 * Keeps one localizer for each loaded locale and answers requests from it. ReloadStrings fills the
 * dictionary and UnloadStrings empties it; until a locale and its bundle are loaded, a request
 * finds no localizer. The text methods share Translate, which also catches exceptions, while TK
 * and Exists look up the localizer themselves and let exceptions through.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Translates with the texts that it has loaded. It never fails: at worst it answers the key.</summary>
public sealed class Translator(TranslatorSettings settings, LocalizationSettings localizationSettings) : TranslatorBase
{
    private readonly PackageLoader _loader = new(settings, localizationSettings);
    /// <summary>
    /// A locale can stay in here after its last bundle was unloaded, so finding it doesn't prove
    /// that a text is loaded.
    /// </summary>
    private readonly Dictionary<Locale, FastLocalizer> _localizers = [];

    protected override Locale CurrentLocale => settings.LocaleSelector.CurrentLocale;

    /// <summary>
    /// The lambda puts off the localizer's work until Translate runs it inside its try block.
    /// </summary>
    public override string T(Locale locale, string bundleName, string key, params object?[]? replacements) =>
        Translate(locale, bundleName, key, localizer => localizer.Translate(bundleName, key, replacements));

    public override string TNamed(
        Locale locale,
        string bundleName,
        string key,
        IReadOnlyDictionary<string, object?>? namedReplacements
    ) => Translate(locale, bundleName, key, localizer => localizer.TranslateNamed(bundleName, key, namedReplacements))!;

    public override string GetOriginalString(string bundleName, string key) =>
        Translate(CurrentLocale, bundleName, key, localizer => localizer.GetOriginalString(bundleName, key));

    public override LocalizerToken TK(Locale locale, string bundleName, string key, decimal? count = null)
    {
        if (GetLocalizer(locale, bundleName) is { } localizer)
            return localizer.CreateToken(bundleName, key, count);
        Log<Translator>.Error("Error creating token for {0}/{1}.", bundleName, key);
        return LocalizerToken.Empty;
    }

    public override bool Exists(string bundleName) => GetLocalizer(CurrentLocale, bundleName) is not null;

    public override bool Exists(Locale locale, string bundleName, string key)
    {
        if (GetLocalizer(locale, bundleName) is { } localizer)
            return localizer.Package.GetLocString(bundleName, key) is not null;
        Log<Translator>.Error("Error checking if {0}/{1} exists.", bundleName, key);
        return false;
    }

    public override Result<LoadError> ReloadStrings(Locale? locale = null, string? bundleName = null)
    {
        locale ??= CurrentLocale;
        // Loading comes before unloading: if it fails, the method returns with the old texts still
        // in place.
        var loaded = _loader.Load(locale, bundleName);
        if (!loaded.IsSuccessful)
            return Result<LoadError>.Error(loaded.ErrorInfo);
        UnloadStrings(locale, bundleName);
        // A full reload has just removed the localizer, so a new one is added. When one bundle of
        // a loaded locale is reloaded, the localizer is still there and takes the new package
        // through Replace, which keeps the object in the dictionary the same.
        if (_localizers.TryGetValue(locale, out var localizer))
            localizer.Package.Replace(loaded.SuccessValue);
        else
            _localizers.Add(locale, new FastLocalizer(locale, loaded.SuccessValue));
        return Result<LoadError>.Success();
    }

    public override void UnloadStrings(Locale? locale = null, string? bundleName = null)
    {
        locale ??= CurrentLocale;
        if (bundleName is null)
            _localizers.Remove(locale);
        else if (_localizers.TryGetValue(locale, out var localizer))
            localizer.Package.Bundles.Remove(bundleName);
    }

    /// <summary>
    /// Both ways to fail, no localizer and an exception, are logged and end in the key.
    /// </summary>
    private string Translate(Locale locale, string bundleName, string key, Func<FastLocalizer, string> translate)
    {
        try
        {
            if (GetLocalizer(locale, bundleName) is { } localizer)
                return translate(localizer);
            Log<Translator>.Error("Error translating {0}/{1} for {2}. localizer is null", bundleName, key, locale.Code);
        }
        catch (Exception e)
        {
            Log<Translator>.Error(e, "Error translating {0}/{1} for {2}.", bundleName, key, locale.Code);
        }
        return key;
    }

    /// <summary>
    /// Looks at the given locale alone: a bundle that is loaded for another locale doesn't stand
    /// in.
    /// </summary>
    private FastLocalizer? GetLocalizer(Locale locale, string bundleName) =>
        _localizers.TryGetValue(locale, out var localizer) && localizer.Package.Bundles.ContainsKey(bundleName)
            ? localizer
            : null;
}
