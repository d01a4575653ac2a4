namespace Lexaloo.Board;

/// <summary>More about how the player played.</summary>
public sealed class EndOfGameStatsViewModel : DialogViewModelBase
{
    private GamePlayerStats _stats;

    public string LongestWord => _stats.LongestWord;

    public int PointsForLongestWord => _stats.PointsForLongestWord;

    public int TotalTilesUsed => _stats.TotalTilesUsed;

    public int BonusTilesUsed => _stats.BonusTilesUsed;

    /// <summary>The opponent's count for who has none left, and his own against who has some.</summary>
    public string PointsForTilesLeft => _stats.PointsForTilesLeft.ToString("+0;−0", StringFormatUtility.Culture);

    public bool HadTilesLeft => _stats.PointsForTilesLeft != 0;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _stats))
            base.InitializeInternal(parent, data);
    }
}
