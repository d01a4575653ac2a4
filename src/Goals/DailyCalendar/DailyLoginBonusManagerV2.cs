using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Knows the gifts of the player's week, and takes today's.</summary>
public sealed class DailyLoginBonusManagerV2
    : InjectableBaseWithModel<DailyLoginCalendarModel>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private const int SecondsPerDay = 24 * 3600;

    private readonly IDailyLoginBonusV2Service _service;
    private readonly IExvoManager _experiments;
    private readonly FeatureProgressionManager _progression;
    private readonly DialogManager _dialogs;
    private readonly Moments _moments;
    private readonly RepeatedRequest _fetching;
    private readonly Observable<long> _nextDay = new(0);
    private readonly Observable<bool> _isClaiming = new(false);

    public DailyLoginBonusManagerV2(
        IDailyLoginBonusV2Service service,
        ExvoManager experiments,
        FeatureProgressionManager progression,
        DialogManager dialogs,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        (_service, _experiments, _progression, _dialogs) = (service, experiments, progression, dialogs);
        _moments = Own(new Moments(scheduler));
        _fetching = Own(new RepeatedRequest(isOnline, TryFetch));
        Own(new DataFlowAction(LookAtDay, invokeNow: false, _nextDay, _moments));
        outbox.WhenLate<DailyLoginClaimRequest>(this, (_, _) => _fetching.Begin());
        outbox.ShowLate<DailyLoginClaimRequest, DailyLoginBonusV2ClaimResponse>(this, (_, gift) => ShowArrival(gift));
        Init(experiments, progression);
    }

    public ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.DailyLoginBonusV2);

    public bool Enabled => Optimization.IsOn();

    public bool IsFeatureUnlocked => _progression.IsFeatureUnlocked(MilestoneFeatureNames.DailyLoginCalendarV2);

    /// <summary>Whether the week is known, and the player may see it.</summary>
    public bool IsAvailable => Enabled && IsFeatureUnlocked && DailyLoginRewardModels.Count > 0;

    public IReadOnlyList<DailyLoginRewardModel> DailyLoginRewardModels => Model.WeeklyRewardState;

    public int ClaimIndex => Model.CurrentClaimIndex;

    public int BonusThreshold => Model.BonusRewardThreshold;

    public DailyLoginRewardModel? BonusReward => Model.BonusReward;

    public int NumberOfDaysClaimed => DailyLoginRewardModels.Count(static day => day.Status == ClaimStatus.Claimed);

    public DailyLoginRewardModel? CurrentReward => DailyLoginRewardModels.ElementAtOrDefault(ClaimIndex);

    public DailyLoginRewardModel? NextReward => DailyLoginRewardModels.ElementAtOrDefault(ClaimIndex + 1);

    public bool IsBonusClaimed => BonusThreshold > 0 && NumberOfDaysClaimed >= BonusThreshold;

    /// <summary>Enough days are left, with today.</summary>
    public bool CanStillWinBonus =>
        NumberOfDaysClaimed
            + DailyLoginRewardModels.Skip(ClaimIndex).Count(static day => day.Status != ClaimStatus.Claimed)
        >= BonusThreshold;

    public bool IsTodaysRewardClaimed => CurrentReward?.Status == ClaimStatus.Claimed;

    /// <summary>When the next day begins, in seconds of Unix time.</summary>
    public long TimestampForExpiration => Model.TimestampWhenLastUpdated + Model.SecondsUntilNextReward;

    public long TimeRemaining => Math.Max(0, TimestampForExpiration - TimeUtils.ServerUnix());

    private bool HasBegun => Model.SecondsUntilNextReward > 0;

    /// <summary>
    /// Whether the day that is known is over, or was known by a clock that has been put right since. Before the week has
    /// begun there is none.
    /// </summary>
    private bool IsOutdated =>
        Enabled && (DailyLoginRewardModels.Count == 0 || HasBegun && TimeRemaining is 0 or > SecondsPerDay);

    /// <summary>The app has ended while the week stood there, so the gift is offered once more.</summary>
    public bool WasLeftOpen { get; private set; }

    public void HandleOpened()
    {
        (WasLeftOpen, Model.IsOpen) = (false, true);
        SaveNow().DoNotAwait(Log<DailyLoginBonusManagerV2>.Instance);
    }

    public void HandleClosed() => Save(static model => model.IsOpen = false);

    /// <returns>Whether it came.</returns>
    public Task<bool> FetchDailyLoginBonusCalendar() => _fetching.Begin();

    /// <summary>Ends with the attempt, also when that fails.</summary>
    public Task FetchIfOutdated() => IsOutdated ? _fetching.Begin() : Task.CompletedTask;

    /// <param name="time">In seconds of Unix time. Before the week has begun, nothing is of its days.</param>
    public bool IsToday(long time) =>
        HasBegun && time >= TimestampForExpiration - SecondsPerDay && time < TimestampForExpiration;

    /// <summary>Takes today's gift, also when the answer is lost. What came shows by itself.</summary>
    public async Task ClaimDailyLoginBonusCalendar()
    {
        if (_isClaiming.Value)
            return;
        if (CurrentReward is not { } today)
        {
            ShowError(Verdict.Refused);
            return;
        }
        using var claim = _isClaiming.Begin();
        var answer = await _fetching.Change(() => _service.ClaimDailyLoginBonusCalendar(today.ToRequest()));
        if (answer.ResponseValue is { } response)
        {
            DailyLoginBonusV2Taxonomy.CalendarClaim();
            GameEventBus.Instance.Dispatch(new DailyLoginBonusClaimEventV2(response));
            today.Status = ClaimStatus.Claimed;
            Save();
        }
        else
            // Only a gift whose day is long over is refused.
            ShowError(answer.Verdict, refused: "LoginGiftLateDialog");
        // What is open may be asked for once more.
        if (answer.Verdict != Verdict.Open)
            await _fetching.Begin();
    }

    /// <summary>The player sees the calendar. His week begins with that.</summary>
    public async Task LogDialogCalendarViewed()
    {
        if (!Enabled)
            return;
        if (!IsTodaysRewardClaimed)
            DailyLoginBonusV2Taxonomy.CalendarView();
        if (HasBegun || DailyLoginRewardModels.Count == 0)
            return;
        await _service.StartWeeklyTimer();
        await _fetching.Begin();
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.DailyLoginBonusV2.Name))
            LookWhetherOutdated();
    }

    protected override void InitializeAfterHydrate()
    {
        WasLeftOpen = Model.IsOpen;
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        // The store shows the week from then on.
        Events.Add<FeatureMilestoneUpdatedEvent>(() => GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance));
        _nextDay.Value = HasBegun ? TimestampForExpiration : 0;
    }

    protected override void DeInitializeBeforeModelReset() => _nextDay.Value = 0;

    /// <summary>Another device may have taken today's gift.</summary>
    protected override Task DoLogin()
    {
        SessionEvents.Add<WarmLaunchedEvent>(LookWhetherOutdated);
        SessionEvents.Add(new FetchedAfterOtherDevice(HubletChangedElsewhereResponse.LoginWeek, _fetching));
        if (Enabled)
            _fetching.Begin().DoNotAwait(Log<DailyLoginBonusManagerV2>.Instance);
        return Task.CompletedTask;
    }

    private async Task<Action?> TryFetch() =>
        (await _service.FetchDailyLoginBonusCalendar()).ResponseValue is { } week ? () => Take(week) : null;

    private void Take(DailyLoginBonusV2FetchResponse week)
    {
        Model.Update(week);
        Save();
        _nextDay.Value = HasBegun ? TimestampForExpiration : 0;
        GameEventBus.Instance.Dispatch(DailyLoginBonusFetchDataEventV2.Instance);
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
    }

    /// <summary>As soon as nothing else is open.</summary>
    private async Task ShowArrival(DailyLoginBonusV2ClaimResponse gift)
    {
        var week = Model;
        await _dialogs.WhenNothingIsOpen();
        // Somebody else may have logged in meanwhile.
        if (week == Model)
            GameEventBus.Instance.Dispatch(new DailyLoginBonusClaimEventV2(gift));
    }

    private void LookWhetherOutdated() => FetchIfOutdated().DoNotAwait(Log<DailyLoginBonusManagerV2>.Instance);

    private void LookAtDay()
    {
        if (_nextDay.Value > 0 && _moments.HasCome(_nextDay.Value))
            LookWhetherOutdated();
    }

    private void ShowError(Verdict verdict, string? refused = null)
    {
        if (verdict == Verdict.Refused)
            DailyLoginBonusV2Taxonomy.ErrorViewed();
        _dialogs.SpawnVerdictDialog(verdict, refused);
    }
}
