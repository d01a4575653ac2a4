using Brisko.Plenk.Services.EXVO;

namespace Brisko.Metrics.UserAcquisition;

public sealed class UAComplianceRemoteConfigProvider(EXVOServiceBase exvoService)
    : ExvoRemoteConfigProviderBase<UAComplianceRemoteConfig>(exvoService, "all_games_ua_compliance")
{
    protected override UAComplianceRemoteConfig ParseVariables(IReadOnlyDictionary<string, string> variables)
    {
        return new(IsTrue("enableCMPConsent"), IsTrue("isGdprUser"));

        bool IsTrue(string name) => bool.TryParse(variables.GetValueOrDefault(name), out var value) && value;
    }
}
