using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

public sealed class MigrationFlow(
    AuthenticationFlowSettings settings,
    IdentityServiceBase identityService,
    ISecurityChallengeResolver securityChallengeResolver,
    IAuthenticationStore authenticationStore
) : MigrationFlowBase
{
    public AuthenticationFlowSettings Settings => settings;

    public IdentityServiceBase IdentityService => identityService;

    public ISecurityChallengeResolver SecurityChallengeResolver => securityChallengeResolver;

    public IAuthenticationStore AuthenticationStore => authenticationStore;

    public bool IsDisposed { get; private set; }

    public override void Dispose() => IsDisposed = true;
}
