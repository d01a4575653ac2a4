using System.Globalization;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Log;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.UserAcquisition;

/// <summary>Logs here, and at the back end too if it wants to know more about this than about the rest.</summary>
public sealed class UALogger(
    UARemoteConfigProvider remoteConfig,
    LogServiceBase logService,
    DeviceInfoBase deviceInfo,
    string gameVersion
)
{
    public void Trace<T>(string message) => Write<T>(LogLevel.Trace, message);

    public void Warn<T>(string message)
    {
        Log<T>.Warn(message);
        Write<T>(LogLevel.Warn, message);
    }

    public void Error<T>(string message, Exception? e = null)
    {
        Log<T>.Error(e, message);
        Write<T>(LogLevel.Error, message, e);
    }

    private async void Write<T>(LogLevel level, string message, Exception? e = null)
    {
        var time = TimeUtil.CurrentDateTime();
        if (await remoteConfig.GetConfigAsync() is not { DebugLogLevel: { } least } config || level < least)
            return;
        var levelName = level.ToString().ToLowerInvariant();
        var entry = new Dictionary<string, object?>
        {
            ["logSource"] = typeof(UALogger).FullName,
            ["logName"] = typeof(T).FullName,
            ["logLevel"] = levelName,
            ["message"] = message,
            ["occurredAtTime"] = time.ToString("yyyy-MM-dd HH:mm:ss.fffffffzzz", CultureInfo.InvariantCulture),
            ["PackageName"] = typeof(UALogger).Namespace,
            ["PackageVersion"] = StandardEvent.PlenkVersion,
            ["GameVersion"] = gameVersion,
            ["DeviceOS"] = deviceInfo.OperatingSystem,
            ["DeviceId"] = deviceInfo.DeviceUniqueIdentifier,
        };
        if (e != null)
            LogServiceAppender.Describe(entry, e, config.DebugLogStackTraceMaxLength);
        logService.Log(new LogEntry(levelName, entry));
    }
}
