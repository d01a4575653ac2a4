using Brisko.Core.QLogger;

namespace Brisko.Authentication;

/// <summary>Where there is no social network.</summary>
public sealed class FacebookWrapperNoOp : FacebookWrapperBase
{
    public override bool IsInitialized => false;

    public override bool IsLoggedIn => false;

    public override FacebookAccessToken? CurrentAccessToken => null;

    public override FacebookAuthenticationToken? CurrentAuthenticationToken => null;

    public override Task Init(string appId, string? clientToken)
    {
        Log<FacebookWrapperNoOp>.Warn("FacebookWrapperNoOp.Init() called.");
        return Task.CompletedTask;
    }

    public override Task<FacebookLoginResult> Login(IEnumerable<string> permissions)
    {
        Log<FacebookWrapperNoOp>.Warn("FacebookWrapperNoOp.Login() called.");
        return Task.FromResult(new FacebookLoginResult(null, "You cannot use FacebookWrapper in this mode."));
    }

    public override void Logout() { }
}
