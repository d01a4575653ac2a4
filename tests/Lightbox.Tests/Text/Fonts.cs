/*
 * Opens the shipped fonts from the built content once for the text tests, which share them. Open
 * gives a font its fallbacks in the order in which they are listed.
 */
using Lightbox;
using Lightbox.Typesetting;

namespace Lexaloo.Tests.Texts;

/// <summary>The shipped fonts, with stand-ins as the game has them.</summary>
internal static class Fonts
{
    /// <summary>
    /// The order of these fields matters: static fields are initialized from top to bottom, and
    /// Text and Heading use those above them. Moved up, they would get null as fallbacks.
    /// </summary>
    public static readonly FontAsset Thai = Open("NotoSansThai-700");
    public static readonly FontAsset Arabic = Open("NotoSansArabic-700");
    public static readonly FontAsset Japanese = Open("MPlusRounded-700");
    public static readonly FontAsset Text = Open("Nunito-700", Japanese, Thai, Arabic);
    public static readonly FontAsset Heading = Open("Fredoka-700", Text, Japanese, Thai, Arabic);

    private static FontAsset Open(string name, params FontAsset[] fallbacks)
    {
        var path = Path.Combine(Repository.Root, "artifacts/content/fonts", name + ".ttf");
        var font = new FontAsset(name, () => FontFace.Open(path));
        font.Fallbacks.AddRange(fallbacks);
        return font;
    }
}
