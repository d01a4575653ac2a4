using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Lexaloo.Tests.Services;

/// <summary>Keeps what it is told to itself.</summary>
public sealed class SilentTrackService : TrackServiceBase
{
    public List<TrackEvent> Events { get; } = [];

    public List<(string Name, long? Value, Taxonomy? Taxonomy)> Counts { get; } = [];

    public override Task<Result> LogEvent(TrackEvent trackEvent)
    {
        Events.Add(trackEvent);
        return Done;
    }

    public override Task<Result> LogCount(string counter, long? value, Taxonomy? taxonomy)
    {
        Counts.Add((counter, value, taxonomy));
        return Done;
    }

    public override Task<Result> LogAssociate(string attribute, string? value1, Taxonomy? taxonomy)
    {
        Counts.Add((attribute, null, taxonomy));
        return Done;
    }

    private static Task<Result> Done => Task.FromResult(Result.Success());
}
