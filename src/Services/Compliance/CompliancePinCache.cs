using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Plenk.Services.Compliance;

/// <summary>Keeps each player's PIN on the device for a week.</summary>
public sealed class CompliancePinCache(
    PreferencesBase preferences,
    ProtectedText protectedText,
    ComplianceServiceBase complianceService,
    ServiceClientBase serviceClient
) : CompliancePinCacheBase
{
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(7);

    public override async Task<Result<string, ComplianceErrorData>> Get(Pid? appAuthPlayerId = null)
    {
        var player = appAuthPlayerId ?? serviceClient.Session?.PlayerId;
        var pinKey = $"compliance_pin_{serviceClient.Settings.BriskoAppId}_{player}";
        var timestampKey = $"{pinKey}_timestamp";
        if (ServicesPreconditions.HasUserOrInternalAuth(serviceClient, appAuthPlayerId) && Stored() is { } stored)
            return Result<string, ComplianceErrorData>.Success(stored);

        var result = await complianceService.PlayerGeneratePin(appAuthPlayerId);
        if (result.IsSuccessful)
        {
            preferences.SetString(pinKey, protectedText.Protect(result.SuccessValue));
            preferences.SetLong(timestampKey, TimeUtil.CurrentTimestamp());
            preferences.Save();
        }
        return result;

        string? Stored() =>
            preferences.HasKey(pinKey)
            && preferences.HasKey(timestampKey)
            && TimeUtil.CurrentDateTime() < TimeUtil.TimestampToDateTime(preferences.GetLong(timestampKey)) + Lifetime
                ? protectedText.Unprotect(preferences.GetString(pinKey))
                : null;
    }
}
