namespace Brisko.Authentication.V2;

/// <summary>Shares stores and services with the first version, but not who is logged in.</summary>
public sealed class AuthenticationFlow : AuthenticationFlowBase, ISecurityChallengeResolver, IAuthenticationStore
{
    private readonly AuthenticationFlowContext _context;

    internal AuthenticationFlow(AuthenticationFlowContext context) => _context = context;

    public override void Dispose() => _context.IsDisposed = true;
}
