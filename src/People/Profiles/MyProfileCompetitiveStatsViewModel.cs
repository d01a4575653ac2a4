namespace Lexaloo.People;

/// <summary>The player's best words, and how his moves went, ever or in the last month.</summary>
public sealed class MyProfileCompetitiveStatsViewModel : ViewModelBase
{
    private UserStatsDataResponse _stats = new();

    public bool ShowsLastMonth { get; private set; }

    public static CustomTileModel TileStyle => ModelRoot.CustomTilesManager.GetShownStyle(game: null, player: null);

    public string LongestWord => Longest?.Word?.ToUpperInvariant() ?? "";
    public int LongestWordScore => Longest?.Score ?? 0;
    public bool HasLongestWord => LongestWord != "";
    public string TopMove => Top?.WordsInMove?.FirstOrDefault()?.ToUpperInvariant() ?? "";
    public int TopMoveScore => Top?.Score ?? 0;
    public bool HasTopMove => TopMove != "";

    /// <summary>Instead of words the player sees what will be here.</summary>
    public bool HasNoWords => !HasLongestWord && !HasTopMove;

    public int ThirtyPointWordCount =>
        ShowsLastMonth ? _stats.ThirtyPointWordCountLastMonth : _stats.ThirtyPointWordCount;
    public int FiftyPointWordCount => ShowsLastMonth ? _stats.FiftyPointWordCountLastMonth : _stats.FiftyPointWordCount;
    public int HundredPointWordCount =>
        ShowsLastMonth ? _stats.HundredPointWordCountLastMonth : _stats.HundredPointWordCount;

    public BonusTileBarStatsModel BonusTileModel =>
        ShowsLastMonth
            ? new(
                _stats.DlPlayedLastMonth,
                _stats.TlPlayedLastMonth,
                _stats.DwPlayedLastMonth,
                _stats.TwPlayedLastMonth
            )
            : new(_stats.DlPlayed, _stats.TlPlayed, _stats.DwPlayed, _stats.TwPlayed);

    public MoveScoreGraphModel MoveScoreGraphModel =>
        new(MoveScoreGraphModel.InOrder(ShowsLastMonth ? _stats.MoveScoreGraphLastMonth : _stats.MoveScoreGraph));

    private LongestWordResponse? Longest => ShowsLastMonth ? _stats.LongestWordLastMonth : _stats.LongestWord;

    private TopMoveResponse? Top => ShowsLastMonth ? _stats.TopMoveLastMonth : _stats.TopMove;

    public void ShowLastMonthStats() => Show(lastMonth: true);

    public void ShowAllTimeStats() => Show(lastMonth: false);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out StatsModel model))
            return;
        _stats = model.Stats;
        base.InitializeInternal(parent, data);
        Events.Add<TileStyleChangedEvent>(() => NotifyPropertyChanged(nameof(TileStyle)));
        Show(ShowsLastMonth);
    }

    private void Show(bool lastMonth)
    {
        ShowsLastMonth = lastMonth;
        foreach (
            var property in (string[])
                [
                    nameof(ShowsLastMonth),
                    // A word is laid only where it can be seen.
                    nameof(HasLongestWord),
                    nameof(HasTopMove),
                    nameof(HasNoWords),
                    nameof(LongestWord),
                    nameof(LongestWordScore),
                    nameof(TopMove),
                    nameof(TopMoveScore),
                    nameof(ThirtyPointWordCount),
                    nameof(FiftyPointWordCount),
                    nameof(HundredPointWordCount),
                    nameof(BonusTileModel),
                    nameof(MoveScoreGraphModel),
                ]
        )
            NotifyPropertyChanged(property);
    }
}
