using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>What the opponents of a sequence are called and say. Each theme has its own words.</summary>
internal static class SoloChallengeTexts
{
    /// <param name="key">As <see cref="SoloChallengeThemeHelper"/> names it.</param>
    /// <returns>Nothing where the theme isn't there.</returns>
    public static string Find(TranslatorBase texts, SoloChallengeSequence? sequence, string key) =>
        sequence?.ThemeKey is { } theme && texts.Exists(theme) ? texts.T(theme, key) : "";

    /// <inheritdoc cref="Find(TranslatorBase, SoloChallengeSequence, string)"/>
    public static string Find(SoloChallengeSequence? sequence, string key) =>
        sequence?.ThemeKey is { } theme && SoloChallengeUIManager.IsDLCReady(sequence)
            ? LocUtils.Packages?.Translator.T(theme, key) ?? ""
            : "";
}
