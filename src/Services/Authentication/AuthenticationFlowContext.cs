using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Messaging;

namespace Brisko.Authentication;

/// <summary>
/// What the operations on accounts share: the services, and the account that is logged in. It, the store and the session
/// of the services change together.
/// </summary>
internal sealed class AuthenticationFlowContext(
    AuthenticationFlowSettings settings,
    AccountStoreBase accountStore,
    SsoTokenStoreBase ssoTokenStore,
    AuthenticationFlowTracking tracking,
    IdentityServiceBase identityService,
    MessagingServiceBase messagingService,
    ServiceClientBase serviceClient,
    IEnumerable<LoginChannelBase> loginChannels
)
{
    public AuthenticationFlowSettings Settings => settings;

    public AuthenticationFlowCallbackMapper CallbackMapper { get; } = new(settings, tracking);

    public AccountStoreBase AccountStore => accountStore;

    public SsoTokenStoreBase SsoTokenStore => ssoTokenStore;

    public AuthenticationFlowTracking Tracking => tracking;

    public IdentityServiceBase IdentityService => identityService;

    public IReadOnlyList<LoginChannelBase> LoginChannels { get; } =
    [.. loginChannels.Select(channel => new LoginChannelTracked(channel, tracking))];

    public AccountDetails? Account { get; private set; }

    public bool IsDisposed { get; set; }

    public LoginChannelBase? FindChannel(AuthenticationMethod method) =>
        LoginChannels.FirstOrDefault(channel => channel.AuthenticationMethod == method);

    public void SaveAndSetSession(AccountDetails account)
    {
        var previous = Account;
        Account = account;
        accountStore.Save(account);
        if (account is { UserAccount: { } user, SsoToken: { } token })
            ssoTokenStore.Save(new SsoTokenInfo(user, token));
        serviceClient.SetSession(ToUserSession(account));
        if (previous is { UserAccount: null } && previous.GameAccount.PlayerId != account.GameAccount.PlayerId)
            tracking.AssociateAnonymousAccount(previous.GameAccount.PlayerId);
    }

    public void ClearSession()
    {
        serviceClient.SetSession(null);
        Account = null;
    }

    /// <summary>Forgets an account, and its owner's token for other apps.</summary>
    public void Delete(AccountDetails account)
    {
        accountStore.Delete(account.InstallCredentials.Identifier);
        if (account.UserAccount is { } user && ssoTokenStore.Get()?.UserAccount.Id == user.Id)
            ssoTokenStore.Delete();
    }

    /// <summary>The service knows the account no more, so the next login must not try it again.</summary>
    public void Retire(AccountDetails account)
    {
        if (account.IsAnonymous)
            accountStore.PutAside(account);
        else
            Delete(account);
    }

    /// <summary>Tells whether the player wants e-mails; nobody waits for it.</summary>
    public async void SetEmailOptIn(OptInChoice choice)
    {
        if (choice == OptInChoice.NoChoice)
            return;
        try
        {
            var result = await messagingService.SetOptInStatus(
                choice == OptInChoice.Yes,
                OptOutStatusInputType.CreateAccount
            );
            if (!result.IsSuccessful)
                Log<AuthenticationFlow>.Error("Save Email Opt-In Failed - {0}", result.ErrorInfo.Error);
        }
        catch (Exception e)
        {
            Log<AuthenticationFlow>.Error(e, "Save Email Opt-In Failed");
        }
    }

    /// <summary>Whether the player must be asked if he wants e-mails. Asked when in doubt.</summary>
    public async Task<ConsentSettings> GetConsentSettings(string emailAddress)
    {
        var result = await messagingService.ShouldShowConsentPrompt(emailAddress, null, checkForDoubleOptIn: true);
        return result.IsSuccessful
            ? new ConsentSettings(result.SuccessValue.ShowConsent, result.SuccessValue.ShowDoubleOptInDialog)
            : ConsentSettings.InDoubt;
    }

    private static ServiceSession ToUserSession(AccountDetails account)
    {
        var player = account.GameAccount.PlayerId;
        var session = new ServiceSession(
            null,
            player.ToVrid(),
            Snid.IrvoGameAccount,
            new Snuid(player.ToString()),
            account.InstallCredentials.Identifier
        );
        session.SetPlayerId(player);
        var token = account.IrvoToken;
        session.SetToken(token.Token, token.ExpiresAt, token.ExpiresAt - token.IssuedAt);
        return session;
    }
}
