using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class HeadToHeadStatsDataResponse
{
    public HqxId UserId { get; set; }
    public WinLossCountResponse? WinLossCount { get; set; }
    public HighestGameScoreResponse? HighestGameScore { get; set; }
    public float AverageGameScore { get; set; }
    public int CurrentWinStreak { get; set; }
    public int BestWinStreak { get; set; }
    public int TotalScore { get; set; }
    public Dictionary<string, double>? MoveScoreGraph { get; set; }
    public float DlPlayed { get; set; }
    public float TlPlayed { get; set; }
    public float DwPlayed { get; set; }
    public float TwPlayed { get; set; }
    public GameScoreAgainstResponse? CurrentGameScoreAgainst { get; set; }
    public BonusTilesResponse? CurrentGameBonusTiles { get; set; }
    public GameScoreAgainstResponse? LastGameScoreAgainst { get; set; }
    public BonusTilesResponse? LastGameBonusTiles { get; set; }
}
