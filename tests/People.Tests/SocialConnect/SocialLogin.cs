using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.Tests.SocialConnect;

/// <summary>The game's own login, and an identity service that knows the network.</summary>
internal sealed class SocialLogin(AuthenticationFlowBase own, SocialNetwork network) : AuthenticationFlowBase
{
    private readonly LoginChannelFacebook _channel = new(
        network,
        new LoginChannelFacebookSettings("7", LoginChannelFacebookSettings.DefaultPermissions, null)
    );

    /// <summary>Somebody else plays with this login.</summary>
    public bool BelongsToAnother { get; set; }

    public override AccountDetails? Account => own.Account;

    public override IReadOnlyList<LoginChannelBase> LoginChannels => [_channel];

    public override async Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(
        AuthenticationMethod method,
        Func<AddressUse>? use = null
    )
    {
        var login = await _channel.Login();
        return BelongsToAnother
            ? Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(
                new AttachConflict(login.SuccessValue!)
            )
            : Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Success(own.Account!);
    }

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(bool frictionlessRecover) =>
        own.Login(frictionlessRecover);

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(AccountDetails account) => own.Login(account);

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(
        AuthenticationMethod method,
        bool createGameAccountIfNotFound
    ) => own.Login(method, createGameAccountIfNotFound);

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(
        LoginCredentials credentials,
        bool createGameAccountIfNotFound
    ) => own.Login(credentials, createGameAccountIfNotFound);

    public override Task<Result<AccountDetails, LoginErrorInfo>> LoginNew(bool frictionlessRecover) =>
        own.LoginNew(frictionlessRecover);

    public override Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> UpdateEmail() =>
        own.UpdateEmail();

    public override Task<Result<AccountDetails, VerifyErrorInfo>> VerifyAccount() => own.VerifyAccount();

    public override Task<Result<LogoutError>> Logout() => own.Logout();

    public override void Dispose() { }
}
