/*
 * Keeps the group of Facebook friends in the user manager in step with the login. A change of
 * login state starts a fetch or empties the group. The fetch asks the network for friend ids, has
 * the server match them to players, merges those into the group and then prunes it to the ids
 * found. Without a network service the login changes are ignored.
 */
namespace Lexaloo.People;

/// <summary>Has the player's friends of the social network among his friends here, for as long as it is connected.</summary>
public sealed class FacebookFriendsManager : InjectableBase
{
    private readonly IFacebookService? _network;
    private readonly IUserService _service;
    private readonly UserManager _users;
    private readonly LoginManager _login;
    private readonly RepeatedRequest _fetching;

    /// <param name="network">None where there is no social network.</param>
    public FacebookFriendsManager(
        IFacebookService? network,
        IUserService service,
        UserManager users,
        LoginManager login,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_network, _service, _users, _login) = (network, service, users, login);
        // Must exist before the subscription in the next step, since HandleConnection uses it.
        _fetching = Own(new RepeatedRequest(isOnline, FetchFacebookFriends));
        _login.LoginStateTransition.Changed += HandleConnection;
        Init(users, login);
    }

    protected override void Dispose(bool disposing)
    {
        _login.LoginStateTransition.Changed -= HandleConnection;
        base.Dispose(disposing);
    }

    /// <summary>
    /// Only the step from LoggedInToFacebook to LoggedIn empties the group, by pruning it to an
    /// empty set. Other changes without Facebook, such as a full logout, leave the group alone
    /// here.
    /// </summary>
    private void HandleConnection(object? sender, EventArgs? e)
    {
        if (_network is null)
            return;
        if (_login.IsLoggedInToFacebook)
            _fetching.Begin().DoNotAwait(Log<FacebookFriendsManager>.Instance);
        else if (
            _login.LoginStateTransition.Value is
            { OldState: LoginState.LoggedInToFacebook, NewState: LoginState.LoggedIn }
        )
            _users.PruneGroup(UserGroup.FacebookFriends, new HashSet<HqxId>());
    }

    /// <summary>
    /// Gives false when the network or the server failed to answer, and true when the work is done
    /// or no longer applies. The null check in HandleConnection, which begins the request, is what
    /// the use of _network! relies on.
    /// </summary>
    private async Task<bool> FetchFacebookFriends()
    {
        await _users.WhenCurrentUser;
        // Remembered before the requests, to be compared after the server's answer.
        var player = _users.CurrentUser;
        if (_login is not { IsLoggedInToFacebook: true, FacebookId: { } id })
            return true;
        if (await _network!.FetchFriends(id) is not { } friends)
            return false;
        HashSet<HqxId> found = [];
        if (friends.Count > 0)
        {
            var answer = await _service.FetchUsersMatchingFbIds(friends);
            if (!answer.IsSuccessful)
                return false;
            // The friends belong to whoever asked.
            if (player != _users.CurrentUser || !_login.IsLoggedInToFacebook)
                return true;
            // The spread runs through the whole merge here, so the users are in the group before
            // it is pruned.
            found =
            [
                .. _users
                    .MergeUserResponses(answer.ResponseValue, UserGroup.FacebookFriends)
                    .Select(user => user.HqxId),
            ];
        }
        _users.PruneGroup(UserGroup.FacebookFriends, found);
        return true;
    }
}
