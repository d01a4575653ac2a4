using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// From the account that is logged in to the user who plays.
public sealed partial class LoginManager
{
    private UserResponse? _record;

    /// <summary>
    /// Lets the player go on who played on this device, once the start has authenticated. A guest whom the back end doesn't
    /// know yet says on the title screen how he wants to play.
    /// </summary>
    public async Task AfterPlenkAuthenticateAsync()
    {
        await WhenInitialized;
        if (IsInLogoutFlow.Value)
            return;
        // A new back end may give his number to somebody else.
        if (!Model.HqxId.IsEmpty() && _accountStore.GetLastUsedAccount() == null)
            await LeavePlayer();
        if (Model.HqxId.IsEmpty() && _authFlow.Account is not { IsAnonymous: false })
            await _recovery.TryRecover(_config.CurrentConfiguration);
        if (_session.Session.Value is not { } session || _authFlow.Account is not { } account)
            return;
        if (!Model.HqxId.IsEmpty() && (Model.LastMatchingPid == default || Model.LastMatchingPid == session.PlayerId))
            await Enter(session.PlayerId);
        else if (!account.IsAnonymous || IsGuestForgotten && await CheckSessionVridExistsOnHqx() == true)
            await CreateSession(isGuest: account.IsAnonymous, updateEmail: false);
    }

    /// <summary>Who played here can't be read any more; else a guest without a player has chosen the title screen.</summary>
    private bool IsGuestForgotten => Model.HqxId.IsEmpty() && LocalStorageService.Instance.WasPutAside(Name);

    /// <summary>Ends when the title screen stands.</summary>
    public async Task StartLogin()
    {
        _states.ChangeState(LoginState.Started);
        if (_titleScreen() is { } titleScreen)
            await titleScreen.Show();
    }

    /// <summary>Has the back end make a user of the account, or tell which one it is.</summary>
    /// <param name="updateEmail">Whether a guest has just got an address.</param>
    public async Task<ServiceClientResult<UserResponse>> CreateSession(bool isGuest, bool updateEmail)
    {
        var asked = _session.Pid;
        _experiments()?.AskAhead();
        var result = await _sessionService.Create("", isGuest, updateEmail);
        // Whoever logged out meanwhile isn't let in again.
        if (IsInLogoutFlow.Value || _session.Pid != asked || ServiceClientUtils.IsLoggedOutResult(result))
            return result;
        if (result is { IsSuccessful: true, ResponseValue: { } user })
            await Bind(user);
        else if (!IsLoggedIn.Value && CurrentState.Value != LoginState.Locked)
            _states.ChangeState(LoginState.LoggedOut);
        return result;
    }

    /// <returns>What the back end told of the player as it let him in, once.</returns>
    public UserResponse? TakeRecord()
    {
        var record = _record;
        _record = null;
        return record;
    }

    /// <summary>Has the back end take over the address that the identity service knows.</summary>
    public Task UpdateEmail() => _sessionService.Create("", isGuest: false, updateEmail: true);

    /// <summary>Has the identity service tell anew what it knows of the account, such as an address given elsewhere.</summary>
    public Task RefreshAccount() => _authFlow.Login(frictionlessRecover: true);

    /// <summary>Whether the account that is logged in plays already.</summary>
    /// <returns>Null when the back end doesn't say.</returns>
    public async Task<bool?> CheckSessionVridExistsOnHqx()
    {
        if (_session.Pid == default)
            return false;
        var users = await _userService.FetchUsersMatchingVrids([_session.Pid], shouldFetchBlockedUsers: true);
        return users switch
        {
            { IsSuccessful: true } => users.ResponseValue is { Count: > 0 },
            // Who has never come into the game may not even ask.
            { Response.Status: 404 } => false,
            _ => null,
        };
    }

    private async Task<LoginResult> CreateSessionWithHQX(bool isGuest, bool updateEmail)
    {
        var result = await CreateSession(isGuest, updateEmail);
        if (ServiceClientUtils.IsLoggedOutResult(result))
            return Failure(LoginError.SecuringCanceledLogin);
        if (result.IsSuccessful)
            return IsLoggedIn.Value ? LoginResult.Success() : Failure(LoginError.SecuringCanceledLogin);
        var isOffline =
            result.ErrorInfo.Error.ErrorType == TransportError.Timeout
            || ServiceUtils.IsNetworkConnectionProblemOrInternetIsUnreachable(result.ErrorInfo);
        return Failure(isOffline ? LoginError.NoConnection : LoginError.Unknown);
    }

    private async Task Bind(UserResponse user)
    {
        await WhenInitialized;
        if (!Model.HqxId.IsEmpty() && Model.HqxId != user.Id)
            await LeavePlayer();
        Model.HqxId = user.Id;
        _record = user;
        await Enter(user.BriskoAccountId == default ? _session.Pid : user.BriskoAccountId);
    }

    private async Task Enter(Pid player)
    {
        if (Model.LastMatchingPid != player)
        {
            Model.LastMatchingPid = player;
            await SaveNow();
        }
        _states.ChangeState(LoginState.LoggedIn);
        await TellOfLogin();
        ReconnectFacebookAuthIfNeeded();
        TrackPostAuthIdAssociations();
    }

    /// <summary>All managers begin to ask for what is his, which would stop the picture.</summary>
    private async Task TellOfLogin()
    {
        var login = new UserLoggedInEvent();
        if (_game() is { } game)
            await game.DoInParts(GameEventBus.Instance.DispatchInParts(login));
        else
            GameEventBus.Instance.Dispatch(login);
    }

    private static LoginResult Failure(LoginError error) => LoginResult.Error(new LoginErrorInfo(error));
}
