/*
 * Groups the texts of one language inside a TitleData, bound to JSON by key; whatever the JSON
 * lacks stays null.
 */
using Newtonsoft.Json;

namespace Lexaloo.Common.Localisation;

public sealed class TitleTexts
{
    [JsonProperty("title")]
    public string? Title { get; set; }

    [JsonProperty("weekly_challenge_dialog")]
    public WeeklyChallengeDialog? WeeklyChallengeDialog { get; set; }

    [JsonProperty("weekly_challenge_widget")]
    public WeeklyChallengeWidget? WeeklyChallengeWidget { get; set; }

    /// <summary>
    /// Has the same shape as the dialog above but its own key, so one object can carry both.
    /// </summary>
    [JsonProperty("weekly_challenge_dialog_v2")]
    public WeeklyChallengeDialog? WeeklyChallengeDialogV2 { get; set; }

    [JsonProperty("weekly_challenge_widget_v2")]
    public WeeklyChallengeWidget? WeeklyChallengeWidgetV2 { get; set; }
}
