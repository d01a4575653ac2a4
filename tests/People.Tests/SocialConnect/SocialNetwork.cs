using Brisko.Authentication;

namespace Lexaloo.Tests.SocialConnect;

/// <summary>Where one player may be logged in.</summary>
internal sealed class SocialNetwork(string player) : FacebookWrapperBase
{
    private readonly FacebookAccessToken _token = new("its token", DateTime.MaxValue, [], player);

    /// <summary>It forgets players when it likes.</summary>
    public bool Knows { get; set; }

    public override bool IsInitialized => true;

    public override bool IsLoggedIn => Knows;

    public override FacebookAccessToken? CurrentAccessToken => Knows ? _token : null;

    public override FacebookAuthenticationToken? CurrentAuthenticationToken => null;

    public override Task Init(string appId, string? clientToken) => Task.CompletedTask;

    public override Task<FacebookLoginResult> Login(IEnumerable<string> permissions)
    {
        Knows = true;
        return Task.FromResult(new FacebookLoginResult(_token));
    }

    public override void Logout() => Knows = false;
}
