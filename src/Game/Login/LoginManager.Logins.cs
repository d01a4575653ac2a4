using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// The ways into the game. An error is a login that belongs to another player, or what went wrong.
public sealed partial class LoginManager
{
    private const string PasswordOption = "EMAIL_PASSWORD";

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
    public async Task<bool> CanLoginEmailWithPassword(string email) =>
        await FindAccount(email) is { RecoveryOptions: { } options } && options.Contains(PasswordOption);

    /// <summary>Whether the address has a player, as whom one would go on.</summary>
    public async Task<bool> IsEmailInUse(string email) => await FindAccount(email) != null;

    private async Task<IrvoGameAccountExistsResponseData?> FindAccount(string email)
    {
        var result = await _userService.GetAccountExistsForEmail(email);
        return result is { IsSuccessful: true, ResponseValue.Data: { GameAccountExists: true } account }
            ? account
            : null;
    }

    private async Task<Result<Either<AttachConflict, LoginErrorInfo>>> Login(LoginCredentials credentials)
    {
        // A guest comes back to his games as he left them.
        if (IsLoggedIn.Value)
            await SendWhatWaits();
        var login = await _authFlow.Login(credentials, createGameAccountIfNotFound: false);
        if (!login.IsSuccessful)
            return Result<Either<AttachConflict, LoginErrorInfo>>.Error(login.ErrorInfo.Error);
        var account = login.SuccessValue;
        if (account.IsAnonymous)
            LoginTaxonomy.TrackAnonSessionCreateAttempt(credentials.Type, account.GameAccount.PlayerId);
        var result = account.IsAnonymous
            ? Failure(LoginError.Unknown)
            : await CreateSessionWithHQX(isGuest: false, updateEmail: false);
        if (result.IsSuccessful)
            return result;

        // Else the account would be one player's and the game another's. A guest's account is still there.
        Log<LoginManager>.Error("The login by {0} came to no player, and is undone.", credentials.Type);
        var loggingOut = _session.LogOut();
        // Who is locked out reads why.
        if (CurrentState.Value != LoginState.Locked)
            _states.ChangeState(LoginState.LoggedOut);
        await loggingOut;
        return result;
    }
}
