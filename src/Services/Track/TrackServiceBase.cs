using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

/// <summary>Tells the tracking back end what happens in the app. Nobody has to wait for it.</summary>
public abstract partial class TrackServiceBase
{
    /// <summary>Names the stretch of the app's life since its start or its last pause.</summary>
    public virtual long CurrentAppLoadId => 0;

    /// <summary>Queues an event for sending.</summary>
    public abstract Task<Result> LogEvent(TrackEvent trackEvent);

    /// <summary>Sends what is queued soon, because the app may end.</summary>
    public virtual void SendImmediately() { }

    /// <summary>Names this start of the app, unless that has happened.</summary>
    /// <param name="action">What began it.</param>
    public virtual void InitializeAppLoadId(string action) { }

    /// <summary>Names a new stretch of the app's life, from one pause to the next.</summary>
    /// <param name="action">What began it.</param>
    public virtual void RefreshAppLoadId(string action) { }
}
