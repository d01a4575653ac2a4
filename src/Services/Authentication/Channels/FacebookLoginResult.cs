namespace Brisko.Authentication;

public sealed record FacebookLoginResult(
    FacebookAccessToken? AccessToken,
    string? Error = null,
    bool Cancelled = false,
    FacebookAuthenticationToken? AuthenticationToken = null
);
