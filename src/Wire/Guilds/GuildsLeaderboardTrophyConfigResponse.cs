/*
 * Groups the trophy rules by the activity that earns them, each section with a shape that suits
 * it. A null section is left out of the written JSON, and one that is absent on reading stays
 * null, so readers must check for it.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The document that says what brings trophies.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsLeaderboardTrophyConfigResponse
{
    public GuildsLeaderboardTrophyEndOfGameData? ClassicGameEndOfGame { get; set; }
    public GuildsLeaderboardTrophyThresholdsData? ClassicGameCumulativeScore { get; set; }
    public GuildsLeaderboardTrophyThresholdsData? SoloChallengeGameCumulativeMasteryStars { get; set; }
    public GuildsLeaderboardTrophyBotDefeatData? SoloChallengeGameDefeatBot { get; set; }
    public GuildsLeaderboardTrophyWatchToEarnData? WatchToEarn { get; set; }
}
