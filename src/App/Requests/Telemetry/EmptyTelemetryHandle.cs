/*
 * Ignores what is logged to it, so that callers needn't ask whether they are measured; without
 * state, one Instance is enough.
 */
using Brisko.Plenk.Services.Common;

namespace Lexaloo.App;

/// <summary>For what isn't measured.</summary>
public sealed class EmptyTelemetryHandle : ITelemetryHandle
{
    public static readonly EmptyTelemetryHandle Instance = new();

    private EmptyTelemetryHandle() { }

    public void LogResult(string result, bool reportGauge) { }

    public void LogResult<T>(ServiceClientResult<T>? result) { }

    public void Dispose() { }
}
