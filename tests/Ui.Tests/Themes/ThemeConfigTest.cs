/*
 * Reads one theme text through ThemeConfig.FromJson and checks what the getters give back for
 * names that it has, names that it lacks and a preset value that doesn't fit.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class ThemeConfigTest
{
    [Fact]
    public void A_theme_has_the_colours_that_it_says_and_no_others()
    {
        var theme = ThemeConfig.FromJson(
            """
            {
              "theme_key": "spring",
              "presets": { "kind": "Diagonal", "wrong": "diagonal" },
              "colors": { "title": "#1E70C3", "short": "#FFF" },
              "gradients": {
                "sky": { "start": "#000", "middle": "#888888", "end": "#FFF", "type": "Vertical" },
                "plain": { "start": "#000", "end": "#FFF" }
              },
              "buttons": { "play": { "main_color": "#1FB9AD" } }
            }
            """
        );
        Assert.Equal("spring", theme.ThemeKey);
        Assert.Equal(new Color(0x1E, 0x70, 0xC3), theme.GetColor("title"));
        Assert.Equal(Color.White, theme.GetColor("short"));
        // Names match by case: "title" has a colour, "Title" gives null.
        Assert.Null(theme.GetColor("Title"));
        Assert.Equal(UIGradient.Type.Diagonal, theme.GetPreset("kind", UIGradient.Type.Angle));
        // The lower-case "diagonal" isn't taken for Diagonal, so the fallback that the caller
        // passes comes back.
        Assert.Equal(UIGradient.Type.Angle, theme.GetPreset("wrong", UIGradient.Type.Angle));
        // Start, middle and end become stops at 0, 0.5 and 1; "plain" has no middle and gets two.
        Assert.Equal([0, 0.5f, 1], theme.GetGradient("sky")!.ColorKeys.Select(static key => key.At));
        Assert.Equal(UIGradient.Type.Vertical, theme.GetGradient("sky")!.GradientType);
        Assert.Equal(2, theme.GetGradient("plain")!.ColorKeys.Count);
        Assert.Equal(new Color(0x1F, 0xB9, 0xAD), theme.GetButtonColors("play")!.MainColor);
        Assert.Null(theme.GetButtonColors("stop"));
    }
}
