/*
 * Keeps the events given to LogEvent in the order of the calls and reports success at once, so a
 * test can read them from Events afterwards. LogCount and LogAssociate throw NotSupportedException
 * straight from the call, not through the returned task.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Lexaloo.Tests.Services.Purchases;

internal sealed class TrackedEvents : TrackServiceBase
{
    public List<TrackEvent> Events { get; } = [];

    public override Task<Result> LogEvent(TrackEvent trackEvent)
    {
        Events.Add(trackEvent);
        return Task.FromResult(Result.Success());
    }

    public override Task<Result> LogCount(string counter, long? value, Taxonomy? taxonomy) =>
        throw new NotSupportedException();

    public override Task<Result> LogAssociate(string attribute, string? value1, Taxonomy? taxonomy) =>
        throw new NotSupportedException();
}
