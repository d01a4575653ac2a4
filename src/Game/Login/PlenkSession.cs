using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>
/// Who is logged in to the maker's services, which the game's own back end asks too. Whether he also plays is the business
/// of <see cref="LoginManager"/>.
/// </summary>
public sealed class PlenkSession : IDisposable
{
    private static readonly TimeSpan ConnectionRetryDelay = TimeSpan.FromSeconds(5);

    private readonly AuthenticationFlowBase _flow;
    private readonly AccountStoreBase _accounts;
    private readonly ServiceClientBase _client;
    private readonly NetworkCallCoordinator _requests;
    private readonly Observable<ServiceSession?> _session = new();
    private readonly Observable<UserAccount?> _userAccount = new();
    private readonly Observable<GameAccount?> _gameAccount = new();
    private Task<Result<AccountDetails, LoginErrorInfo>>? _begun;
    private Task<Result<LogoutError>>? _logout;
    private bool _isDisposed;

    public PlenkSession(
        AuthenticationFlowBase flow,
        AccountStoreBase accounts,
        ServiceClientBase client,
        NetworkCallCoordinator requests
    )
    {
        _flow = flow;
        _accounts = accounts;
        _client = client;
        _requests = requests;
        _client.Ready += HandleReady;
        _client.SessionExpired += HandleSessionExpired;
    }

    /// <summary>None while nobody is logged in.</summary>
    public IReadOnlyObservable<ServiceSession?> Session => _session;

    /// <summary>None for a guest.</summary>
    public IReadOnlyObservable<UserAccount?> UserAccount => _userAccount;

    public IReadOnlyObservable<GameAccount?> GameAccount => _gameAccount;

    public Pid Pid => _session.Value?.PlayerId ?? default;

    /// <summary>
    /// For the start, which has other things to wait for meanwhile. <see cref="Authenticate"/> goes on with it, and begins anew
    /// if the connection has come later.
    /// </summary>
    public void BeginToAuthenticate() => _begun = _flow.Login(frictionlessRecover: true);

    /// <summary>Logs in with the last account of this device, or a new one.</summary>
    /// <param name="isPatient">Waits for a connection where there is none, instead of leading on without a session.</param>
    public async Task Authenticate(bool isPatient = true)
    {
        // Who begins anew while the player logs out must not let him in again.
        var isAfterLogout = _logout is { IsCompleted: false };
        if (isAfterLogout)
            await _logout!;
        for (var attempt = 1; !_isDisposed; attempt++)
        {
            var result = await FinishLogin();
            Update();
            if (result.IsSuccessful)
            {
                GameEventBus.Instance.Dispatch(SessionEstablishedEvent.Instance);
                return;
            }
            var error = result.ErrorInfo.Error.LoginError;
            Log<PlenkSession>.Warn(
                "PLENK Authenticate was unsuccessful. Attempt={0} LoginError={1}",
                attempt,
                error.ToString()
            );
            // Trouble of the service is no reason to ask a player who he is.
            var mayPass =
                error == LoginError.NoConnection
                || error is LoginError.ServiceError or LoginError.ServerInternal or LoginError.DataMalformed
                    && _accounts.GetLastUsedAccount() != null;
            if (!mayPass || isAfterLogout || !isPatient)
                return;
            await TaskUtil.Delay(ConnectionRetryDelay);
        }
    }

    /// <summary>
    /// For each way into the game, since the start may have come to its end without an account: makes one where the last
    /// one is gone.
    /// </summary>
    public async Task<Result<AccountDetails, LoginErrorInfo>> EnsureAccount()
    {
        if (_flow.Account is { } account)
            return Result<AccountDetails, LoginErrorInfo>.Success(account);
        var result = await _flow.Login(frictionlessRecover: true);
        if (!result.IsSuccessful && _accounts.GetLastUsedAccount() == null)
            result = await _flow.Login(frictionlessRecover: true);
        return result;
    }

    /// <summary>Ends the session after whoever asks has told that the player logs out.</summary>
    /// <param name="isLocked">The back end lets him play no more, so that others can't log in from his account.</param>
    public Task<Result<LogoutError>> LogOut(bool isLocked = false) => _logout = LogOutAsync(isLocked);

    /// <summary>What one player has asked for is no answer for the next.</summary>
    public void ForgetRequests() => _requests.Reset();

    public void Dispose()
    {
        _isDisposed = true;
        _client.Ready -= HandleReady;
        _client.SessionExpired -= HandleSessionExpired;
    }

    private async Task<Result<AccountDetails, LoginErrorInfo>> FinishLogin()
    {
        var begun = _begun;
        _begun = null;
        var login = await (begun ?? _flow.Login(frictionlessRecover: true));
        return
            begun is not null && login is { IsSuccessful: false, ErrorInfo.Error.LoginError: LoginError.NoConnection }
            ? await _flow.Login(frictionlessRecover: true)
            : login;
    }

    private async Task<Result<LogoutError>> LogOutAsync(bool isLocked)
    {
        await Task.Yield();
        var account = _flow.Account;
        var result = await _flow.Logout();
        // Only this device can log in to a guest's account.
        if (account is { IsAnonymous: true } && isLocked)
            _accounts.PutAside(account);
        else if (account is { IsAnonymous: true })
            _accounts.Save(account);
        ForgetRequests();
        Update();
        return result;
    }

    private void HandleReady(object? sender, EventArgs e) => Update();

    private void HandleSessionExpired(object? sender, EventArgs e) =>
        Authenticate().DoNotAwait(Log<PlenkSession>.Instance);

    private void Update()
    {
        _userAccount.Value = _flow.Account?.UserAccount;
        _gameAccount.Value = _flow.Account?.GameAccount;
        _session.Value = _client.Session;
        Config.PlayerId = _session.Value?.PlayerId.ToString();
    }
}
