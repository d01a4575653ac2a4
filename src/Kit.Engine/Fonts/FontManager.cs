using Brisko.Content.QLocalization;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Common.Fonts;

/// <summary>Lets the app's fonts fall back on a downloaded one in the languages that they can't write.</summary>
public sealed class FontManager(LocaleSelectorBase localSelector)
{
    private static readonly HashSet<string> LocalesWithFallbacks = ["ja_JP", "ko_KR", "zh_CN", "zh_TW"];

    private readonly HashSet<FontAsset> _fontsWithFallback = [];

    /// <summary>The names of the fonts that are to get the fallback.</summary>
    private readonly HashSet<string> _fontsToBeUpdated = [];

    public FontAsset? FallbackFont { get; private set; }

    public void RegisterFontToBeUpdated(string fontName) => _fontsToBeUpdated.Add(fontName);

    /// <summary>Fonts that have met their fallback already keep it.</summary>
    public void SetFallbackFont(FontAsset asset) => FallbackFont = asset;

    /// <summary>Called with each text before it is shown in a font.</summary>
    public void EnsureFontHasFallback(FontAsset? fontAsset, string? text)
    {
        if (fontAsset is null || FallbackFont is not { } fallback)
            return;
        var locale = localSelector.CurrentLocale.Code;
        if (!LocalesWithFallbacks.Contains(locale))
        {
            Log<FontManager>.Info("Locale: {0} not in localesWithFallbacks", locale);
            return;
        }
        if (!_fontsWithFallback.Add(fontAsset))
            return;

        if (!fontAsset.Fallbacks.Contains(fallback))
        {
            Log<FontManager>.Info("Adding DLC font: {0} to {1} ({2})", fallback.Name, fontAsset.Name, fontAsset.Id);
            fontAsset.Fallbacks.Add(fallback);
        }
        var missing = fontAsset.Fallbacks.Aggregate(fontAsset.Missing(text ?? ""), (rest, font) => font.Missing(rest));
        foreach (var character in missing.EnumerateRunes())
        {
            Log<FontManager>.Error(
                "Font does not contain a character. fontAsset:{0} char:{1}  utfCode:{2}",
                fontAsset.Name,
                character,
                character.Value
            );
        }
    }
}
