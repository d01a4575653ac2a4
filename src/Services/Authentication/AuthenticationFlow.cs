using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

public sealed class AuthenticationFlow : AuthenticationFlowBase, ISecurityChallengeResolver, IAuthenticationStore
{
    private readonly AuthenticationFlowContext _context;
    private Task<Result<AccountDetails, LoginErrorInfo>>? _login;

    internal AuthenticationFlow(AuthenticationFlowContext context) => _context = context;

    public override AccountDetails? Account => _context.Account;

    public override IReadOnlyList<LoginChannelBase> LoginChannels => _context.LoginChannels;

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(bool frictionlessRecover) =>
        _login is { IsCompleted: false }
            ? _login
            : _login = _context.AccountStore.GetLastUsedAccount() is { } account
                ? Login(account)
                : LoginNew(frictionlessRecover);

    public override async Task<Result<AccountDetails, LoginErrorInfo>> Login(AccountDetails account) =>
        (await new LoginAccountCommand(account).Execute(_context)).ToLoginResult();

    public override async Task<Result<AccountDetails, LoginErrorInfo>> Login(
        AuthenticationMethod method,
        bool createGameAccountIfNotFound
    ) => (await new LoginCommand(method, createGameAccountIfNotFound).Execute(_context)).ToLoginResult();

    public override async Task<Result<AccountDetails, LoginErrorInfo>> Login(
        LoginCredentials credentials,
        bool createGameAccountIfNotFound
    )
    {
        var mustProveAddress =
            AuthenticationFlowUtils.IsBriskoEmailAccount(credentials.Type)
            && string.IsNullOrWhiteSpace(credentials.Secret);
        AccountCommandBase command = mustProveAddress
            ? new CreateOrRecoverAccountWithEmailCommand(credentials, createGameAccountIfNotFound)
            : new CreateOrRecoverAccountCommand(credentials, createGameAccountIfNotFound);
        return (await command.Execute(_context)).ToLoginResult();
    }

    public override async Task<Result<AccountDetails, LoginErrorInfo>> LoginNew(bool frictionlessRecover)
    {
        AccountCommandBase command =
            frictionlessRecover && _context.Settings.HandleFrictionlessRecovery != null
                ? new FrictionlessAuthenticationCommand()
                : new CreateNewAccountCommand(null);
        return (await command.Execute(_context)).ToLoginResult();
    }

    public override async Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(
        AuthenticationMethod method,
        Func<AddressUse>? use = null
    ) => (await new AttachCommand(method, AuthContext.Recover, use).Execute(_context)).ToLoginEitherResult();

    public override async Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> UpdateEmail() =>
        (await new PromptEmailChangeCommand().Execute(_context)).ToLoginEitherResult();

    public override async Task<Result<AccountDetails, VerifyErrorInfo>> VerifyAccount() =>
        (await new VerifyAccountCommand().Execute(_context)).ToVerifyResult();

    public override async Task<Result<LogoutError>> Logout()
    {
        var result = await new LogoutCommand().Execute(_context);
        return result.IsSuccessful
            ? Result<LogoutError>.Success()
            : Result<LogoutError>.Error(AuthenticationFlowUtils.ToLogoutError(result.ErrorInfo.Error.IdentityError));
    }

    public override void Dispose() => _context.IsDisposed = true;
}
