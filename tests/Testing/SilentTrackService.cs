using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Lexaloo.Tests;

/// <summary>Keeps what it is told to itself.</summary>
public sealed class SilentTrackService : TrackServiceBase
{
    public List<TrackEvent> Events { get; } = [];

    public IEnumerable<(string Name, long? Value, Taxonomy Taxonomy)> Counts =>
        from one in Events
        let data = one.Data
        where one.CallTag != null
        select (
            (string)(data.GetValueOrDefault("counter") ?? data.GetValueOrDefault("attribute") ?? one.EventName),
            data.GetValueOrDefault("value") as long?,
            new Taxonomy(
                (string?)data.GetValueOrDefault("kingdom"),
                (string?)data.GetValueOrDefault("phylum"),
                (string?)data.GetValueOrDefault("class"),
                (string?)data.GetValueOrDefault("family"),
                (string?)data.GetValueOrDefault("genus")
            )
        );

    public override Task<Result> LogEvent(TrackEvent trackEvent)
    {
        Events.Add(trackEvent);
        return Task.FromResult(Result.Success());
    }
}
