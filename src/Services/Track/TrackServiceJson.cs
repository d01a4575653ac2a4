/*
 * Posts events to the back end as JSON. LogEvent sends a tagged event to an address made from its
 * type, with its members at the top level, and passes an untagged one to LogEvents as a list of
 * one. LogEvents groups its events by batch id, has the text written on a pool thread and then
 * posts it. Both need a session with a player id, and both have Sign add the player, client and
 * app load id. Failures come back as results, and those of LogEvents also say whether a retry
 * makes sense.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

/// <summary>The tracking back end, as JSON. Whoever doesn't want to wait for it takes <see cref="BatchedTrackService"/>.</summary>
internal sealed class TrackServiceJson(
    ServiceClientBase serviceClient,
    DeviceInfoBase deviceInfo,
    ThreadDispatcherBase mainThread,
    BatchedTrackSettings settings
) : TrackServiceBase
{
    private static readonly Dictionary<string, string> Traced = new() { ["qtrack-event-logging"] = "true" };

    /// <summary>An event of an older kind goes to an address of its own, which answers whether it was taken.</summary>
    public override async Task<Result> LogEvent(TrackEvent trackEvent)
    {
        if (trackEvent.CallTag == null)
            return await LogEvents([trackEvent], CurrentAppLoadId);
        if (serviceClient.Session is not { HasPlayerId: true } session)
            return Result.Error(null, "serviceClient.Session must be set");
        var type = trackEvent.EventName;
        // Type "count" goes to "track/logCount", so the name must not be empty. ToDictionary makes
        // a copy, which keeps the members that Sign adds out of the event itself.
        var answer = await serviceClient.RequestString(
            $"track/log{char.ToUpperInvariant(type[0])}{type[1..]}",
            WebMethod.Post,
            Json.Serialize(Sign(trackEvent.Data.ToDictionary(), session.PlayerId, CurrentAppLoadId))
        );
        // A successful request isn't enough: any body other than exactly "true" is an error.
        return !answer.IsSuccessful ? Result.Error(null, null, answer.ErrorInfo)
            : answer.ResponseValue == "true" ? Result.Success()
            : Result.Error(answer.ResponseValue, "Server returned unrecognized data for track call.");
    }

    public async Task<Result<LogEventsError>> LogEvents(IReadOnlyList<TrackEvent> events, long appLoadId)
    {
        // The flag marks the error as retryable, as a player id may be there later.
        if (serviceClient.Session is not { HasPlayerId: true } session)
            return Result<LogEventsError>.Error(new(true), "Failed to write standard properties to service request");
        var answer = await serviceClient.RequestString(
            "track/events",
            WebMethod.Post,
            await Write(events, session.PlayerId, appLoadId),
            headers: settings.EnableQtrackTrace ? Traced : null
        );
        if (!answer.IsSuccessful)
            return Result<LogEventsError>.Error(
                new(answer.IsRetryable),
                "Failed to extract response",
                answer.ErrorInfo
            );
        // An answer that can't be read, or has no number under "batches", counts as retryable. The
        // events may then arrive twice, with the same batch id and index.
        if (
            Json.Deserialize(answer.ResponseValue) is not Dictionary<string, object?> content
            || CollectionsUtil.GetNullableInt(content, "batches") == null
        )
            return Result<LogEventsError>.Error(new(true), "Unable to parse logEvents response json. Null content");
        // Refusals are just logged. The result is still a success, so the caller doesn't learn of
        // them.
        foreach (var refusal in CollectionsUtil.GetListOrDefault<object?>(content, "batchResults"))
            Log<TrackServiceJson>.Warn("The back end refuses events: {0}", Json.Serialize(refusal));
        return Result<LogEventsError>.Success();
    }

    /// <summary>On another thread: a thousand events take longer than a frame can wait.</summary>
    private Task<string> Write(IReadOnlyList<TrackEvent> events, Pid player, long appLoadId)
    {
        // Completed through mainThread, so that the waiting LogEvents is resumed from there and
        // not from the pool thread. The events must not change while they are being written.
        var written = new TaskCompletionSource<string>();
        Task.Run(() => Json.Serialize(SignForApp(new() { ["batches"] = Group(events) }, player, appLoadId)))
            .ContinueWith(text => mainThread.Invoke(() => written.SetFromTask(text)), TaskScheduler.Default);
        return written.Task;
    }

    private Dictionary<string, object?> SignForApp(Dictionary<string, object?> content, Pid player, long appLoadId)
    {
        if (settings.OverrideAppId.Length > 0)
            content["overrideAppId"] = settings.OverrideAppId;
        return Sign(content, player, appLoadId);
    }

    /// <summary>
    /// Changes the dictionary it is given and returns the same one. Members with these four names
    /// are overwritten.
    /// </summary>
    private Dictionary<string, object?> Sign(Dictionary<string, object?> content, Pid player, long appLoadId)
    {
        content["overrideSnid"] = StringUtil.ToStringInvariant((int)Snid.Brisko);
        content["playerId"] = player.ToString();
        content["clientId"] = StringUtil.ToStringInvariant((int)deviceInfo.ClientId);
        content["appLoadId"] = StringUtil.ToStringInvariant(appLoadId);
        return content;
    }

    /// <summary>
    /// Batches follow the order of their first events: ids A, B, A give batch A with two records,
    /// then B with one.
    /// </summary>
    private static List<object?> Group(IReadOnlyList<TrackEvent> events) =>
        [
            .. from one in events
            group Describe(one) by one.BatchUuid into batch
            select new Dictionary<string, object?> { ["batchUuid"] = batch.Key, ["records"] = batch.ToList() },
        ];

    /// <summary>
    /// Works on a copy, so the event can be written again after a failure.
    /// </summary>
    private static Dictionary<string, object?> Describe(TrackEvent one)
    {
        var record = one.Data.ToDictionary();
        // Name "shop.buy" with version "2" gives "shop.buy.2"; an empty version adds no dot.
        var name = one.EventVersion.Length > 0 ? $"{one.EventName}.{one.EventVersion}" : one.EventName;
        switch (one.StructureType)
        {
            case EventStructureType.Structured:
                record["qtrackEvent"] = name;
                break;
            case EventStructureType.Extension:
                record["qtrackEvent"] = name;
                record["eventNamespace"] = one.EventNamespace;
                // "shop.buy" gives "buy". A name with no dot or with several gets no eventName.
                if (one.EventName.Split('.') is [_, var own] && !string.IsNullOrWhiteSpace(own))
                    record["eventName"] = own;
                break;
            default:
                record["eventNamespace"] = one.EventNamespace;
                record["eventName"] = one.EventName;
                break;
        }
        record["index"] = one.BatchIndex;
        // Taken at writing, so a repeated send carries a new time.
        if (one.CallTag == TrackCallTag.HeartbeatStat)
            record["phylum"] = TimeUtil.CurrentTimeStampInMilliseconds();
        return record;
    }
}
