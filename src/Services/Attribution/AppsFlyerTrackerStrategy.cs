using System.Globalization;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.UserAcquisition;

/// <summary>Tells events in the words of the library, and keeps them until it has started.</summary>
internal sealed class AppsFlyerTrackerStrategy(
    AppsFlyerWrapper wrapper,
    AppsFlyerSettings settings,
    TrackServiceBase trackService,
    ServiceClientBase serviceClient,
    DeviceInfoBase deviceInfo,
    UALogger logger
) : TrackerStrategyBase
{
    private const string Purchase = "af_purchase";

    private static readonly Dictionary<string, string> Names = new()
    {
        ["AppOpen"] = "af_app_open",
        ["Registration"] = "af_complete_registration",
        ["FTUEComplete"] = "af_ftue_complete",
        ["GameUpdated"] = "af_update",
        ["Purchase"] = Purchase,
        ["DAU"] = "af_dau",
        ["Login"] = "af_login",
        ["TutorialComplete"] = "af_tutorial_completion",
        ["LeveledUp"] = "af_level_achieved",
        ["registrar"] = "af_registration_method",
        ["newLevel"] = "af_level",
        ["tutorialIdentifier"] = "af_tutorial_id",
    };

    private readonly Queue<UAEventParams> _waiting = [];
    private bool _isEnabled = true;
    private bool _isStarting;
    private bool _hasStarted;

    public override event Action<string>? OnTrackEventStarted;

    private string? Account => serviceClient.Session is { } session && IsValid(session.Vrid) ? $"{session.Vrid}" : null;

    public override bool StartTrackingSession()
    {
        if (!_isEnabled || _isStarting)
            return _hasStarted;
        if (settings.DevKey.Length == 0)
        {
            Log<AppsFlyerTrackerStrategy>.Error("DevKey is null");
            return false;
        }
        _isStarting = true;
        wrapper.Sdk.SetCustomerUserId(Account);
        wrapper.Sdk.SetAdditionalData(DescribePlayer());
        Start();
        return _hasStarted;
    }

    public override bool HasCustomEventDefinition(string eventName) => _isEnabled;

    public override bool IsEnabled(IReadOnlyDictionary<string, string?> mmpToggleConfig) =>
        !string.Equals(
            mmpToggleConfig.GetValueOrDefault("appsflyer_enabled"),
            "False",
            StringComparison.OrdinalIgnoreCase
        );

    public override void Enable()
    {
        if (_isEnabled)
            return;
        _isEnabled = true;
        if (Account is not null)
            StartTrackingSession();
    }

    /// <summary>The library goes on, and hears of nothing.</summary>
    public override void Disable()
    {
        _isEnabled = false;
        _waiting.Clear();
    }

    public override bool TrackEvent(UAEventParams trackEvent)
    {
        if (!_isEnabled)
            return false;
        if (_hasStarted)
        {
            Send(trackEvent);
            return true;
        }
        if (_waiting.Count > settings.MaxEventQueueSize)
        {
            logger.Error<AppsFlyerTrackerStrategy>(
                $"Failed to queue up event {trackEvent.EventName} because we hit the max number of events to keep in memory. Please change your AppsFlyerSettings to store more."
            );
            return false;
        }
        _waiting.Enqueue(trackEvent);
        return true;
    }

    public override void Dispose() => Disable();

    /// <summary>Accounts of players have numbers of certain ranges; others are those of tests.</summary>
    internal static bool IsValid(Vrid account) => (account.Value / 10_000_000_000) is 2 or 3 or 4 or (>= 7 and <= 9999);

    private static string Rename(string name) => Names.GetValueOrDefault(name, name);

    private async void Start()
    {
        try
        {
            await wrapper.Initialize(settings);
        }
        catch (Exception e)
        {
            logger.Error<AppsFlyerTrackerStrategy>("The library doesn't start", e);
            _isStarting = false;
            return;
        }
        _hasStarted = true;
        while (_waiting.TryDequeue(out var trackEvent))
            Send(trackEvent);
        var now = TimeUtil.CurrentTimestamp().ToString(CultureInfo.InvariantCulture);
        Send(new UAEventParams("DAU", [new("client_device_ts", now)]));
        Send(new UAEventParams("appsflyer_device_tracking", []));
        var (device, type) =
            deviceInfo.AndroidId == DeviceInfoConstants.UnknownValue
                ? (deviceInfo.DeviceUniqueIdentifier, "duid")
                : (deviceInfo.AndroidId, "aid");
        _ = trackService.LogEvent(
            StandardEvent
                .New("associate.appsflyer_device_tracking", "1.0.2")
                .Datum("attribute", "appsflyer_device_tracking")
                .Datum("value1", device)
                .Datum("value4", wrapper.Sdk.DeviceId)
                .Datum("kingdom", deviceInfo.OperatingSystem)
                .Datum("phylum", $"{deviceInfo.Platform}")
                .Datum("family", type)
                .Datum("genus", settings.GameVersion)
                .Build()
        );
    }

    private void Send(UAEventParams trackEvent)
    {
        var name = Rename(trackEvent.EventName);
        var player = DescribePlayer();
        var values = new Dictionary<string, string?>();
        foreach (var (key, value) in trackEvent.Parameters)
            values[Rename(key)] = value;
        if (name == Purchase)
        {
            values["af_currency"] = trackEvent.CurrencyCode;
            values["af_revenue"] = trackEvent.Revenue.ToString(CultureInfo.InvariantCulture);
            values["af_receipt_id"] = player["transaction_id"] = trackEvent.TransactionInfo?.TransactionId;
        }
        OnTrackEventStarted?.Invoke(name);
        wrapper.Sdk.SetAdditionalData(player);
        wrapper.Sdk.SendEvent(name, values);
    }

    private Dictionary<string, string?> DescribePlayer()
    {
        var player = new Dictionary<string, string?>
        {
            ["vrid"] = Account,
            ["app_load_id"] = StringUtil.ToStringInvariant(trackService.CurrentAppLoadId),
            ["game_id"] = settings.GameId,
            ["ua_sdk"] = StandardEvent.PlenkVersion,
            ["client_id"] = StringUtil.ToStringInvariant((int)deviceInfo.ClientId),
            ["dedup_id"] = StringUtil.ToStringInvariant(BitConverter.ToInt64(Guid.NewGuid().ToByteArray(), 8)),
            ["environment"] = "Sandbox",
        };
        if (serviceClient.Session is { HasPlayerId: true } session)
            player["player_id"] = $"{session.PlayerId}";
        return player;
    }
}
