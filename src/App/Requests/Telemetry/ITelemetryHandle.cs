using Brisko.Plenk.Services.Common;

namespace Lexaloo.App;

/// <summary>Measures one thing from its making until its result is logged.</summary>
public interface ITelemetryHandle : IDisposable
{
    /// <param name="reportGauge">Whether the time that it took counts.</param>
    void LogResult(string result, bool reportGauge);

    void LogResult<T>(ServiceClientResult<T>? result);

    /// <summary>What is measured is over, though its result is logged later.</summary>
    void Stop() { }
}
