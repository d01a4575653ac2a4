/*
 * Checks that FontManager adds the downloaded font as a fallback for Japanese but not for English.
 * The font's own fallbacks are emptied first, so that it lacks the Japanese characters, and put
 * back at the end.
 */
using Brisko.Content.QLocalization;
using Lexaloo.Common.Fonts;
using Lightbox;

namespace Lexaloo.Tests.Fonts;

public class FontManagerTest : StageTest
{
    private static FontAsset Font(string name) => Content.Load<FontAsset>($"fonts/{name}").WaitInPlace()!;

    [Theory]
    [InlineData("en_US", false)]
    [InlineData("ja_JP", true)]
    public void A_downloaded_font_helps_out_where_the_apps_can_not_write(string locale, bool helps)
    {
        var (font, downloaded) = (Font("Fredoka-600"), Font("MPlusRounded-700"));
        var own = font.Fallbacks.ToArray();
        font.Fallbacks.Clear();
        var fonts = new FontManager(new LocaleSelector(new Locale(locale)));

        fonts.EnsureFontHasFallback(font, "単語");
        Assert.Empty(font.Fallbacks);
        fonts.SetFallbackFont(downloaded);
        fonts.EnsureFontHasFallback(font, "単語 \U0001F9FF");
        fonts.EnsureFontHasFallback(font, "単語 \U0001F9FF");

        Assert.Equal(helps ? [downloaded] : [], font.Fallbacks);
        // The downloaded font lacks U+1F9FF (129535) as well. Two equal calls report it once and
        // add the fallback once.
        Assert.Equal(helps ? 1 : 0, TakeErrors().Count(error => error.EndsWith("char:\U0001F9FF  utfCode:129535")));
        font.Fallbacks.Clear();
        font.Fallbacks.AddRange(own);
    }
}
