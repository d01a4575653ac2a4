using Lexaloo.Common.Time;

namespace Lexaloo.Board;

// After a prize it costs nothing for a while.
public partial class PowerupButtonBaseViewModel
{
    private Moments? _moments;
    private bool _wasFree;

    /// <summary>In this game, for a while.</summary>
    public bool IsFree => TimeLeftInSeconds > 0;

    /// <summary>It has just ceased to cost nothing.</summary>
    public bool HasExpired { get; private set; }

    public string TimeLeft => LocTimeUtils.SecondsAsFormattedString(TimeLeftInSeconds, 1) ?? "";

    /// <summary>For hints that say how long it costs nothing, or what more of it costs.</summary>
    public virtual IReadOnlyDictionary<string, object?> HintReplacements =>
        new Dictionary<string, object?> { ["time"] = TimeLeft, ["price"] = CoinCost };

    /// <summary>The player hasn't seen yet that it costs nothing.</summary>
    public bool IsFreshlyGranted { get; private set; }

    public bool IsExpiring => TimeLeftInSeconds is > 0 and <= PowerupManager.AboutToExpireThreshold;

    /// <summary>The player doesn't see that yet.</summary>
    private bool HasJustExpired => _wasFree && TimeLeftInSeconds == 0;

    /// <summary>None in games in which the prize doesn't count.</summary>
    private int TimeLeftInSeconds =>
        ModelRoot.PowerupManager.IsTimedPowerupActiveForCurrentGame(PowerupType)
            ? ModelRoot.PowerupManager.GetTimeLeftInSeconds(PowerupType)
            : 0;

    /// <returns>True once, unless something else still tells the player.</returns>
    protected virtual bool TakeFreshGrant() => ModelRoot.TimedPowerUpManager.TakeFreshGrant(PowerupType);

    protected virtual void HandleExpired() => PulseCount();

    private void NotifyTimeLeft()
    {
        var seconds = TimeLeftInSeconds;
        var hasExpired = HasJustExpired;
        HasExpired = (HasExpired || hasExpired) && seconds == 0;
        _wasFree = seconds > 0;
        if (hasExpired)
            HandleExpired();
        IsFreshlyGranted |= TakeFreshGrant();
        NotifyPropertyChanged(nameof(TimeLeft));
        NotifyPropertyChanged(nameof(IsFreshlyGranted));
        NotifyPropertyChanged(nameof(IsExpiring));
        NotifyPropertyChanged(nameof(IsFree));
        NotifyPropertyChanged(nameof(HasExpired));
        if (seconds == 0)
            return;
        if (_moments is null)
        {
            _moments = new Moments(ModelRoot.RealtimeScheduler);
            _moments.Changed += (_, _) => NotifyProperties();
        }
        _moments.FollowCountdown(seconds);
    }
}
