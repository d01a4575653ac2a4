using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using static Brisko.Plenk.Services.Track.StandardEvent;

namespace Brisko.Plenk.Services.Track;

/// <summary>
/// Names each start of the app, and each stretch between two pauses, by a number that all events and requests carry. The first
/// time it is asked for, it also tells what the app runs on.
/// </summary>
internal sealed class TrackAppLoadIdProvider(
    PreferencesBase preferences,
    ServiceClientBase serviceClient,
    DeviceInfoBase device,
    string appVersion
)
{
    private const string ColdKey = "Brisko_PLENK_Services_Track_cold_app_load_id";
    private const string ColdCounterKey = "Brisko_PLENK_Services_Track_cold_app_load_id_counter";

    private long _current;
    private long _cold;
    private long _warmCounter;

    public long Cold => _cold;

    public long GetCurrent(TrackServiceBase trackService)
    {
        if (_cold == 0)
            Begin(trackService, phylum: "CurrentAppLoadId");
        return _current;
    }

    public void Initialize(TrackServiceBase trackService, string action)
    {
        if (_cold == 0)
            Begin(trackService, kingdom: action);
    }

    public void Refresh(TrackServiceBase trackService, string action)
    {
        Initialize(trackService, "OnRefreshAppLoadId");
        var serverId = Renew();
        trackService.LogEvent(Count("warm_app_load_id", action, _cold));
        trackService.LogEvent(Count("server_load_id", value: serverId));
        trackService.LogEvent(Count("warm_app_load_counter", value: ++_warmCounter));
    }

    /// <summary>The lowest bit tells a device from a server.</summary>
    internal static long NewId()
    {
        var bytes = Guid.NewGuid().ToByteArray();
        Array.Reverse(bytes);
        return BitConverter.ToInt64(bytes) | 1;
    }

    private long Renew()
    {
        _current = NewId();
        var serverId = _current & ~1L;
        serviceClient.SetQtAppLoadId(serverId);
        return serverId;
    }

    /// <summary>What began it stands in one of two places, by whether the app itself or its first event did.</summary>
    private void Begin(TrackServiceBase trackService, string? kingdom = null, string? phylum = null)
    {
        var serverId = Renew();
        _cold = _current;
        var previous = preferences.GetLong(ColdKey, _cold);
        var starts = preferences.GetLong(ColdCounterKey, 0) + 1;
        preferences.SetLong(ColdKey, _cold);
        preferences.SetLong(ColdCounterKey, starts);
        preferences.Save();

        TrackEvent[] events =
        [
            Count("cold_app_load_id", kingdom, previous, phylum),
            Count("server_load_id", value: serverId),
            Count(
                "count.package_version",
                phylum: PlenkVersion,
                clazz: PlenkLanguage,
                family: "plenk",
                genus: "track",
                name: "package_version",
                version: "1.0.1"
            ),
            Count("client_build_version", appVersion),
            Count("cold_app_load_counter", value: starts),
            .. DeviceEvents.Describe(device),
        ];
        foreach (var one in events)
            trackService.LogEvent(one);
    }
}
