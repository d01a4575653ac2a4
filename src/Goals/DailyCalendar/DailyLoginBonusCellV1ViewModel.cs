/*
 * Backs one tile of the monthly login calendar. It is handed its day at initialization and works
 * out everything else on each read from the month's manager, so it keeps no claim state of its
 * own. A tap is counted first; only on the tile whose turn it is does it go on to claim through
 * the manager and show the gift. The manager's update event makes the tile announce its derived
 * properties again.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>A day of the month. A tap takes its gift, if it is its turn.</summary>
public sealed class DailyLoginBonusCellV1ViewModel : ViewModelBase
{
    private ProtoDailyLoginBonusCalendarDayV1 _day = new();

    public int DayNumber => _day.Day;

    /// <summary>Only long months have it.</summary>
    public bool IsBonus => DayNumber > Month.LastOfficialDay;

    public string Amount => _day.Quantity > 1 ? $"+{_day.Quantity}" : "";

    public IAssetRef<object>? IconReward =>
        ModelRoot.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoCoinProductDefinition>(_day.IdReward)?.IconRef;

    /// <summary>
    /// With 4 days collected and the next one due, days 1 to 4 are PastClaimed, day 5 is
    /// PresentUnclaimed and day 6 is Upcoming. Once day 5 is taken, it is PastClaimed at once, and
    /// day 6 stays Upcoming until its time comes.
    /// </summary>
    public CalendarDayClaimStatus ClaimState =>
        Month.LastCollectedDay >= DayNumber ? CalendarDayClaimStatus.PastClaimed
        : Month.CanCollect && IsNext ? CalendarDayClaimStatus.PresentUnclaimed
        : CalendarDayClaimStatus.Upcoming;

    private bool IsNext => DayNumber == Month.LastCollectedDay + 1;

    private static DailyLoginBonusManagerV1 Month => ModelRoot.DailyLoginBonusManagerV1;

    public void OnClaimClicked()
    {
        if (ClaimState != CalendarDayClaimStatus.PresentUnclaimed)
        {
            DailyLoginBonusV1Taxonomy.TrackTappedNonCollectable(_day);
            return;
        }
        // Counted before the request goes out, so this counts taps on a collectable day, not gifts
        // that arrived.
        DailyLoginBonusV1Taxonomy.TrackCollectedClient(_day);
        Collect().DoNotAwait(Log<DailyLoginBonusCellV1ViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _day = (ProtoDailyLoginBonusCalendarDayV1)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<DailyLoginBonusUpdateEventV1>(Show);
        Show();
    }

    private static async Task Collect()
    {
        if (Month.IsClaimingSequencingInProgress)
            return;
        if (await Month.ClaimDailyBonus() is not { Count: > 0 } gift)
        {
            // A refused claim can make the manager fetch progress anew. If that shows the day as
            // taken already, CanCollect is false and the player sees no error.
            if (Month.CanCollect)
                ModelRoot.DialogManager.SpawnStandardErrorDialog();
            return;
        }
        ModelRoot.EconomyManager.FetchCurrentUserInventory().DoNotAwait(Log<DailyLoginBonusCellV1ViewModel>.Instance);
        await ModelRoot.RewardsUIManager.ShowRewards(gift, show: ModelRoot.DailyLoginBonusUIManagerV2.GiftShow);
    }

    private void Show()
    {
        NotifyPropertyChanged(nameof(DayNumber));
        NotifyPropertyChanged(nameof(IsBonus));
        NotifyPropertyChanged(nameof(Amount));
        NotifyPropertyChanged(nameof(IconReward));
        NotifyPropertyChanged(nameof(ClaimState));
    }
}
