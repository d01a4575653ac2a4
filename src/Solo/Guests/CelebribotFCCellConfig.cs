using Newtonsoft.Json;

namespace Lexaloo.Solo;

/// <summary>How a guest's cards look. Its texts are keys in "Main".</summary>
public sealed class CelebribotFCCellConfig
{
    [JsonProperty("ribbonText")]
    public string RibbonText { get; set; } = "";

    [JsonProperty("ribbonTextColor")]
    public string? RibbonTextColor { get; set; }

    /// <summary>Of his name.</summary>
    [JsonProperty("avatarLabelColor")]
    public string? AvatarLabelColor { get; set; }

    [JsonProperty("ribbonColorStart")]
    public string? RibbonColorStart { get; set; }

    [JsonProperty("ribbonColorEnd")]
    public string? RibbonColorEnd { get; set; }

    /// <summary>From the left to the right; none without both colours.</summary>
    [JsonIgnore]
    public IReadOnlyList<GradientColorKey> GradientColorKeys =>
        ColorOf(RibbonColorStart) is { } start && ColorOf(RibbonColorEnd) is { } end
            ? [new(0, start), new(1, end)]
            : [];

    /// <returns>None for what is no colour: the template's own stays then.</returns>
    public static Color? ColorOf(string? text) => Color.TryParse(text, null, out var color) ? color : null;

    /// <summary>The guest himself.</summary>
    [JsonProperty("rightImageUrl")]
    public string? RightImageUrl { get; set; }

    [JsonProperty("eventTitle")]
    public string EventTitle { get; set; } = "";

    [JsonProperty("message")]
    public string Message { get; set; } = "";

    [JsonProperty("shouldShowCTAButton")]
    public bool ShouldShowCTAButton { get; set; }

    [JsonProperty("ctaButtonText")]
    public string CtaButtonText { get; set; } = "";

    [JsonProperty("ctaButtonTextAfterCompletion")]
    public string CtaButtonTextAfterCompletion { get; set; } = "";
}
