using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>How a collection is shown.</summary>
public sealed class CollectionClientConfig
{
    [JsonProperty("localizations")]
    public LocaleMap<CollectionConfigLocalizations>? Localizations { get; set; }

    /// <summary>So long before its end one is reminded of it; 0 leaves that to the settings.</summary>
    [JsonProperty("reminderOverlayDaysCount")]
    public int ReminderOverlayDaysCount { get; set; }

    /// <summary>Whoever has nothing of it doesn't see it any more after its end.</summary>
    [JsonProperty("hideExpired")]
    public bool HideExpired { get; set; }

    [JsonProperty("theme_key")]
    public string? ThemeKey { get; set; }
}
