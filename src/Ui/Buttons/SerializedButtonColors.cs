using Brisko.Core.QLogger;
using Lexaloo.Common.Json.Converters;
using Lightbox;
using Newtonsoft.Json;

namespace Lexaloo.Ui;

/// <summary>The colours of a button. Those that are left out follow from the main one.</summary>
public sealed class SerializedButtonColors
{
    [JsonProperty("is_custom")]
    public bool IsCustom { get; set; }

    [JsonProperty("main_color"), JsonConverter(typeof(HtmlColorConverter))]
    public Color MainColor { get; set; }

    [JsonProperty("top_gradient"), JsonConverter(typeof(HtmlColorConverter))]
    public Color TopGradientColor
    {
        get => Or(field, primary: 0.2f, secondary: 0.55f);
        set;
    }

    [JsonProperty("bottom_gradient"), JsonConverter(typeof(HtmlColorConverter))]
    public Color BottomGradientColor
    {
        get => Or(field, primary: 0, secondary: 0.5f);
        set;
    }

    [JsonProperty("drop_shadow"), JsonConverter(typeof(HtmlColorConverter))]
    public Color DropShadowColor
    {
        get => Or(field, primary: -0.15f, secondary: 0.1f);
        set;
    }

    [JsonProperty("element_color"), JsonConverter(typeof(HtmlColorConverter))]
    public Color ElementColor
    {
        get =>
            field != default ? field
            : ButtonType == ButtonColorType.Primary ? Color.White
            : MainColor;
        set;
    }

    /// <summary>Of the button that uses them.</summary>
    [JsonIgnore]
    public ButtonColorType ButtonType { get; set; }

    /// <returns>None, and an error in the log, for a text that says no colours.</returns>
    public static SerializedButtonColors? LoadFromTextAsset(string? text)
    {
        if (text is null)
            return null;
        try
        {
            return JsonConvert.DeserializeObject<SerializedButtonColors>(text)
                ?? throw new JsonSerializationException("There is nothing in it.");
        }
        catch (JsonException error)
        {
            Log<SerializedButtonColors>.Error(error, $"Failed to deserialize button colors from: {text}");
            return null;
        }
    }

    private Color Or(Color own, float primary, float secondary) =>
        own != default ? own
        : ButtonType == ButtonColorType.Primary ? ColorUtils.AddLuminance(MainColor, primary)
        : ButtonType == ButtonColorType.Secondary ? ColorUtils.AddLuminance(MainColor, secondary)
        : default;
}
