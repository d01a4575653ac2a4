/*
 * Backs one tile of the weekly login calendar. Initialization passes a reward, which may be null,
 * and an index from 0; status, icon and contents are derived from these and the week's managers on
 * each read. It adds no event subscription itself, so it announces changes only at initialization
 * and when its contents are opened.
 */
namespace Lexaloo.Goals;

/// <summary>A day of the week.</summary>
public sealed class DailyLoginBonusCellV2ViewModel : ViewModelBase
{
    private DailyLoginRewardModel? _reward;

    /// <summary>Counted from 1.</summary>
    public int CurrentDay { get; private set; }

    /// <summary>
    /// ClaimIndex counts from 0 and CurrentDay from 1, so index 2 makes day 3 today's cell.
    /// </summary>
    public bool IsCellForToday => CurrentDay == ModelRoot.DailyLoginBonusManagerV2.ClaimIndex + 1;

    public IAssetRef<object>? Icon => ModelRoot.DailyLoginBonusUIManagerV2.GetIcon(_reward);

    public CalendarDayClaimStatus ClaimState =>
        (_reward?.Status, IsCellForToday) switch
        {
            (ClaimStatus.Claimed, true) => CalendarDayClaimStatus.PresentClaimed,
            (ClaimStatus.Claimed, _) => CalendarDayClaimStatus.PastClaimed,
            (ClaimStatus.Unclaimed, true) => CalendarDayClaimStatus.PresentUnclaimed,
            (ClaimStatus.Unclaimed, _) => CalendarDayClaimStatus.PastUnclaimed,
            _ => CalendarDayClaimStatus.Upcoming,
        };

    public IReadOnlyList<TooltipListData> Contents => ModelRoot.DailyLoginBonusUIManagerV2.Explain(_reward);

    public TooltipData ContentsTooltip { get; private set; } = TooltipData.Hide;

    public void ShowContents()
    {
        // A cell without a reward has nothing to explain, so the view is neither counted nor
        // shown.
        if (_reward is null)
            return;
        DailyLoginBonusV2Taxonomy.TooltipViewed(_reward);
        ContentsTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(ContentsTooltip));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        (_reward, CurrentDay) = ((DailyLoginRewardModel?)data[0], (int)data[1]! + 1);
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(CurrentDay));
        NotifyPropertyChanged(nameof(IsCellForToday));
        NotifyPropertyChanged(nameof(Icon));
        NotifyPropertyChanged(nameof(ClaimState));
    }
}
