using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class UserStatsDataResponse
{
    public HqxId UserId { get; set; }
    public int GamesPlayed { get; set; }
    public long TotalScore { get; set; }
    public WinLossCountResponse? WinLossCount { get; set; }
    public HighestGameScoreResponse? HighestGameScore { get; set; }
    public float AverageGameScore { get; set; }
    public int CurrentWinStreak { get; set; }
    public int BestWinStreak { get; set; }
    public float DistanceOfTiles { get; set; }
    public long UniqueWordsCount { get; set; }
    public int PlayedAll7TilesCount { get; set; }
    public int Unique2LetterWordsCount { get; set; }
    public int Unique3LetterWordsCount { get; set; }
    public int UniqueScarceWordsCount { get; set; }
    public Dictionary<string, double>? MoveScoreGraph { get; set; }
    public float AverageMoveScore { get; set; }
    public LongestWordResponse? LongestWord { get; set; }
    public TopMoveResponse? TopMove { get; set; }
    public int ThirtyPointWordCount { get; set; }
    public int FiftyPointWordCount { get; set; }
    public int HundredPointWordCount { get; set; }
    public float DlPlayed { get; set; }
    public float TlPlayed { get; set; }
    public float DwPlayed { get; set; }
    public float TwPlayed { get; set; }
    public Dictionary<string, double>? MoveScoreGraphLastMonth { get; set; }
    public float AverageMoveScoreLastMonth { get; set; }
    public LongestWordResponse? LongestWordLastMonth { get; set; }
    public TopMoveResponse? TopMoveLastMonth { get; set; }
    public int ThirtyPointWordCountLastMonth { get; set; }
    public int FiftyPointWordCountLastMonth { get; set; }
    public int HundredPointWordCountLastMonth { get; set; }
    public float DlPlayedLastMonth { get; set; }
    public float TlPlayedLastMonth { get; set; }
    public float DwPlayedLastMonth { get; set; }
    public float TwPlayedLastMonth { get; set; }
    public int TotalMoves { get; set; }
    public int TotalSoloSeriesMoves { get; set; }
    public int TvtGamesWon { get; set; }
    public int CurrentTvtWinStreak { get; set; }
    public int LongestTvtWinStreak { get; set; }
}
