using System.Security.Cryptography;
using Brisko.Core;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Log;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Game;

namespace Lexaloo.Client;

/// <summary>Sends warnings, errors and how logins go to the back end, unless it says that it wants others.</summary>
internal sealed class LogShipping : IDisposable
{
    private const string Appender = "splunk";
    private const int MaxBreadcrumbs = 3;

    private readonly Config.LogConfig[] _lines =
    [
        // The console shows no more than warnings, and each answer of the back end would become text for it.
        new(enable: false, LogLevel.Info, ".*", ["console"]),
        new(enable: true, LogLevel.Warn, ".*", [Appender]),
        new(enable: true, LogLevel.Info, typeof(LoginManager).FullName!, [Appender]),
    ];
    private LexaPlenkLogSampler? _sampler;

    /// <summary>Before the lines of the back end, which override these.</summary>
    public LogShipping()
    {
        foreach (var line in _lines)
            Config.Current.AddLogConfig(line);
    }

    /// <param name="experiments">None before they are known.</param>
    public void Begin(Plenk kit, Func<IExvoManager?> experiments)
    {
        var app = kit.Get<AppInfo>();
        _sampler = new LexaPlenkLogSampler(
            kit.Get<PreferencesBase>(),
            experiments,
            RandomNumberGenerator.GetInt32(1000) / 1000.0
        );
        Config.RegisterAppender(
            Appender,
            new LogServiceAppender(kit.Get<LogServiceBase>(), kit.Get<ThreadDispatcherBase>(), _sampler, entry =>
            {
                entry["AppSku"] = app.ShortSkuName;
                entry["AppType"] = app.AppType;
                entry["AppVersion"] = app.BuildFullVersion;
                entry["BuildNumber"] = app.BuildNumber;
                entry["BranchName"] = app.BranchName;
                entry["CommitHash"] = app.CommitHash;
                entry["SessionId"] = CrashReporter.Session;
                if (entry.GetValueOrDefault("logLevel") is "error")
                    entry["Breadcrumbs"] = CrashReporter.GetBreadcrumbs(MaxBreadcrumbs);
            })
        );
    }

    public void Dispose()
    {
        Config.UnRegisterAppender(Appender);
        foreach (var line in _lines)
            Config.Current.RemoveLogConfig(line);
        _sampler?.Dispose();
    }
}
