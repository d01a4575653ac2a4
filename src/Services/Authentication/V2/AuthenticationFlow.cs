using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Messaging;

namespace Brisko.Authentication.V2;

/// <summary>Shares stores and services with the first version, but not who is logged in.</summary>
public sealed class AuthenticationFlow(
    AuthenticationFlowSettings settings,
    AccountStoreBase accountStore,
    SsoTokenStoreBase ssoTokenStore,
    AuthenticationFlowTracking tracking,
    IdentityServiceBase identityService,
    MessagingServiceBase messagingService,
    ServiceClientBase serviceClient,
    LoginChannels loginChannels
) : AuthenticationFlowBase, ISecurityChallengeResolver, IAuthenticationStore
{
    private readonly AuthenticationFlowContext _context = new(
        settings,
        accountStore,
        ssoTokenStore,
        tracking,
        identityService,
        messagingService,
        serviceClient,
        loginChannels
    );

    public override void Dispose() => _context.IsDisposed = true;
}
