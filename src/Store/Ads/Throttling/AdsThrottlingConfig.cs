using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>When cards come in a kind of game, once the player has seen some today.</summary>
public sealed class AdsThrottlingConfig
{
    [JsonProperty("min_ads_viewed")]
    public int MinAdsViewed { get; set; }

    /// <summary>"win" or "lost": how the player's last game of the kind must have ended. Without it, that doesn't matter.</summary>
    [JsonProperty("last_game_win_status")]
    public string? LastGameWinStatus { get; set; }

    /// <summary>After how many more moves of the player the next card comes, one after the other, and from the start again.</summary>
    [JsonProperty("customized_ads_experience")]
    public List<int> CustomizedAdExperience { get; set; } = [];
}
