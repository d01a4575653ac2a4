using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.Game;

// The ways into the game. An error is a login that belongs to another player, or what went wrong.
public sealed partial class LoginManager
{
    private const string PasswordOption = "EMAIL_PASSWORD";

    private readonly Dictionary<string, bool> _emailsWithPasswordOption = [];

    public async Task<Result<Either<AttachConflict, LoginErrorInfo>>> LoginAsGuest()
    {
        var account = await _session.EnsureAccount();
        return account.IsSuccessful
            ? await CreateSessionWithHQX(isGuest: true, updateEmail: false)
            : Failure(account.ErrorInfo.Error.LoginError);
    }

    public Task<Result<Either<AttachConflict, LoginErrorInfo>>> Login(string email, string password) =>
        Login(new LoginCredentials(AuthenticationMethod.BriskoEmailPassword, email, password));

    /// <summary>Goes on as the player to whom a login belongs that can't be attached to this one.</summary>
    public Task<Result<Either<AttachConflict, LoginErrorInfo>>> LoginWithAttachConflictLoginCredentials(
        LoginCredentials credentials
    ) => Login(credentials);

    /// <summary>Asks for an address, with which the player then logs in.</summary>
    public Task<Result<Either<AttachConflict, LoginErrorInfo>>> AttachWithUnverifiedEmail() =>
        Attach(AuthenticationMethod.BriskoEmailUnverified);

    public async Task<Result<Either<AttachConflict, LoginErrorInfo>>> Attach(AuthenticationMethod method)
    {
        var account = await _session.EnsureAccount();
        if (!account.IsSuccessful)
            return Failure(account.ErrorInfo.Error.LoginError);
        var attached = await _authFlow.Attach(method);
        return attached.IsSuccessful ? await CreateSessionWithHQX(isGuest: false, updateEmail: true) : attached;
    }

    /// <summary>Whether the player of that address may log in with a password.</summary>
    public async Task<bool> CanLoginEmailWithPassword(string email)
    {
        if (_emailsWithPasswordOption.TryGetValue(email, out var known))
            return known;
        var result = await _userService.GetAccountExistsForEmail(email);
        if (!result.IsSuccessful)
            return false;
        var account = result.ResponseValue?.Data;
        return _emailsWithPasswordOption[email] =
            account is { GameAccountExists: true, RecoveryOptions: { } options } && options.Contains(PasswordOption);
    }

    private async Task<Result<Either<AttachConflict, LoginErrorInfo>>> Login(LoginCredentials credentials)
    {
        var login = await _authFlow.Login(credentials, createGameAccountIfNotFound: false);
        if (!login.IsSuccessful)
        {
            _states.ChangeState(LoginState.LoggedOut);
            return Result<Either<AttachConflict, LoginErrorInfo>>.Error(login.ErrorInfo.Error);
        }
        if (!login.SuccessValue.IsAnonymous)
            return await CreateSessionWithHQX(isGuest: false, updateEmail: false);

        Log<LoginManager>.Error("The login by {0} ended as a guest, and is undone.", credentials.Type);
        LoginTaxonomy.TrackAnonSessionCreateAttempt(credentials.Type, login.SuccessValue.GameAccount.PlayerId);
        await _session.LogOut();
        _states.ChangeState(LoginState.LoggedOut);
        return Failure(LoginError.Unknown);
    }
}
