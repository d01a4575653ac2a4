namespace Lexaloo.Goals;

/// <summary>The player's week with its gifts, in a dialog of its own or in the store.</summary>
public sealed class DailyLoginBonusCardV2ViewModel : DialogViewModelBase, IEventSubscriber<DailyLoginBonusClaimEventV2>
{
    public IReadOnlyList<DailyLoginRewardModel> RewardModels => Calendar.DailyLoginRewardModels;

    public bool CanClaim => RewardModels.Count > 0 && !Calendar.IsTodaysRewardClaimed;

    /// <summary>Until the next gift, in seconds.</summary>
    public long TimeRemaining => Calendar.TimeRemaining;

    public int NumberOfDaysClaimed => Math.Min(Calendar.NumberOfDaysClaimed, Threshold);

    public int Threshold => Calendar.BonusThreshold;

    public float Fraction => Threshold > 0 ? (float)NumberOfDaysClaimed / Threshold : 0;

    public bool IsBonusClaimed => Calendar.IsBonusClaimed;

    /// <summary>"Five days bring the gold box", or that it is the player's, or can't be his any more.</summary>
    public LocKey BonusKey =>
        LocMain.Key(
            IsBonusClaimed ? "login_week_bonus_taken"
            : Calendar.CanStillWinBonus ? "login_week_bonus"
            : "login_week_bonus_missed"
        );

    public IAssetRef<object>? BonusIcon => ModelRoot.DailyLoginBonusUIManagerV2.GetIcon(Calendar.BonusReward);

    /// <summary>What may be in the box that the week brings.</summary>
    public IReadOnlyList<TooltipListData> BonusContents =>
        ModelRoot.DailyLoginBonusUIManagerV2.Explain(Calendar.BonusReward);

    public TooltipData BonusTooltip { get; private set; } = TooltipData.Hide;

    private static DailyLoginBonusManagerV2 Calendar => ModelRoot.DailyLoginBonusManagerV2;

    public void OnClaimClicked()
    {
        if (!CanClaim)
            return;
        Calendar.ClaimDailyLoginBonusCalendar().DoNotAwait(Log<DailyLoginBonusCardV2ViewModel>.Instance);
    }

    public void ShowBonusContents()
    {
        BonusTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(BonusTooltip));
    }

    /// <summary>The week has done its part; the gift shows by itself.</summary>
    public void OnEvent(DailyLoginBonusClaimEventV2 eventData) => Close();

    public override void WillClose() => Calendar.HandleClosed();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DailyLoginBonusFetchDataEventV2>(Show);
        Events.Add<DailyLoginBonusClaimEventV2>(this);
        Events.Add<PanelReachedEvent>(LookWhetherSeen);
        if (!IsInitialized)
            LookWhetherSeen();
        Show();
    }

    /// <summary>The store has its card before anybody goes there.</summary>
    private void LookWhetherSeen()
    {
        if (Object.Above<ScreenViewModel>() is null or { IsPanelActive: true })
            Calendar.LogDialogCalendarViewed().DoNotAwait(Log<DailyLoginBonusCardV2ViewModel>.Instance);
    }

    private void Show()
    {
        NotifyPropertyChanged(nameof(RewardModels));
        NotifyPropertyChanged(nameof(CanClaim));
        NotifyPropertyChanged(nameof(TimeRemaining));
        NotifyPropertyChanged(nameof(NumberOfDaysClaimed));
        NotifyPropertyChanged(nameof(Threshold));
        NotifyPropertyChanged(nameof(Fraction));
        NotifyPropertyChanged(nameof(IsBonusClaimed));
        NotifyPropertyChanged(nameof(BonusKey));
        NotifyPropertyChanged(nameof(BonusIcon));
    }
}
