/*
 * Registers with the Plenk builder what the game's login consists of: the settings of the
 * authentication flow, the recovery of earlier players, the session and a wrapper around the
 * service client. The factories take their parts from the kit, and the wrapper leads back to the
 * session when a login has to be renewed.
 */
using Brisko.Authentication;
using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Logins whose questions the game's screens ask.</summary>
public sealed class PlenkDependencyLogin : Plenk.Dependency<PlenkDependencyAuthentication, PlenkDependencyRequests>
{
    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(kit => new AuthenticationFlowSettings(new LexaAuthenticationFlowCallbacks())
        {
            Locale = kit.Get<DeviceInfoBase>().SupportedLanguage,
            CustomAttributes = new Dictionary<string, string>
            {
                ["request.custom.device_id"] = kit.Get<DeviceInfoBase>().DeviceUniqueIdentifier,
                ["request.custom.ci_name"] = kit.Get<AppInfo>().ShortSkuName,
                ["request.custom.version"] = kit.Get<AppInfo>().BuildVersion,
            },
        });
        // With this implementation each way that LoginRecovery tries finds nothing, so TryRecover
        // ends with false. A game with earlier apps needs another one here.
        plenkBuilder.SetFactory<IPreviousApps>(static _ => new NoPreviousApps());
        plenkBuilder.SetFactory(kit => new LoginRecovery(
            kit.Get<IPreviousApps>(),
            kit.Get<IUserService>(),
            kit.Get<AuthenticationFlowBase>(),
            kit.Get<PreferencesBase>(),
            kit.Get<AppInfo>()
        ));
        plenkBuilder.SetFactory(kit => new PlenkSession(
            kit.Get<AuthenticationFlowBase>(),
            kit.Get<AccountStoreBase>(),
            kit.Get<ServiceClientBase>(),
            kit.Get<NetworkCallCoordinator>()
        ));
        // The session is fetched inside the lambda, when a renewal is asked for, because its own
        // factory needs the service client; fetching it while the client is decorated would run in
        // a circle. With isPatient false a renewal makes one attempt and returns, instead of
        // repeating every five seconds without a connection.
        plenkBuilder.AddDecorator<ServiceClientBase>(
            (kit, client) =>
                new RenewedLoginClient(
                    client,
                    () => kit.Get<PlenkSession>().Authenticate(isPatient: false),
                    kit.Get<ITaskDelayProvider>()
                )
        );
    }
}
