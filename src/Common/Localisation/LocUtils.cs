using System.Diagnostics.CodeAnalysis;
using Brisko.Content.QLocalization;
using Brisko.Singleton;

namespace Lexaloo.Common.Localisation;

/// <summary>Shortcuts to the texts of the app. Without a translator or a key there is no text.</summary>
public static partial class LocUtils
{
    private static readonly ProcessWide<IClientPackages?> RunningApp = new(() => null);

    /// <summary>The running app, which start-up sets. Until then the language is English and there are no texts.</summary>
    public static IClientPackages? Packages
    {
        get => RunningApp.Value;
        set => RunningApp.Value = value;
    }

    /// <param name="replacements">What takes the places of {0}, {1} and so on.</param>
    public static string? T(this ITranslator? translator, LocKey? packageKeyPair, params object?[] replacements) =>
        packageKeyPair is null ? null : translator?.T(packageKeyPair.Package, packageKeyPair.Key, replacements);

    public static string? TNamed(
        this ITranslator? translator,
        LocKey? packageKeyPair,
        IReadOnlyDictionary<string, object?>? replacements
    ) => packageKeyPair is null ? null : translator?.TNamed(packageKeyPair.Package, packageKeyPair.Key, replacements);

    /// <summary>A text to be used as a replacement, in the number of the count.</summary>
    public static LocalizerToken? TK(this ITranslator? translator, LocKey? packageKeyPair, decimal? count = null) =>
        packageKeyPair is null ? null : translator?.TK(packageKeyPair.Package, packageKeyPair.Key, count);

    /// <summary>The text in the current language alone.</summary>
    public static LocaleMap<string?> TLocaleMap(
        this ITranslator? translator,
        LocKey? packageKeyPair,
        params object?[] replacements
    ) =>
        translator is null
            ? []
            : new LocaleMap<string?> { [GetCurrentLocaleCode()] = translator.T(packageKeyPair, replacements) };

    /// <returns>The current language's entry, if there is one; no other language stands in.</returns>
    public static T? ChooseFromLocaleMap<T>(LocaleMap<T>? config) =>
        config is null ? default : config.GetValueOrDefault(GetCurrentLocaleCode());

    public static bool ShouldBePlural(long count) =>
        count > 1 || (count == 0 && GetCurrentLocaleCode() != LocaleCode.FR);

    public static string? PluralizeWithLocaleMap(PluralizableLocaleMap? config, long count)
    {
        var text = ChooseFromLocaleMap(config);
        return ShouldBePlural(count) ? text?.Plural : text?.Singular;
    }

    /// <summary>The address of a picture or sound that each language has its own of.</summary>
    [return: NotNullIfNotNull(nameof(baseAddress))]
    public static string? SuffixAddressWithLoc(string? baseAddress) =>
        string.IsNullOrEmpty(baseAddress) || IsEnglishLocale()
            ? baseAddress
            : $"{baseAddress}_{GetCurrentLanguageCode()}";
}
