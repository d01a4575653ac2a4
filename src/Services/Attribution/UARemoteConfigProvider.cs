using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.EXVO;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.UserAcquisition;

public sealed class UARemoteConfigProvider : ExvoRemoteConfigProviderBase<UARemoteConfig>
{
    private const int UsualLength = 1000;

    public UARemoteConfigProvider(EXVOServiceBase exvoService, DeviceInfoBase deviceInfo, string appVersion)
        : base(exvoService, "all_games_plenk_ua_config") =>
        Attributes = new Dictionary<string, string>
        {
            ["request.client.os_version"] = $"{deviceInfo.OperatingSystemVersion}",
            ["request.client.app_version"] = appVersion,
            ["request.client.plenk_version"] = StandardEvent.PlenkVersion,
        };

    protected override UARemoteConfig ParseVariables(IReadOnlyDictionary<string, string> variables) =>
        new(
            Enum.TryParse(variables.GetValueOrDefault("debug_log_level"), ignoreCase: true, out LogLevel level)
                ? level
                : null,
            StringUtil.TryParseInvariant(variables.GetValueOrDefault("debug_log_max_stacktrace_length"), out int length)
                ? length
                : UsualLength
        );
}
