using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// The ways into the game.
public sealed partial class LoginManager
{
    private const string PasswordOption = "EMAIL_PASSWORD";

    /// <summary>The answer to a guest's last attach got lost, which may have given him his address all the same.</summary>
    private bool _isGuestInDoubt;

    private (string? Email, Task<ServiceClientResult<IrvoGameAccountExistsResponse>> Answer) _asked;

    public async Task<LoginResult> LoginAsGuest()
    {
        var account = await _session.EnsureAccount();
        if (account.IsSuccessful)
            await ReturnToFormerGuest();
        return account.IsSuccessful
            ? await CreateSessionWithHQX(isGuest: true, updateEmail: false)
            : Failure(account.ErrorInfo.Error.LoginError);
    }

    /// <summary>Before a new guest begins, those are tried again whose way back was closed for a while.</summary>
    private async Task ReturnToFormerGuest()
    {
        if (!IsGuestUser || _accountStore.GetAside() is not { Count: > 0 } former)
            return;
        foreach (var guest in former)
            if (await CheckSessionVridExistsOnHqx() != false || IsLoggedIn.Value)
                return;
            else
                await _authFlow.Login(guest);
    }

    /// <param name="mayLoseUnsent">As for <see cref="LoginWithAttachConflictLoginCredentials"/>.</param>
    public Task<LoginResult> Login(string email, string password, Func<Task<bool>>? mayLoseUnsent = null) =>
        LoginWithAttachConflictLoginCredentials(
            new LoginCredentials(AuthenticationMethod.BriskoEmailPassword, email, password),
            mayLoseUnsent
        );

    /// <summary>Goes on as the player to whom a login belongs that can't be attached to this one.</summary>
    /// <param name="mayLoseUnsent">
    /// Asked when something of the guest who plays can't be sent, which the change deletes. Without an answer he stays.
    /// </param>
    public async Task<LoginResult> LoginWithAttachConflictLoginCredentials(
        LoginCredentials credentials,
        Func<Task<bool>>? mayLoseUnsent = null
    )
    {
        // A guest comes back to his games as he left them.
        if (IsLoggedIn.Value && !await SendWhatWaits() && (mayLoseUnsent is null || !await mayLoseUnsent()))
            return Failure(LoginError.SecuringCanceledLogin);
        var login = await _authFlow.Login(credentials, createGameAccountIfNotFound: false);
        if (!login.IsSuccessful)
            return LoginResult.Error(login.ErrorInfo.Error);
        var account = login.SuccessValue;
        if (account.IsAnonymous)
            LoginTaxonomy.TrackAnonSessionCreateAttempt(credentials.Type, account.GameAccount.PlayerId);
        var result = account.IsAnonymous
            ? Failure(LoginError.Unknown)
            : await CreateSessionWithHQX(isGuest: false, updateEmail: false);
        if (!result.IsSuccessful)
            await Undo(credentials.Type);
        return result;
    }

    /// <summary>Asks for an address, with which the player then logs in.</summary>
    /// <param name="use">Asked once the address is proved. Without it the guest of this device gets it.</param>
    public Task<LoginResult> AttachWithUnverifiedEmail(Func<AddressUse>? use = null) =>
        Attach(AuthenticationMethod.BriskoEmailUnverified, use);

    public async Task<LoginResult> Attach(AuthenticationMethod method, Func<AddressUse>? use = null)
    {
        var wasGuest = IsGuestUser;
        var account = await FindAccountToAttachTo();
        if (!account.IsSuccessful)
            return Failure(account.ErrorInfo.Error.LoginError);
        // His last attach was successful, as he hears only now.
        if (wasGuest && !account.SuccessValue.IsAnonymous)
            return await EnterWithAddress();
        var attached = await _authFlow.Attach(method, use);
        if (!attached.IsSuccessful)
        {
            _isGuestInDoubt =
                IsGuestUser
                && attached.ErrorInfo.Error.Match(
                    static _ => false,
                    static error => error.LoginError is LoginError.NoConnection or LoginError.ServerInternal
                );
            return attached;
        }
        var result = await EnterWithAddress();
        if (!result.IsSuccessful && PidOf(attached.SuccessValue) != PidOf(account.SuccessValue))
            await Undo(method);
        return result;

        static Pid PidOf(AccountDetails account) => account.GameAccount.PlayerId;
    }

    /// <summary>Who plays already goes on at once, and the game's back end hears of his address meanwhile.</summary>
    private async Task<LoginResult> EnterWithAddress()
    {
        if (!IsLoggedIn.Value || _session.Pid != Model.LastMatchingPid)
            return await CreateSessionWithHQX(isGuest: false, updateEmail: true);
        UpdateEmail().DoNotAwait(Log<LoginManager>.Instance);
        await Enter(_session.Pid);
        return LoginResult.Success();
    }

    /// <summary>Begins to ask who has an address. All that one login wants to know of it comes from the same answer.</summary>
    public void AskAboutEmail(string email) => _asked = (email, _userService.GetAccountExistsForEmail(email));

    /// <summary>Whether the player of that address may log in with a password.</summary>
    public async Task<bool> CanLoginEmailWithPassword(string email) =>
        (await FindAccountOf(email)).ResponseValue?.Data is { GameAccountExists: true, RecoveryOptions: { } options }
        && options.Contains(PasswordOption);

    /// <summary>Whether the address has a player, as whom one would go on.</summary>
    /// <returns>Null when the service doesn't say.</returns>
    public async Task<bool?> IsEmailInUse(string email) =>
        (await FindAccountOf(email)) is { IsSuccessful: true, ResponseValue: var answer }
            ? answer?.Data?.GameAccountExists == true
            : null;

    private Task<ServiceClientResult<IrvoGameAccountExistsResponse>> FindAccountOf(string email) =>
        email == _asked.Email ? _asked.Answer : _userService.GetAccountExistsForEmail(email);

    private async Task<Result<AccountDetails, LoginErrorInfo>> FindAccountToAttachTo()
    {
        if (_isGuestInDoubt)
        {
            var known = await _authFlow.Login(frictionlessRecover: true);
            if (!known.IsSuccessful)
                return known;
            _isGuestInDoubt = false;
        }
        // On the title screen an address is left of a login that never came to the game, and lets no other one in.
        if (!IsLoggedIn.Value && _authFlow.Account is { IsAnonymous: false })
            await _session.LogOut();
        return await _session.EnsureAccount();
    }

    /// <summary>Else the account would be one player's and the game another's. A guest's account is still there.</summary>
    private async Task Undo(AuthenticationMethod login)
    {
        Log<LoginManager>.Error("The login by {0} came to no player, and is undone.", login);
        var loggingOut = _session.LogOut();
        // Who is locked out reads why.
        if (CurrentState.Value != LoginState.Locked)
            _states.ChangeState(LoginState.LoggedOut);
        await loggingOut;
    }
}
