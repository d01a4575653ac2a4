using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>
/// Logs players in and out. Each success has already stored the account and made it the session of the services; a failure
/// has changed nothing.
/// </summary>
public abstract class AuthenticationFlowBase : IDisposable
{
    /// <summary>Null while nobody is logged in.</summary>
    public abstract AccountDetails? Account { get; }

    public abstract IReadOnlyList<LoginChannelBase> LoginChannels { get; }

    /// <summary>Goes on with the last account of this device, else with a new one. Whoever asks meanwhile waits for it.</summary>
    /// <param name="frictionlessRecover">Whether to look for other logins on the device before making a new account.</param>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(bool frictionlessRecover);

    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(AccountDetails account);

    /// <summary>Asks the player for what the method needs.</summary>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(
        AuthenticationMethod method,
        bool createGameAccountIfNotFound
    );

    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(
        LoginCredentials credentials,
        bool createGameAccountIfNotFound
    );

    public abstract Task<Result<AccountDetails, LoginErrorInfo>> LoginNew(bool frictionlessRecover);

    /// <summary>Gives the player who is logged in another way to log in.</summary>
    /// <param name="use">Asked once an address is proved. Without it the account that is logged in gets it.</param>
    public abstract Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(
        AuthenticationMethod method,
        Func<AddressUse>? use = null
    );

    public abstract Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> UpdateEmail();

    /// <summary>Proves the address that the player gave earlier.</summary>
    public abstract Task<Result<AccountDetails, VerifyErrorInfo>> VerifyAccount();

    /// <summary>Also forgets the account on this device.</summary>
    public abstract Task<Result<LogoutError>> Logout();

    public abstract void Dispose();
}
