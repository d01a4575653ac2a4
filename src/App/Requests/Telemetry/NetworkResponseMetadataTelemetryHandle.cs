/*
 * Times the reading of an answer from its making until Stop, then LogResult sends that time with
 * the size and encoding to the performance log.
 */
using Brisko.Plenk.Services.Common;

namespace Lexaloo.App;

/// <summary>Tells how large an answer was and how long it took to read.</summary>
public sealed class NetworkResponseMetadataTelemetryHandle(
    string requestId,
    bool isResponseProtobufEncoded,
    IPerformanceLog log,
    TimeProvider clock
) : ITelemetryHandle
{
    private readonly long _start = clock.GetTimestamp();
    private TimeSpan _time;

    /// <summary>
    /// Must come before LogResult, or the time is told as 0.
    /// </summary>
    public void Stop() => _time = clock.GetElapsedTime(_start);

    /// <summary>
    /// Without a result nothing is sent; a result without bytes has size 0. Milliseconds are cut,
    /// so 12.9 becomes 12.
    /// </summary>
    public void LogResult<T>(ServiceClientResult<T>? result)
    {
        if (result is null)
            return;
        log.LogToSplunk(
            "network_response_metadata",
            new()
            {
                ["request_id"] = requestId,
                ["response_encoding"] = isResponseProtobufEncoded ? "protobuf" : "json",
                ["response_size"] = result.Response?.Bytes?.Length ?? 0,
                ["response_deserialize_time"] = (long)_time.TotalMilliseconds,
            }
        );
    }

    public void LogResult(string result, bool reportGauge) =>
        throw new NotSupportedException("There is nothing to tell without the answer.");

    /// <summary>
    /// Nothing is sent here, so a handle without a logged result leaves no record.
    /// </summary>
    public void Dispose() { }
}
