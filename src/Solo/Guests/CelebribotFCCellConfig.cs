using Newtonsoft.Json;

namespace Lexaloo.Solo;

/// <summary>How a guest's cards look. Its texts are keys in "Main".</summary>
public sealed class CelebribotFCCellConfig
{
    [JsonProperty("ribbonText")]
    public string RibbonText { get; set; } = "";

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
