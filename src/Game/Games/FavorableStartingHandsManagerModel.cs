using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed class FavorableStartingHandsManagerModel
{
    [JsonProperty("dailyFHGameCount")]
    public int DailyGameCount { get; set; }

    [JsonProperty("weeklyFHGameCount")]
    public int WeeklyGameCount { get; set; }

    /// <summary>When the day began, in seconds of Unix time; 0 for never.</summary>
    public long InitialDailyTimestamp { get; set; }

    /// <inheritdoc cref="InitialDailyTimestamp"/>
    public long InitialWeeklyTimestamp { get; set; }
}
