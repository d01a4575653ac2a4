namespace Brisko.Plenk.Services.Track;

/// <summary>Something that happened, and what is told of it. Nothing of it changes once it has been logged.</summary>
public sealed class TrackEvent
{
    private static readonly HashSet<string> SemiStructuredMembers =
    [
        "playerId",
        "clientId",
        "overrideSnid",
        "appLoadId",
        "clientDeviceTs",
        "eventData",
    ];

    private readonly OrderedDictionary<string, object?> _data;

    /// <param name="data">Becomes a JSON object.</param>
    public TrackEvent(
        string eventName,
        string eventVersion,
        IEnumerable<KeyValuePair<string, object?>> data,
        string? eventNamespace = null
    )
    {
        _data = new OrderedDictionary<string, object?>(data);
        EventName = eventName;
        EventVersion = eventVersion;
        EventNamespace = eventNamespace;
    }

    public string EventName { get; }

    public string EventVersion { get; }

    public string? EventNamespace { get; }

    public IReadOnlyDictionary<string, object?> Data => _data;

    /// <summary>The one call of an older kind that the event stands for; its type is the event's name.</summary>
    public TrackCallTag? CallTag { get; init; }

    /// <summary>With its index it names the event for the back end, however often it arrives.</summary>
    public string BatchUuid { get; private set; } = "";

    public int BatchIndex { get; private set; } = -1;

    public EventStructureType StructureType =>
        CallTag != null || _data.GetValueOrDefault("eventData") == null ? EventStructureType.Structured
        : _data.Keys.All(SemiStructuredMembers.Contains) ? EventStructureType.SemiStructured
        : EventStructureType.Extension;

    public override string ToString() => $"{EventName} {string.Join(' ', _data)}";

    internal void SetBatch(string batchUuid, int batchIndex) => (BatchUuid, BatchIndex) = (batchUuid, batchIndex);

    internal void Complete(string member, string value) => _data.TryAdd(member, value);
}
