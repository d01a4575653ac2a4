/*
 * Collects an event's members in a dictionary sorted by ordinal key, so their order doesn't depend
 * on the order of the calls, and Build copies them into a new TrackEvent.
 */
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

/// <summary>Puts an event together from what is known.</summary>
public sealed class TrackEventBuilder(string eventName, string eventVersion, string? eventNamespace = null)
{
    private readonly SortedDictionary<string, object?> _data = new(StringComparer.Ordinal);

    /// <summary>Without a value nothing is told.</summary>
    public TrackEventBuilder Datum(string key, object? value)
    {
        // A null leaves an earlier value of the same key standing.
        if (value != null)
            _data[key] = value;
        return this;
    }

    public TrackEventBuilder In(Taxonomy taxonomy) =>
        Datum("kingdom", taxonomy.Kingdom)
            .Datum("phylum", taxonomy.Phylum)
            .Datum("class", taxonomy.Clazz)
            .Datum("family", taxonomy.Family)
            .Datum("genus", taxonomy.Genus);

    public TrackEvent Build()
    {
        // TryAdd keeps a time set through Datum, and a second Build repeats the first one's time.
        _data.TryAdd("clientDeviceTs", TimeUtil.CurrentTimeStampInMilliseconds());
        return new TrackEvent(eventName, eventVersion, _data, eventNamespace);
    }
}
