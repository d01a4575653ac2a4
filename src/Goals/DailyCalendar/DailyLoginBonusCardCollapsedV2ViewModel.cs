namespace Lexaloo.Goals;

/// <summary>In the store, once today's gift is taken: what comes next, and when.</summary>
public sealed class DailyLoginBonusCardCollapsedV2ViewModel : ViewModelBase
{
    public long TimeRemaining => Calendar.TimeRemaining;

    /// <summary>The week's last day shows what the new one begins with only when that has come.</summary>
    public bool HasAnotherReward => Calendar.NextReward is not null;

    public IAssetRef<object>? NextIcon => ModelRoot.DailyLoginBonusUIManagerV2.GetIcon(Calendar.NextReward);

    public int NumberOfDaysClaimed => Calendar.NumberOfDaysClaimed;

    public int Threshold => Calendar.BonusThreshold;

    public bool IsBonusClaimed => Calendar.IsBonusClaimed;

    private static DailyLoginBonusManagerV2 Calendar => ModelRoot.DailyLoginBonusManagerV2;

    public void OpenDialog()
    {
        DailyLoginBonusV2Taxonomy.InfoView();
        ModelRoot.DailyLoginBonusUIManagerV2.ShowPopup();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DailyLoginBonusFetchDataEventV2>(Show);
        Show();
    }

    private void Show()
    {
        NotifyPropertyChanged(nameof(TimeRemaining));
        NotifyPropertyChanged(nameof(HasAnotherReward));
        NotifyPropertyChanged(nameof(NextIcon));
        NotifyPropertyChanged(nameof(NumberOfDaysClaimed));
        NotifyPropertyChanged(nameof(Threshold));
        NotifyPropertyChanged(nameof(IsBonusClaimed));
    }
}
