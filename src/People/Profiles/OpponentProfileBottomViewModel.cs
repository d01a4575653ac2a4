using static Lexaloo.People.HeadToHeadTimePeriod;

namespace Lexaloo.People;

/// <summary>How two players do against each other: in this game, in the last one, and in all.</summary>
public sealed class OpponentProfileBottomViewModel : ViewModelBase
{
    private HeadToHeadStatsDataResponse _mine = new();
    private HeadToHeadStatsDataResponse _theirs = new();

    public HeadToHeadTimePeriod HeadToHeadTimePeriod { get; private set; } = AllTime;

    /// <summary>Of several games with somebody only one is known, which may not be that on the board.</summary>
    public bool IsThisGameKnown =>
        !ModelRoot.NavigationManager.IsOnGameboardRoute
        || ModelRoot.GameboardManager.GameboardState?.Simulation.Game.Id == _mine.CurrentGameScoreAgainst?.GameId;

    /// <summary>Games won, or the points of one game.</summary>
    public string MyScore => ScoreOf(_mine);
    public string OpponentScore => ScoreOf(_theirs);

    public IReadOnlyList<ComparedValue> Values =>
        HeadToHeadTimePeriod != AllTime
            ? []
            :
            [
                new(LocMain.Key("profile_points"), _mine.TotalScore, _theirs.TotalScore),
                new(
                    LocMain.Key("profile_best_game"),
                    _mine.HighestGameScore?.Score ?? 0,
                    _theirs.HighestGameScore?.Score ?? 0
                ),
                new(
                    LocMain.Key("profile_average_game"),
                    ComparedValue.AverageOf(_mine.AverageGameScore),
                    ComparedValue.AverageOf(_theirs.AverageGameScore)
                ),
                new(LocMain.Key("profile_wins_in_a_row"), _mine.CurrentWinStreak, _theirs.CurrentWinStreak),
                new(LocMain.Key("profile_most_in_a_row"), _mine.BestWinStreak, _theirs.BestWinStreak),
            ];

    public MoveScoreGraphModel MoveScoreGraphModel =>
        new(MoveScoreGraphModel.InOrder(_mine.MoveScoreGraph), MoveScoreGraphModel.InOrder(_theirs.MoveScoreGraph));

    public BonusTileBarStatsModel BonusTileBarStatsModel =>
        BonusTileBarStatsModel.Between(SquaresOf(_mine), SquaresOf(_theirs));

    /// <summary>Before that there is nothing to compare.</summary>
    public bool HasCoveredSquares => HasCovered(SquaresOf(_mine)) || HasCovered(SquaresOf(_theirs));

    public void OnCurrentGamePressed() => Show(CurrentGame);

    public void OnLastGamePressed() => Show(LastGame);

    public void OnAllTimePressed() => Show(AllTime);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _mine, out _theirs))
            return;
        base.InitializeInternal(parent, data);
        Show(HeadToHeadTimePeriod);
    }

    private static bool HasCovered(BonusTilesResponse? squares) =>
        squares is { } kinds && kinds.DlPlayed + kinds.TlPlayed + kinds.DwPlayed + kinds.TwPlayed > 0;

    private string ScoreOf(HeadToHeadStatsDataResponse stats) =>
        (
            HeadToHeadTimePeriod switch
            {
                CurrentGame => stats.CurrentGameScoreAgainst?.Score,
                LastGame => stats.LastGameScoreAgainst?.Score,
                _ => stats.WinLossCount?.WinCount,
            } ?? 0
        ).ToString("N0", StringFormatUtility.Culture);

    private BonusTilesResponse? SquaresOf(HeadToHeadStatsDataResponse stats) =>
        HeadToHeadTimePeriod switch
        {
            CurrentGame => stats.CurrentGameBonusTiles,
            LastGame => stats.LastGameBonusTiles,
            _ => new()
            {
                DlPlayed = stats.DlPlayed,
                TlPlayed = stats.TlPlayed,
                DwPlayed = stats.DwPlayed,
                TwPlayed = stats.TwPlayed,
            },
        };

    private void Show(HeadToHeadTimePeriod period)
    {
        HeadToHeadTimePeriod = period;
        NotifyEverything();
    }
}
