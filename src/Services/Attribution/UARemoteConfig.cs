using Brisko.Core.QLogger;

namespace Brisko.Metrics.UserAcquisition;

/// <param name="DebugLogLevel">From which level on the back end wants to read what is logged here; null for none.</param>
public sealed record UARemoteConfig(LogLevel? DebugLogLevel, int DebugLogStackTraceMaxLength);
