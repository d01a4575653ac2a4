using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

// The player switches it on for some time: once for nothing, then for coins.
public sealed partial class WordStrengthManager
{
    /// <summary>Some time with the meter, bought and not begun.</summary>
    public const string FreeProductId = "word_strength_meter_free";

    private const long ReminderPauseMS = 365L * TimeUtils.DayInMillis;

    private readonly EconomyManager _economy;
    private readonly RemoteStorageManager _remoteStorage;
    private readonly RemoteStorageFacade<RemoteStorageModel.WordStrengthMeter> _remote;
    private readonly Scheduler _scheduler;
    private readonly Func<ISceneOffers?> _scenes;
    private Moments? _moments;
    private bool _wasActive;
    private bool _isTimeRunning;

    public bool RequiresOptIn => Optimization.IsOn("optin");

    public bool IsActive => IsEnabled && (!RequiresOptIn || TimeRemainingSeconds > 0);

    /// <summary>The player may hide the meter while his time goes on. New time shows it again.</summary>
    public bool IsHidden
    {
        get => Model.IsHidden;
        set
        {
            Model.IsHidden = value;
            Save();
            OnHiddenChanged?.Invoke();
        }
    }

    public event Action? OnHiddenChanged;

    public long ActivationDurationSeconds => 60L * (Optimization?.GetOrDefaultVariable("wsm_duration", 0) ?? 0);

    /// <summary>Never more than a whole activation, whatever happened to the clock.</summary>
    public long TimeRemainingSeconds =>
        _remote.Model.LastActivationTimeMS.Value is { } begin
            ? Math.Clamp(
                ActivationDurationSeconds - (TimeUtils.ServerUnixMS() - begin) / 1000,
                0,
                ActivationDurationSeconds
            )
            : 0;

    /// <summary>What is sold; none where nothing is.</summary>
    public PackageModel? BackupPackage =>
        _economy.GetPackageModel(Optimization?.GetOrDefaultVariable("w2e_back_up_package", ""));

    public WordStrengthActivationType ActivationType =>
        RequiresOptIn && !_remote.Model.HasSeenFreeTrial.Value ? WordStrengthActivationType.Trial
        : _economy.GetRemainingUses(FreeProductId) > 0 ? WordStrengthActivationType.Free
        : IsForScenes && _scenes()?.IsValid(WatchToEarnSurfacingPoint.WordStrengthMeter) == true
            ? WordStrengthActivationType.W2E
        : Optimization?.GetOrDefaultVariable("cost", "") is "coins" or "w2e" && BackupPackage?.CoinCost is not null
            ? WordStrengthActivationType.Coins
        : WordStrengthActivationType.None;

    private bool IsForScenes => Optimization?.GetOrDefaultVariable("cost", "") == "w2e";

    public bool ShouldShowFtue => IsEnabled && RequiresOptIn && !_remote.Model.HasSeenFtue.Value;

    /// <summary>Once a year, after as many moves without it as the schedule says.</summary>
    public bool ShouldShowReminder
    {
        get
        {
            var meter = _remote.Model;
            return IsEnabled
                && !IsActive
                && meter.HasSeenFtue.Value
                && TimeUtils.ServerUnixMS() - (meter.LastSeenReminderTimeMS.Value ?? 0) >= ReminderPauseMS
                && meter.ReminderScheduleIndex.Value < ReminderSchedule.Length
                && meter.NumMovesMadeWithoutWordStrengthExpanded.Value is > 0 and var moves
                && moves >= ReminderSchedule[meter.ReminderScheduleIndex.Value];
        }
    }

    private int[] ReminderSchedule => Optimization?.GetJSONVariable<int[]>("backoff_logic") ?? [];

    /// <summary>Begins the player's time. What he has bought is used up once the device has kept that.</summary>
    public async Task Activate()
    {
        var (meter, isOwned) = (_remote.Model, ActivationType == WordStrengthActivationType.Free);
        // Two devices may begin the same time before they hear of each other.
        var use = $"use_{FreeProductId}_after_{meter.LastActivationTimeMS.Value}";
        meter.LastActivationTimeMS.Value = TimeUtils.ServerUnixMS();
        meter.NumMovesMadeWithoutWordStrengthExpanded.Value = 0;
        meter.ReminderScheduleIndex.Value = 0;
        meter.HasSeenFreeTrial.Value = true;
        meter.HasSeenFtue.Value = true;
        IsHidden = false;
        await _remoteStorage.KeepNow();
        if (isOwned)
            await _economy.UseInventoryItem(
                queueIfNoNetwork: true,
                locallyDecrement: true,
                new UseInventoryItemParams { ProductIdentifier = FreeProductId },
                use
            );
    }

    public void SetFtueSeen() => _remote.Model.HasSeenFtue.Value = true;

    public void UpdateLastSeenReminderTime()
    {
        var meter = _remote.Model;
        meter.LastSeenReminderTimeMS.Value = TimeUtils.ServerUnixMS();
        meter.NumMovesMadeWithoutWordStrengthExpanded.Value = 0;
        meter.ReminderScheduleIndex.Value = Math.Max(
            0,
            Math.Min(meter.ReminderScheduleIndex.Value + 1, ReminderSchedule.Length - 1)
        );
    }

    /// <summary>The player's time has run out since the app began.</summary>
    public bool HasExpired => _wasActive && IsEnabled && !IsActive;

    public void MarkExpirySeen() => _wasActive = false;

    /// <summary>The player's time also ends when he looks at something else.</summary>
    private void FollowTime(object? sender, EventArgs? e)
    {
        var wasRunning = _isTimeRunning;
        _isTimeRunning = TimeRemainingSeconds > 0;
        if (_isTimeRunning)
        {
            _wasActive = true;
            _moments!.HasCome(TimeUtils.ServerUnix() + TimeRemainingSeconds + 1);
        }
        else if (wasRunning)
        {
            WordStrengthMeterTaxonomy.TrackWordStrengthHasBecomeInactive(
                ActivationDurationSeconds,
                _remote.Model.NumMovesMadeWithWordStrengthExpanded.Value,
                _remote.Model.NumMovesWithMaxScoreMadeWithWordStrengthExpanded.Value
            );
        }
    }

    private void CountMoveMade(int points)
    {
        var meter = _remote.Model;
        if (!IsActive)
        {
            meter.NumMovesMadeWithoutWordStrengthExpanded.Value++;
            return;
        }
        meter.NumMovesMadeWithWordStrengthExpanded.Value++;
        if (points == _bestPossibleScore)
            meter.NumMovesWithMaxScoreMadeWithWordStrengthExpanded.Value++;
        WordStrengthMeterTaxonomy.TrackWordPlayedWithWordStrength(TimeRemainingSeconds, points, _bestPossibleScore);
    }
}
