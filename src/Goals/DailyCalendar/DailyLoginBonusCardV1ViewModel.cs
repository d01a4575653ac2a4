namespace Lexaloo.Goals;

/// <summary>The month's gifts in a row, the next one in sight.</summary>
public sealed class DailyLoginBonusCardV1ViewModel : ViewModelBase
{
    public IReadOnlyList<ProtoDailyLoginBonusCalendarDayV1> CalendarDays => Month.CalendarDays;

    public string CalendarMonth =>
        StringFormatUtility.Culture.TextInfo.ToTitleCase(
            StringFormatUtility.Culture.DateTimeFormat.GetMonthName(DailyLoginBonusManagerV1.Today.Month)
        );

    /// <summary>The place of the day that can be taken next.</summary>
    public int NextPlace => Math.Min(Month.LastCollectedDay, CalendarDays.Count - 1);

    public bool ShowNextCollectTimer => Month is { HasUncollectedDays: true, HasCollectedToday: true };

    public long SecondsUntilNextBonus => Month.SecondsUntilNextBonus;

    public LocKey RewardKey =>
        LocMain.Key(
            !Month.HasUncollectedDays ? "k3_daily_login_bonus_claimed_all_rewards"
            : Month.HasCollectedToday ? "k3_daily_login_bonus_check_back_later_more_rewards"
            : "login_month_now"
        );

    private static DailyLoginBonusManagerV1 Month => ModelRoot.DailyLoginBonusManagerV1;

    public void OnScrollDragEnd() => DailyLoginBonusV1Taxonomy.TrackScrolled();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DailyLoginBonusUpdateEventV1>(Show);
        DailyLoginBonusV1Taxonomy.TrackViewed();
        Show();
    }

    private void Show()
    {
        NotifyPropertyChanged(nameof(CalendarDays));
        NotifyPropertyChanged(nameof(CalendarMonth));
        NotifyPropertyChanged(nameof(NextPlace));
        NotifyPropertyChanged(nameof(ShowNextCollectTimer));
        NotifyPropertyChanged(nameof(SecondsUntilNextBonus));
        NotifyPropertyChanged(nameof(RewardKey));
    }
}
