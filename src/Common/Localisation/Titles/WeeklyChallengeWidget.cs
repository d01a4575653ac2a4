/*
 * Carries the header text of a weekly challenge widget, null if the JSON lacks it.
 */
using Newtonsoft.Json;

namespace Lexaloo.Common.Localisation;

public sealed class WeeklyChallengeWidget
{
    [JsonProperty("weekly_challenge_widget_header_text")]
    public string? HeaderText { get; set; }
}
