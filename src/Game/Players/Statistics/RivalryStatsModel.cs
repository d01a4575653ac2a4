using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>How the player who is logged in stands against an opponent.</summary>
/// <param name="StreakDeadline">Until when the streak must go on, in seconds of Unix time.</param>
public sealed record RivalryStatsModel(
    HqxId UserId,
    int Wins = 0,
    int Losses = 0,
    int Ties = 0,
    int Streak = 0,
    long? StreakDeadline = null
)
{
    [JsonIgnore]
    public int TotalGamesPlayedWithCurrentPlayer => Wins + Losses + Ties;
}
