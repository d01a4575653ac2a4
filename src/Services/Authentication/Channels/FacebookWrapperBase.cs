namespace Brisko.Authentication;

/// <summary>The way to the social network.</summary>
public abstract class FacebookWrapperBase
{
    public abstract bool IsInitialized { get; }

    public abstract bool IsLoggedIn { get; }

    public abstract FacebookAccessToken? CurrentAccessToken { get; }

    public abstract FacebookAuthenticationToken? CurrentAuthenticationToken { get; }

    public abstract Task Init(string appId, string? clientToken);

    public abstract Task<FacebookLoginResult> Login(IEnumerable<string> permissions);

    public abstract void Logout();
}
