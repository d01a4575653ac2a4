namespace Brisko.Metrics.UserAcquisition;

/// <summary>One network that brings players.</summary>
public abstract class TrackerStrategyBase : IDisposable
{
    /// <summary>Tells the name of each event that the network hears of.</summary>
    public abstract event Action<string>? OnTrackEventStarted;

    public abstract bool StartTrackingSession();

    public abstract bool TrackEvent(UAEventParams trackEvent);

    /// <summary>Whether the network wants to hear of it.</summary>
    public abstract bool HasCustomEventDefinition(string eventName);

    /// <param name="mmpToggleConfig">Says of each network whether it may measure.</param>
    public virtual bool IsEnabled(IReadOnlyDictionary<string, string?> mmpToggleConfig) => true;

    public virtual void Enable() { }

    public virtual void Disable() { }

    public abstract void Dispose();
}
