using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Messaging;
using Brisko.Plenk.Services.Protection;
using Brisko.Plenk.Services.Track;

namespace Brisko.Authentication;

/// <summary>An app puts its own settings in place of these, which cancel each prompt.</summary>
public sealed class PlenkDependencyAuthentication
    : Core.Plenk.Dependency<
        PlenkDependencyCorePlatform,
        PlenkDependencyCoreUtil,
        PlenkDependencyServicesCommon,
        PlenkDependencyServicesIdentity,
        PlenkDependencyServicesMessaging,
        PlenkDependencyServicesTrack
    >
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(_ => new AuthenticationFlowSettings(
            new AuthenticationFlowCallbacksNoOp(),
            new V2.AuthenticationFlowCallbacksNoOp()
        ));
        plenkBuilder.SetFactory<AccountStoreBase>(kit => new AccountStorePreferences(
            kit.Get<PreferencesBase>(),
            kit.Get<ProtectedText>(),
            kit.Get<PlenkSettings>().AppId
        ));
        plenkBuilder.SetFactory<SsoTokenStoreBase>(kit =>
            kit.Get<AuthenticationFlowSettings>().DisableSso
                ? new SsoTokenStoreNoOp()
                : new SsoTokenStorePreferences(
                    kit.Get<PreferencesBase>(),
                    kit.Get<ProtectedText>(),
                    kit.Get<PlenkSettings>().AppId
                )
        );
        plenkBuilder.SetFactory(kit => new AuthenticationFlowTracking(kit.Get<TrackServiceBase>()));
        plenkBuilder.SetFactory(_ => new LoginChannels());
        plenkBuilder.SetFactory(kit => new AuthenticationFlow(MakeContext(kit)));
        plenkBuilder.SetFactory(kit => new V2.AuthenticationFlow(MakeContext(kit)));
        plenkBuilder.SetFactory<AuthenticationFlowBase>(kit => kit.Get<AuthenticationFlow>());
        plenkBuilder.SetFactory<V2.AuthenticationFlowBase>(kit => kit.Get<V2.AuthenticationFlow>());
        plenkBuilder.SetFactory<MigrationFlowBase>(kit => new MigrationFlow(
            kit.Get<AuthenticationFlowSettings>(),
            kit.Get<IdentityServiceBase>(),
            kit.Get<AuthenticationFlow>(),
            kit.Get<AuthenticationFlow>()
        ));
        plenkBuilder.SetFactory<V2.MigrationFlowBase>(kit => new V2.MigrationFlow(
            kit.Get<AuthenticationFlowSettings>(),
            kit.Get<IdentityServiceBase>(),
            kit.Get<V2.AuthenticationFlow>(),
            kit.Get<V2.AuthenticationFlow>()
        ));
    }

    private static AuthenticationFlowContext MakeContext(Core.Plenk.Initializer kit) =>
        new(
            kit.Get<AuthenticationFlowSettings>(),
            kit.Get<AccountStoreBase>(),
            kit.Get<SsoTokenStoreBase>(),
            kit.Get<AuthenticationFlowTracking>(),
            kit.Get<IdentityServiceBase>(),
            kit.Get<MessagingServiceBase>(),
            kit.Get<ServiceClientBase>(),
            kit.Get<LoginChannels>()
        );
}
