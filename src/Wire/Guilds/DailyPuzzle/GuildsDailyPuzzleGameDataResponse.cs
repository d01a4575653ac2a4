using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>What the back end says to everything that a player does in the puzzle.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDailyPuzzleGameDataResponse
{
    [JsonProperty("data")]
    public GuildsDailyPuzzleGameData? Data { get; set; }

    [JsonProperty("user_streak_data")]
    public GuildsDailyPuzzleUserStreakData? StreakData { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    [JsonProperty("last_puzzle_completion_time")]
    public long? LastPuzzleCompletionTimestamp { get; set; }

    [JsonProperty("completed_as_club_member")]
    public bool? WasClubMemberForLastPuzzleCompletion { get; set; }
}
