/*
 * Checks HtmlColorConverter in both directions: a theme is read from JSON, compared, and written
 * again with the same settings. A value that can't be read is logged as an error and leaves the
 * colour null, so the rest of the theme still loads.
 */
using Lexaloo.Common.Json;
using Lexaloo.Common.Json.Converters;
using Lightbox;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Json;

public class HtmlColorConverterTest : StageTest
{
    private sealed class Theme
    {
        [JsonConverter(typeof(HtmlColorConverter))]
        public Color Main { get; set; } = new(1, 2, 3);

        [JsonConverter(typeof(HtmlColorConverter))]
        public Color? Middle { get; set; }
    }

    /// <summary>
    /// Short forms double each digit, so #f808 is #FF880088, with the opacity last. A fully opaque
    /// colour is written without it.
    /// </summary>
    [Theory]
    [InlineData("'#ff8800'", "#FF8800")]
    [InlineData("'#FF880080'", "#FF880080")]
    [InlineData("'#f80'", "#FF8800")]
    [InlineData("'#f808'", "#FF880088")]
    [InlineData("'orange'", "#FFA500")]
    [InlineData("null", null)]
    [InlineData("'#12'", null, "Unsupported html color value \"#12\" encountered at path Middle.")]
    [InlineData("'sunset'", null, "Unsupported html color value \"sunset\" encountered at path Middle.")]
    [InlineData("12", null, "Color converter does not support \"12\" of type System.Int64 encountered at path Middle.")]
    public void Themes_give_their_colours_as_web_pages_do(string json, string? written, string? error = null)
    {
        // Main can't hold null, so it keeps its default of 1, 2, 3 and is written as #010203.
        var theme = JsonConvert.DeserializeObject<Theme>(
            $"{{'Main': null, 'Middle': {json}}}",
            LexaJsonSerializer.Settings
        )!;

        Assert.Equal(written, theme.Middle?.ToString());
        Assert.Equal(
            written is null
                ? """{"Main":"#010203","Middle":null}"""
                : $$"""{"Main":"#010203","Middle":"{{written}}"}""",
            JsonConvert.SerializeObject(theme, LexaJsonSerializer.Settings)
        );
        // Without an expected error the ending is empty and matches any text, so a count of 0
        // means that nothing was logged.
        Assert.Equal(error is null ? 0 : 1, TakeErrors().Count(logged => logged.EndsWith(error ?? "")));
    }
}
