/*
 * Shows a tier by its badge and, on a tap, opens a tooltip for its rewards. InitializeInternal
 * takes the tier's name, and the badge, the mark of the current tier and the rewards are read from
 * it afresh each time.
 */
namespace Lexaloo.Clubs;

/// <summary>A tier of a league. A tap tells what its first place wins.</summary>
public sealed class GuildsLeagueTierRewardCellViewModel : ViewModelBase
{
    private string _tier = "";

    public AssetRef<object>? Badge => GuildsLeaderboardUtils.GetTierAsset(_tier);

    public bool IsCurrentTier => _tier == ModelRoot.GuildsLeaderboardManager.CurrentTier;

    public TooltipData TooltipData { get; private set; } = TooltipData.Hide;

    public IReadOnlyList<TooltipListData> Rewards =>
        GuildsLeaderboardUtils.Explain(ModelRoot.GuildsLeaderboardManager.GetRewards(_tier, rank: 0));

    /// <summary>
    /// Notifies for the tooltip alone, as a tap changes no other property.
    /// </summary>
    public void OnCellPressed()
    {
        TooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipData));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _tier = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
