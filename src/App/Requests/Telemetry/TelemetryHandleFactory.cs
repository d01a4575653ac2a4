using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>Decides what is measured. Whether this player's requests are is kept for the next start.</summary>
public sealed class TelemetryHandleFactory(IPreferences preferences, TimeProvider clock) : ITelemetryHandleFactory
{
    public const string IsMetricFireEnabledPref = "lxo::isMetricFireTelemetryEnabled";

    private bool _isMetricFireEnabled = preferences.GetInt(IsMetricFireEnabledPref, 0) != 0;

    /// <summary>Where the sizes of answers and their reading times go; none before there is such a log.</summary>
    public IPerformanceLog? PerformanceLog { get; set; }

    /// <summary>The requests whose answers may come in either encoding, and are compared.</summary>
    public Func<string, bool> IsResponseMeasured { get; set; } = static _ => false;

    public void SetMetricFireTelemetryEnabled(bool isEnabled)
    {
        _isMetricFireEnabled = isEnabled;
        preferences.SetInt(IsMetricFireEnabledPref, isEnabled ? 1 : 0);
    }

    public ITelemetryHandle StartNetworkTelemetry(
        string requestId,
        string microservice,
        string networkStack,
        string contentType
    ) =>
        // What sends the measurements isn't measured itself.
        !_isMetricFireEnabled || requestId is "" or "post_metricfire" || microservice == ""
            ? EmptyTelemetryHandle.Instance
            : new MetricFireTelemetryHandle($"client.{networkStack}.{microservice}.{requestId}.{contentType}", clock);

    public ITelemetryHandle StartNetworkResponseMetadataTelemetry(string requestId, bool isResponseProtobufEncoded) =>
        PerformanceLog is { } log && IsResponseMeasured(requestId)
            ? new NetworkResponseMetadataTelemetryHandle(requestId, isResponseProtobufEncoded, log, clock)
            : EmptyTelemetryHandle.Instance;
}
