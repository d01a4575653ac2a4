/*
 * Starts timing when it is made and turns the end of a request into two events on GameEventBus: a
 * count of the request, and a gauge or a count named after the result. The generic LogResult picks
 * the name and passes it to the other one. Only the first result is reported, and Dispose reports
 * one if none came.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>Counts a request and how it ended; of an answer it tells how many seconds it took.</summary>
public sealed class MetricFireTelemetryHandle(string metricName, TimeProvider clock) : ITelemetryHandle
{
    private const string NoResult = "no_result";

    private readonly long _start = clock.GetTimestamp();
    private bool _didReportResult;

    /// <summary>
    /// A status goes before any error: a 404 becomes response.404 with its time. Without a
    /// response, or with status 0, the error gives the name and no time is told.
    /// </summary>
    public void LogResult<T>(ServiceClientResult<T>? result)
    {
        if (result is null)
            LogResult(NoResult, false);
        else if (result.Response is { Status: > 0 } response)
            LogResult("response." + response.Status.ToString(CultureInfo.InvariantCulture), true);
        else
            LogResult(MapErrorToResultString(result), false);
    }

    public void LogResult(string result, bool reportGauge)
    {
        if (_didReportResult)
        {
            Log<MetricFireTelemetryHandle>.Error("Result already reported, ignoring extra result");
            return;
        }
        // Set before the events go out, so that Dispose can't report a second result if
        // dispatching throws.
        _didReportResult = true;
        GameEventBus.Instance.Dispatch(new MetricFireCountEvent($"{metricName}.request", 1));
        if (reportGauge)
        {
            // An answer with status 200 after half a second gives a gauge of 0.5 under
            // response.200.
            var seconds = (float)clock.GetElapsedTime(_start).TotalSeconds;
            GameEventBus.Instance.Dispatch(new MetricFireGaugeEvent($"{metricName}.{result}", seconds));
        }
        else
            GameEventBus.Instance.Dispatch(new MetricFireCountEvent($"{metricName}.{result}", 1));
    }

    public void Dispose()
    {
        if (!_didReportResult)
            LogResult(NoResult, false);
    }

    /// <summary>
    /// Timeouts must be tested first, since one can come as an InternalError with a timeout inside
    /// and would otherwise count as client_failure. Without any ErrorInfo the result is unknown.
    /// </summary>
    private static string MapErrorToResultString<T>(ServiceClientResult<T> result) =>
        result.ErrorInfo switch
        {
            { } error when ServiceClientUtils.IsTimeout(error) => "timeout",
            {
                Error.ErrorType: TransportError.InternalError
                    or TransportError.PreconditionFailed
                    or TransportError.CouldNotDeserializeResponse
                    or TransportError.CouldNotSerializeRequest
            } => "client_failure",
            _ => "unknown",
        };
}
