/*
 * Carries the texts of a dialog about the weekly challenge. The attributes bind them to JSON, so a
 * property may be renamed but its key may not; absent texts stay null.
 */
using Newtonsoft.Json;

namespace Lexaloo.Common.Localisation;

public sealed class WeeklyChallengeDialog
{
    [JsonProperty("weekly_challenge_dialog_secondary_progress")]
    public string? SecondaryProgress { get; set; }

    [JsonProperty("weekly_challenge_dialog_banner_text")]
    public string? BannerText { get; set; }

    [JsonProperty("weekly_challenge_dialog_primary")]
    public string? Primary { get; set; }

    [JsonProperty("weekly_challenge_dialog_secondary_complete")]
    public string? SecondaryComplete { get; set; }
}
