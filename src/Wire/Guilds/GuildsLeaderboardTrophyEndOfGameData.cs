/*
 * Carries two separate trophy counts for a game's end, sent as win_trophies and
 * completed_trophies; one that is absent reads as 0.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsLeaderboardTrophyEndOfGameData
{
    public int WinTrophies { get; set; }
    public int CompletedTrophies { get; set; }
}
