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
            new(LocMain.Key("profile_games_won"), mine.WinLossCount?.WinCount ?? 0, theirs.WinLossCount?.WinCount ?? 0),
            new(
                LocMain.Key("profile_best_game"),
                mine.HighestGameScore?.Score ?? 0,
                theirs.HighestGameScore?.Score ?? 0
            ),
            // The same number as in each one's own profile.
            new(
                LocMain.Key("profile_average_game"),
                ComparedValue.AverageOf((int)mine.AverageGameScore),
                ComparedValue.AverageOf((int)theirs.AverageGameScore)
            ),
            new(LocMain.Key("profile_different_words"), mine.UniqueWordsCount, theirs.UniqueWordsCount),
        ];
        MoveScoreGraphModel = new(
            MoveScoreGraphModel.InOrder(mine.MoveScoreGraph),
            MoveScoreGraphModel.InOrder(theirs.MoveScoreGraph)
        );
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
