namespace Lexaloo.Board;

/// <summary>More about how the player played.</summary>
public sealed class EndOfGameStatsViewModel : DialogViewModelBase
{
    private GamePlayerStats _stats;

    public string LongestWord => _stats.LongestWord;

    public int PointsForLongestWord => _stats.PointsForLongestWord;

    public int TotalTilesUsed => _stats.TotalTilesUsed;

    public int BonusTilesUsed => _stats.BonusTilesUsed;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _stats))
            base.InitializeInternal(parent, data);
    }
}
