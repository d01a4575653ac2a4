namespace Brisko.Core.QLogger;

/// <summary>Decides which of the messages are shipped.</summary>
public interface ILogSampler
{
    bool IsSampled(LogLevel level, string name, string message, Exception? e, object? userId);

    double GetSampleRate(LogLevel level, string name, string message, Exception? e, object? userId);

    /// <summary>Whether shipped messages tell their rate.</summary>
    bool ShouldLogSampleRateField();
}
