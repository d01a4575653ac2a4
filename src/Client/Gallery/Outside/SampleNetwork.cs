/*
 * Plays a social network from memory, with answers that are ready at once. Login and Logout set
 * one flag, from which both the login state and the current token follow.
 */
using Brisko.Authentication;
using Lexaloo.People;

namespace Lexaloo.Client.Gallery;

/// <summary>A social network with one account. It has three friends, who play too.</summary>
internal sealed class SampleNetwork : FacebookWrapperBase, IFacebookService
{
    private static readonly FacebookAccessToken Token = new("the only account", DateTime.MaxValue, [], "1");

    private bool _isLoggedIn;

    public override bool IsInitialized => true;

    public override bool IsLoggedIn => _isLoggedIn;

    public override FacebookAccessToken? CurrentAccessToken => _isLoggedIn ? Token : null;

    public override FacebookAuthenticationToken? CurrentAuthenticationToken => null;

    public override Task Init(string appId, string? clientToken) => Task.CompletedTask;

    public override Task<FacebookLoginResult> Login(IEnumerable<string> permissions)
    {
        // The permissions aren't looked at, so each login succeeds with the same token.
        _isLoggedIn = true;
        return Task.FromResult(new FacebookLoginResult(Token));
    }

    public override void Logout() => _isLoggedIn = false;

    /// <summary>
    /// Neither the id nor the login state changes the answer.
    /// </summary>
    public Task<IReadOnlyList<string>?> FetchFriends(string fbUserId) =>
        Task.FromResult<IReadOnlyList<string>?>(["Brigitte", "Cem", "Dora"]);
}
