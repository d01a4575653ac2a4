using Lexaloo.Common.Json.Converters;
using Lightbox;
using Newtonsoft.Json;

namespace Lexaloo.Ui;

/// <summary>A gradient as a theme describes it.</summary>
public sealed class SerializedGradient
{
    [JsonProperty("start"), JsonConverter(typeof(HtmlColorConverter))]
    public Color Start { get; set; }

    /// <summary>Without it the colours run straight from one end to the other.</summary>
    [JsonProperty("middle"), JsonConverter(typeof(HtmlColorConverter))]
    public Color? Middle { get; set; }

    [JsonProperty("end"), JsonConverter(typeof(HtmlColorConverter))]
    public Color End { get; set; }

    [JsonProperty("type")]
    public UIGradient.Type? GradientType { get; set; }

    [JsonProperty("colorAngle")]
    public int? ColorAngle { get; set; }

    /// <summary>Each with its place from 0 to 1.</summary>
    [JsonIgnore]
    public IReadOnlyList<(float At, Color Color)> ColorKeys =>
        Middle is { } middle ? [(0, Start), (0.5f, middle), (1, End)] : [(0, Start), (1, End)];
}
