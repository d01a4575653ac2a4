/*
 * Keeps the player's progress through a monthly login calendar and claims its next day from the
 * server. Progress comes from the user data at login, when that data is loaded and on a warm
 * launch, or from a successful claim; it is saved in the model. What cells and store read is
 * derived from the model, the calendar row and the server clock. Tell notes when the next day
 * opens and dispatches the update events, and LookAtDay calls it again once that moment has come.
 */
using System.Globalization;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>
/// Knows how many gifts the player has taken this month, and takes the next. The store shows them while the week is
/// switched off.
/// </summary>
public sealed class DailyLoginBonusManagerV1
    : InjectableBaseWithModel<DailyLoginBonusModelV1>,
        IStoreFeature,
        IEventSubscriber<WarmLaunchedEvent>
{
    private const string Calendar = "28_days_82_payout";

    private static readonly StoreSectionPackagesModel Section = new(
        StoreSectionType.DailyLoginBonusV1,
        [new StorePackageSectionModel("DailyLoginV1", StorePackageSectionType.Default)]
    );

    private readonly IUserService _service;
    private readonly UserManager _users;
    private readonly Func<DailyLoginBonusManagerV2> _week;
    private readonly ProtoDailyLoginBonusCalendarV1? _calendar;
    private readonly Moments _moments;
    private readonly Observable<long> _nextDay = new(0);
    private readonly Observable<bool> _isClaiming = new(false);
    /// <summary>
    /// Set once user data has brought calendar progress, and cleared before the model is reset.
    /// Until it is set the store section stays hidden, even if the saved model already holds
    /// progress.
    /// </summary>
    private bool _isKnown;

    /// <param name="week">Made later.</param>
    public DailyLoginBonusManagerV1(
        IUserService service,
        UserManager users,
        Func<DailyLoginBonusManagerV2> week,
        IProtoDatabase rows,
        Scheduler scheduler
    )
    {
        (_service, _users, _week) = (service, users, week);
        _calendar = rows.GetDataByTypeAndId<ProtoDailyLoginBonusCalendarV1>(Calendar);
        _moments = Own(new Moments(scheduler));
        Own(new DataFlowAction(LookAtDay, invokeNow: false, _nextDay, _moments));
        Init(users);
    }

    /// <summary>As many as the month has.</summary>
    public IReadOnlyList<ProtoDailyLoginBonusCalendarDayV1> CalendarDays =>
        [.. (_calendar?.CalendarDays ?? []).Take(DateTime.DaysInMonth(Today.Year, Today.Month))];

    /// <summary>Those after it are a bonus.</summary>
    public int LastOfficialDay => _calendar?.LastOfficialDay ?? 0;

    /// <summary>
    /// In March this gives "march_28_days_82_payout". The invariant culture keeps the id the same
    /// whatever language the device uses; progress saved under any other id counts as 0 days.
    /// </summary>
    public string ActiveCalendarId =>
        $"{Today.ToString("MMMM", CultureInfo.InvariantCulture).ToLowerInvariant()}_{Calendar}";

    public static DateTime Today => TimeUtils.ServerDateTime();

    /// <summary>Each month begins anew.</summary>
    public int LastCollectedDay => Model.InProgressCalendarId == ActiveCalendarId ? Model.LastCollectedDay : 0;

    /// <summary>
    /// Never below 1, also when the moment has passed or none is known. With a timestamp of 1000 it
    /// gives 10 at 990, and 1 from 999 on.
    /// </summary>
    public long SecondsUntilNextBonus => Math.Max(1, Model.NextClaimTimestamp - TimeUtils.ServerUnix());

    /// <summary>
    /// Turns false in the very second of the timestamp: at 999 of 1000 the day still counts as
    /// collected, at 1000 the next one is open. The model's initial 0 therefore means not
    /// collected.
    /// </summary>
    public bool HasCollectedToday => Model.NextClaimTimestamp > TimeUtils.ServerUnix();

    public bool HasUncollectedDays => LastCollectedDay < CalendarDays.Count;

    public bool CanCollect => HasUncollectedDays && !HasCollectedToday;

    public bool IsClaimingSequencingInProgress => _isClaiming.Value;

    /// <summary>
    /// The month stands in for the week only while the week is switched off, yet its feature must
    /// be unlocked for the player. Without a calendar row there are no days, and so no section.
    /// </summary>
    public IEnumerable<StoreSectionPackagesModel> StoreSections =>
        _isKnown && _week() is { Enabled: false, IsFeatureUnlocked: true } && CalendarDays.Count > 0 ? [Section] : [];

    public string? TabText => CanCollect && StoreSections.Any() ? LocMain.Text("login_gift") : null;

    /// <summary>Takes the next day.</summary>
    /// <returns>What came; none when it can't be taken now.</returns>
    public async Task<IReadOnlyList<PackageProductResponse>?> ClaimDailyBonus()
    {
        if (!CanCollect || IsClaimingSequencingInProgress)
            return null;
        // The success path below has no call to Tell of its own; it is handed to the claim guard
        // here.
        using var claim = _isClaiming.Begin(Tell);
        // Both are read before the request, so a month that turns while the answer is on its way
        // can't file this day under the new calendar.
        var (calendar, day) = (ActiveCalendarId, LastCollectedDay + 1);
        var answer = await _service.ClaimDailyLoginBonusV1(calendar, day);
        if (answer.ResponseValue is { } taken)
        {
            (Model.InProgressCalendarId, Model.LastCollectedDay) = (calendar, day);
            Model.NextClaimTimestamp = taken.NextClaimTimestamp;
            Save();
            return taken.Data?.CoinProductsGranted;
        }
        // A failed claim leaves the model as it was, so the same day can be tried again.
        Log<DailyLoginBonusManagerV1>.Info("ClaimDailyBonus failed: {0}.", answer.ErrorInfo?.Message);
        // Another device may have taken it.
        if (answer.Response?.Status == 412)
            await FetchNewDataAndCommunicate();
        return null;
    }

    public void OnEvent(WarmLaunchedEvent eventData) =>
        FetchNewDataAndCommunicate().DoNotAwait(Log<DailyLoginBonusManagerV1>.Instance);

    protected override void InitializeAfterHydrate()
    {
        Events.Add<CurrentUserHqxDataLoadedEvent>(TakeProgress);
        Events.Add<WarmLaunchedEvent>(this);
    }

    protected override void DeInitializeBeforeModelReset() => (_isKnown, _nextDay.Value) = (false, 0);

    protected override Task DoLogin()
    {
        // If the user data has no calendar yet, this does nothing, and the loaded event brings the
        // progress later.
        TakeProgress();
        return Task.CompletedTask;
    }

    private async Task FetchNewDataAndCommunicate()
    {
        // While the week is enabled the month isn't fetched. A fetch that fails keeps the progress
        // known so far.
        if (!_week().Enabled && await _users.FetchUserData("daily_login_v1", UserDataFieldSet.DailyCalendarV1))
            TakeProgress();
    }

    private void TakeProgress()
    {
        if (_users.CurrentUser?.UserData.DailyCalendar is not { } told)
            return;
        _isKnown = true;
        // Must come before the model is overwritten, as it counts the old calendar. It reads the
        // model's own day, since the LastCollectedDay property already gives 0 for another month's
        // id: 12 days of February are counted as 12, not 0.
        if (Model.InProgressCalendarId is { } before && before != ActiveCalendarId)
            DailyLoginBonusV1Taxonomy.TrackLocalReset(before, Model.LastCollectedDay);
        (Model.InProgressCalendarId, Model.LastCollectedDay) = (told.CalendarId, told.CalendarProgress);
        Model.NextClaimTimestamp = told.NextClaimTimestamp;
        Save();
        Tell();
    }

    private void LookAtDay()
    {
        if (_nextDay.Value > 0 && _moments.HasCome(_nextDay.Value))
            Tell();
    }

    private void Tell()
    {
        // While a day is collected this holds the moment the next one opens. Once that has passed
        // it becomes 0, which LookAtDay ignores; otherwise LookAtDay would call Tell again on
        // every later run.
        _nextDay.Value = HasCollectedToday ? Model.NextClaimTimestamp : 0;
        GameEventBus.Instance.Dispatch(DailyLoginBonusUpdateEventV1.Instance);
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
    }
}
