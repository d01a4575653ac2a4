/*
 * Turns a TrackEvent into a line and back. The line is a JSON object, a comma and a tail of type
 * and format: "v1" for events with a call tag, "v2" for the others. Batch id and index are written
 * too, so an event that is read back keeps the identity it was stamped with. Deserialize returns
 * null where the tail or the content doesn't have the expected shape.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

/// <summary>Events as lines of text. What they tell stands there as JSON without its braces.</summary>
internal sealed class TrackJobSerializer : IJobSerializer<TrackEvent>
{
    private const string Call = "v1";
    private const string Event = "v2";

    public string Serialize(TrackEvent job)
    {
        // Cuts off the outer braces, which Read puts back.
        var members = Json.Serialize(job.Data)[1..^1];
        var data = new OrderedDictionary<string, object?>();
        if (job.CallTag is { } tag)
        {
            data["trackCall"] = members;
            AddBatch(data, job);
            if (tag != TrackCallTag.None)
                data["tag"] = (int)tag;
            // The type stands in the tail alone, as in ",visit|v1", and not in the JSON.
            return $"{Json.Serialize(data)},{job.EventName}|{Call}";
        }
        data["eventNamespace"] = job.EventNamespace;
        data["eventName"] = job.EventName;
        data["eventVersion"] = job.EventVersion;
        data["isHPEvent"] = false;
        data["trackEvent"] = members;
        AddBatch(data, job);
        return $"{Json.Serialize(data)},|{Event}";
    }

    public TrackEvent? Deserialize(string data, string additional)
    {
        // A tail without a bar, such as "visit", means that the data itself is the members. Such
        // an event has no batch id yet and keeps index -1.
        var kind = additional.Split('|');
        if (kind is [var onlyType])
            return Read(data) is { } call ? new TrackEvent(onlyType, "", call) { CallTag = TrackCallTag.None } : null;
        if (kind is not [var type, Call or Event] || Json.Deserialize(data) is not Dictionary<string, object?> line)
            return null;
        var isCall = kind[1] == Call;
        if (Read(CollectionsUtil.GetString(line, isCall ? "trackCall" : "trackEvent")) is not { } members)
            return null;
        var job = isCall
            ? new TrackEvent(type, "", members) { CallTag = (TrackCallTag)CollectionsUtil.GetInt(line, "tag") }
            : new TrackEvent(
                CollectionsUtil.GetString(line, "eventName") ?? "",
                CollectionsUtil.GetString(line, "eventVersion") ?? "",
                members,
                CollectionsUtil.GetString(line, "eventNamespace")
            );
        if (job.EventName.Length == 0)
            return null;
        // An event stored unstamped has an empty id and stays unstamped.
        if (CollectionsUtil.GetString(line, "bUuid") is { Length: > 0 } uuid)
            job.SetBatch(uuid, CollectionsUtil.GetInt(line, "bIndex"));
        return job;
    }

    private static void AddBatch(OrderedDictionary<string, object?> data, TrackEvent job)
    {
        data["bUuid"] = job.BatchUuid;
        data["bIndex"] = job.BatchIndex;
    }

    /// <summary>
    /// Null or empty text becomes "{}" and reads as an object without members.
    /// </summary>
    private static Dictionary<string, object?>? Read(string? members) =>
        Json.Deserialize($"{{{members}}}") as Dictionary<string, object?>;
}
