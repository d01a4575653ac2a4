using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Lexaloo.Tests.Services;

/// <summary>Keeps what it is told to itself.</summary>
public sealed class SilentTrackService : TrackServiceBase
{
    public List<TrackEvent> Events { get; } = [];

    public override Task<Result> LogEvent(TrackEvent trackEvent)
    {
        Events.Add(trackEvent);
        return Task.FromResult(Result.Success());
    }
}
