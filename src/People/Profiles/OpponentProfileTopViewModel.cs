namespace Lexaloo.People;

/// <summary>What two players have achieved against everybody.</summary>
public sealed class OpponentProfileTopViewModel : ViewModelBase
{
    public IReadOnlyList<ComparedValue> Values { get; private set; } = [];

    public MoveScoreGraphModel MoveScoreGraphModel { get; private set; } = new([]);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out StatsModel me, out StatsModel other))
            return;
        var (mine, theirs) = (me.Stats, other.Stats);
        Values =
        [
            Compare("profile_games_won", static stats => stats.WinLossCount?.WinCount ?? 0),
            Compare("profile_best_game", static stats => stats.HighestGameScore?.Score ?? 0),
            // The same number as in each one's own profile.
            Compare("profile_average_game", static stats => ComparedValue.AverageOf((int)stats.AverageGameScore)),
            Compare("profile_different_words", static stats => stats.UniqueWordsCount),
        ];
        MoveScoreGraphModel = new(
            MoveScoreGraphModel.InOrder(mine.MoveScoreGraph),
            MoveScoreGraphModel.InOrder(theirs.MoveScoreGraph)
        );
        base.InitializeInternal(parent, data);
        NotifyEverything();

        ComparedValue Compare(string name, Func<UserStatsDataResponse, double?> find) =>
            new(LocMain.Key(name), me.IsKnown ? find(mine) : null, other.IsKnown ? find(theirs) : null);
    }
}
