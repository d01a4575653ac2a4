using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

/// <summary>Tells the tracking back end what happens in the app.</summary>
public abstract class TrackServiceBase
{
    /// <summary>Queues an event for sending.</summary>
    public abstract Task<Result> LogEvent(TrackEvent trackEvent);

    public abstract Task<Result> LogCount(string counter, long? value, Taxonomy? taxonomy);

    /// <summary>Says that two things belong together.</summary>
    public abstract Task<Result> LogAssociate(string attribute, string? value1, Taxonomy? taxonomy);
}
