using Brisko.Core;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Log;
using Lexaloo.App;

namespace Lexaloo.Client;

/// <summary>Sends warnings and errors to the back end, unless it says that it wants others.</summary>
internal sealed class LogShipping : IDisposable
{
    private const string Appender = "splunk";

    private readonly Config.LogConfig _line = new(enable: true, LogLevel.Warn, ".*", [Appender]);

    /// <summary>Before the lines of the back end, which override this one.</summary>
    public LogShipping() => Config.Current.AddLogConfig(_line);

    public void Begin(Plenk kit)
    {
        var app = kit.Get<AppInfo>();
        Config.RegisterAppender(
            Appender,
            new LogServiceAppender(kit.Get<LogServiceBase>(), kit.Get<ThreadDispatcherBase>(), entry =>
            {
                entry["AppSku"] = app.ShortSkuName;
                entry["AppType"] = app.AppType;
                entry["AppVersion"] = app.BuildFullVersion;
                entry["BuildNumber"] = app.BuildNumber;
                entry["BranchName"] = app.BranchName;
            })
        );
    }

    public void Dispose()
    {
        Config.UnRegisterAppender(Appender);
        Config.Current.RemoveLogConfig(_line);
    }
}
