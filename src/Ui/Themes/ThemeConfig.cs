/*
 * Holds what a theme's JSON says about colours, gradients, buttons and presets, and answers
 * lookups by key. FromJson fills the private dictionaries through their JsonProperty marks and
 * throws if the text yields no object. A key the theme lacks is no error: the getters return null,
 * and GetPreset falls back to the caller's default, also when the text names no value of the enum.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Json;
using Lexaloo.Common.Json.Converters;
using Lightbox;
using Newtonsoft.Json;

namespace Lexaloo.Ui;

/// <summary>The colours of a theme, by the names that its feature's screens ask for.</summary>
public sealed class ThemeConfig
{
    [JsonProperty("theme_key")]
    public string? ThemeKey { get; set; }

    [JsonProperty("presets")]
    private Dictionary<string, string> Presets { get; set; } = [];

    /// <summary>
    /// The converter applies to each value, not to the dictionary as a whole.
    /// </summary>
    [JsonProperty("colors", ItemConverterType = typeof(HtmlColorConverter))]
    private Dictionary<string, Color> Colors { get; set; } = [];

    [JsonProperty("gradients")]
    private Dictionary<string, SerializedGradient> Gradients { get; set; } = [];

    [JsonProperty("buttons")]
    private Dictionary<string, SerializedButtonColors> Buttons { get; set; } = [];

    /// <exception cref="JsonException">It is no theme.</exception>
    public static ThemeConfig FromJson(string text) =>
        JsonConvert.DeserializeObject<ThemeConfig>(text, LexaJsonSerializer.Settings)
        ?? throw new JsonSerializationException("There is nothing in it.");

    /// <summary>
    /// A missing colour gives null rather than a default Color, so callers can tell it from a real
    /// one.
    /// </summary>
    public Color? GetColor(string colorKey) => Colors.TryGetValue(colorKey, out var color) ? color : null;

    public SerializedGradient? GetGradient(string gradientKey) => Gradients.GetValueOrDefault(gradientKey);

    public SerializedButtonColors? GetButtonColors(string buttonKey) => Buttons.GetValueOrDefault(buttonKey);

    /// <summary>One of several looks that a screen knows itself.</summary>
    public T GetPreset<T>(string presetKey, T defaultValue)
        where T : struct, Enum =>
        StringEnumExtensions.TryParseStringEnum<T>(Presets.GetValueOrDefault(presetKey), out var value)
            ? value
            : defaultValue;
}
