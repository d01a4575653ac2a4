using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Game;

namespace Lexaloo.Board;

// After a prize it costs nothing for a while.
public partial class PowerupButtonBaseViewModel
{
    private const int AboutToExpireThreshold = 60;

    private Moments? _moments;
    private bool _wasFree;

    public string TimeLeft => LocTimeUtils.SecondsAsFormattedString(TimeLeftInSeconds, 1) ?? "";

    /// <summary>For hints that say how long it costs nothing, or what more of it costs.</summary>
    public IReadOnlyDictionary<string, object?> HintReplacements =>
        new Dictionary<string, object?> { ["time"] = TimeLeft, ["price"] = CoinCost };

    /// <summary>The player hasn't seen yet that it costs nothing.</summary>
    public bool IsFreshlyGranted { get; private set; }

    public bool IsExpiring => TimeLeftInSeconds is > 0 and <= AboutToExpireThreshold;

    private int TimeLeftInSeconds => ModelRoot.PowerupManager.GetTimeLeftInSeconds(PowerupType);

    private void NotifyTimeLeft()
    {
        var seconds = TimeLeftInSeconds;
        if (_wasFree && seconds == 0)
            PulseCount();
        _wasFree = seconds > 0;
        IsFreshlyGranted |= ModelRoot.TimedPowerUpManager.TakeFreshGrant(PowerupType);
        NotifyPropertyChanged(nameof(TimeLeft));
        NotifyPropertyChanged(nameof(IsFreshlyGranted));
        NotifyPropertyChanged(nameof(IsExpiring));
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
