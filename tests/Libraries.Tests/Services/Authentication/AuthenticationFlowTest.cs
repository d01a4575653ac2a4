using Brisko.Authentication;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Messaging;
using Brisko.Plenk.Services.Protection;
using static Brisko.Plenk.Services.Identity.IdentityServiceErrorCategory;

namespace Lexaloo.Tests.Services.Authentication;

public class AuthenticationFlowTest
{
    private const string Address = "ann@example.com";
    private const string AccountsKey = "brisko_accounts_v2_7";
    private static readonly InitEmailAuthResult SendsCode = new(true, VerificationMethod.Code);

    private readonly ScriptedIdentityService _identity = new();
    private readonly InMemoryPreferences _preferences = new();
    private readonly RecordedPrompts _prompts = new();
    private readonly SilentTrackService _track = new();
    private ServiceClient _client = null!;

    [Fact]
    public async Task A_player_goes_on_with_his_account_at_the_next_start()
    {
        _identity.Answer("Create", Created(42));
        _identity.Answer("RefreshToken", Updated(42, Ann));

        Assert.True((await Start().Login(true)).SuccessValue.IsAnonymous);
        var again = await Start().Login(true);

        Assert.Equal((new Pid(42), "token 42"), (_client.Session!.PlayerId, _client.Session.Token));
        Assert.Equal("Ann", again.SuccessValue.UserAccount!.Name);
        Assert.Equal(["Create", "RefreshToken"], _identity.Calls);
        Assert.DoesNotContain("token 42", _preferences.GetString(AccountsKey));
    }

    [Fact]
    public async Task The_last_player_goes_on_though_the_clock_was_ahead_for_the_one_before()
    {
        var early = Created(42);
        _identity.Answer("Create", early with { IrvoToken = early.IrvoToken! with { IssuedAt = DateTime.MaxValue } });
        _identity.Answer("Recover", Created(77));
        _identity.Answer("RefreshToken", Updated(77));
        var flow = Start();
        await flow.Login(true);
        await flow.Login(new LoginCredentials(AuthenticationMethod.BriskoEmailPassword, Address, "pass"), false);

        Assert.Equal(77, (await Start().Login(true)).SuccessValue.InstallCredentials.Identifier);
    }

    [Theory]
    [InlineData("""[{"install_credentials":{"id":"1","sec""")]
    [InlineData("protected:AAAA")]
    [InlineData("""[{"install_credentials":{"id":"1","secret":"s"},"game_account":{"player_id":"3"}}]""")]
    public async Task Nobody_is_kept_out_by_what_the_disk_made_of_an_account(string stored)
    {
        _preferences.SetString(AccountsKey, stored);
        _identity.Answer("Create", Created(42));
        _identity.Answer("RefreshToken", Updated(42));

        Assert.True((await Start().Login(true)).IsSuccessful);
        Assert.True((await Start().Login(true)).IsSuccessful);
        Assert.Equal(["Create", "RefreshToken"], _identity.Calls);
    }

    [Fact]
    public async Task Accounts_that_were_stored_in_the_clear_are_read_and_protected()
    {
        var plain = new AccountDetails(new(42, "secret"), Player(42), Token(42)).ToJson().ToString();
        _preferences.SetString(AccountsKey, $"[{plain}]");
        _identity.Answer("RefreshToken", Updated(42));

        Assert.True((await Start().Login(true)).IsSuccessful);
        Assert.DoesNotContain("secret", _preferences.GetString(AccountsKey));
    }

    [Theory]
    [InlineData(NotFound, LoginError.AccountNotFound, "Create")]
    [InlineData(InvalidInstallCredentials, LoginError.InvalidInstallCredentials, "Create")]
    [InlineData(NoConnection, LoginError.NoConnection, "RefreshToken")]
    [InlineData(ServerInternal, LoginError.ServerInternal, "RefreshToken")]
    public async Task Only_an_account_that_is_gone_is_forgotten(
        IdentityServiceErrorCategory category,
        LoginError error,
        string next
    )
    {
        _identity.Answer("Create", Created(42));
        _identity.Answer("RefreshToken", category);
        await Start().Login(true);

        var flow = Start();
        Assert.Equal(error, (await flow.Login(true)).ErrorInfo!.Error.LoginError);
        await flow.Login(true);

        Assert.Equal(next, _identity.Calls[^1]);
    }

    [Fact]
    public async Task Two_logins_at_once_are_one()
    {
        var answer = new TaskCompletionSource<object>();
        _identity.Answer("Create", answer);
        var flow = Start();

        var first = flow.Login(true);
        var second = flow.Login(true);
        answer.SetResult(Created(42));

        Assert.Same(await first, await second);
        Assert.Equal(["Create"], _identity.Calls);
    }

    [Fact]
    public async Task An_account_that_comes_after_the_logout_logs_nobody_in()
    {
        var answer = new TaskCompletionSource<object>();
        _identity.Answer("Create", Created(42));
        _identity.Answer("RefreshToken", answer);
        var flow = Start();
        await flow.Login(true);

        var refresh = flow.Login(true);
        Assert.True((await flow.Logout()).IsSuccessful);
        answer.SetResult(Updated(42));

        Assert.Equal(LoginError.SecuringCanceledLogin, (await refresh).ErrorInfo!.Error.LoginError);
        Assert.Null(flow.Account);
        Assert.Null(_client.Session);
        Assert.Equal(LogoutError.NotLoggedIn, (await flow.Logout()).ErrorInfo!.Error);
        await Start().Login(true);
        Assert.Equal("Create", _identity.Calls[^1]);
    }

    [Fact]
    public async Task Half_an_account_changes_nothing()
    {
        _identity.Answer("Create", Created(42));
        _identity.Answer("Recover", Created(43) with { IrvoToken = null });
        var flow = Start();
        await flow.Login(true);

        var result = await flow.Login(
            new LoginCredentials(AuthenticationMethod.BriskoEmailPassword, Address, "pass"),
            false
        );

        Assert.Equal(LoginError.DataMalformed, result.ErrorInfo!.Error.LoginError);
        Assert.Equal((new Pid(42), new Pid(42)), (flow.Account!.GameAccount.PlayerId, _client.Session!.PlayerId));
    }

    [Fact]
    public async Task A_guest_keeps_his_games_with_an_address()
    {
        _identity.Answer("Create", Created(42));
        _identity.Answer("InitEmailAuth", SendsCode);
        _identity.Answer("UserAccountExists", false);
        _identity.Answer("VerifyEmailAuth", InvalidAuthCode, new VerifyEmailAuthResult("e-mail token"));
        _identity.Answer("Attach", Updated(42, Ann));
        var flow = Start();
        await flow.Login(true);

        var attached = flow.Attach(AuthenticationMethod.BriskoEmailUnverified);
        var refused = await _prompts.Login!.SubmitIdentifier("Ann <ann@example.com>");
        var submitted = _prompts.Login.SubmitIdentifier(Address);
        Assert.Equal(AuthSecretError.Invalid, (await _prompts.Code!.SubmitCode("000000")).ErrorInfo!.Error);
        Assert.True((await _prompts.Code.SubmitCode("123456")).IsSuccessful);

        Assert.Equal(LoginError.InvalidEmailAddress, refused.ErrorInfo!.Error.Match(_ => default, e => e.LoginError));
        Assert.True((await submitted).IsSuccessful);
        Assert.Equal(new Pid(42), (await attached).SuccessValue.GameAccount.PlayerId);
        Assert.False(flow.Account!.IsAnonymous);
        Assert.Equal("Attach EmailToken", _identity.Calls[^1]);
        Assert.Equal(AuthSecretError.Invalid, (await _prompts.Code.SubmitCode("123456")).ErrorInfo!.Error);
    }

    [Fact]
    public async Task An_address_of_another_player_tells_whose_it_is_and_logs_in_as_him()
    {
        _identity.Answer("Create", Created(42));
        _identity.Answer("InitEmailAuth", SendsCode);
        _identity.Answer("UserAccountExists", true);
        _identity.Answer("VerifyEmailAuth", new VerifyEmailAuthResult("e-mail token"));
        _identity.Answer(
            "Attach",
            new IdentityServiceError(1, ExtLoginAttachedToDifferentAccount, "", """{"game_account_id":"77"}""")
        );
        _identity.Answer("Recover", Created(77) with { UserAccount = Ann });
        var flow = Start();
        await flow.Login(true);

        var attached = flow.Attach(AuthenticationMethod.BriskoEmailUnverified);
        var submitted = _prompts.Login!.SubmitIdentifier(Address);
        await _prompts.Code!.SubmitCode("123456");
        _prompts.Login.Fail((await submitted).ErrorInfo!);
        var conflict = (await attached).ErrorInfo!.Error.Match(conflict => conflict, _ => null!);

        Assert.Equal(new Pid(77), conflict.PlayerId);
        Assert.True((await flow.Login(conflict.LoginCredentials, false)).IsSuccessful);
        Assert.Equal(new Pid(77), _client.Session!.PlayerId);
        Assert.Contains(_track.Counts, count => count.Taxonomy is { Kingdom: "anonymous_account", Clazz: "42" });
    }

    [Fact]
    public async Task A_wrong_password_is_told_from_other_errors()
    {
        _identity.Answer("Recover", InvalidPassword, Inactive);
        var flow = Start();
        var login = new LoginCredentials(AuthenticationMethod.BriskoEmailPassword, Address, "wrong");

        Assert.Equal(LoginError.InvalidPassword, (await flow.Login(login, false)).ErrorInfo!.Error.LoginError);
        Assert.Equal(LoginError.AccountInactive, (await flow.Login(login, false)).ErrorInfo!.Error.LoginError);
    }

    [Fact]
    public async Task A_challenge_is_passed_with_a_code_or_ends_the_login()
    {
        _identity.Answer("Create", Created(42));
        _identity.Answer(
            "RefreshToken",
            Challenge("""{"email_authcode":{"id":"ann@example.com"}}"""),
            Updated(42, Ann),
            Challenge("""{"captcha":{"id":"c"}}""")
        );
        _identity.Answer("InitEmailAuth", SendsCode);
        _identity.Answer("VerifyEmailAuth", new VerifyEmailAuthResult("e-mail token"));
        var flow = Start();
        await flow.Login(true);

        var login = flow.Login(true);
        await _prompts.Code!.SubmitCode("123456");

        Assert.True((await login).IsSuccessful);
        Assert.Equal(LoginError.CaptchaVerificationFailed, (await flow.Login(true)).ErrorInfo!.Error.LoginError);
    }

    [Fact]
    public async Task The_owner_changes_his_address_and_others_don_t()
    {
        _identity.Answer("Create", Created(42));
        _identity.Answer("RefreshToken", Updated(42, Ann));
        _identity.Answer("UpdateEmail", true);
        _identity.Answer("ConfirmUpdateEmail", Updated(42, Ann with { Email = new("new@example.com", true) }));
        var flow = Start();
        await flow.Login(true);

        var refused = flow.UpdateEmail();
        var submitted = await _prompts.Login!.SubmitIdentifier("new@example.com");
        _prompts.Login.Cancel();
        await flow.Login(true);
        var changed = flow.UpdateEmail();
        var accepted = _prompts.Login.SubmitIdentifier("new@example.com");
        await _prompts.Code!.SubmitCode("123456");

        Assert.Equal(LoginError.Preconditions, submitted.ErrorInfo!.Error.Match(_ => default, e => e.LoginError));
        Assert.False((await refused).IsSuccessful);
        Assert.True((await accepted).IsSuccessful);
        Assert.Equal("new@example.com", (await changed).SuccessValue.UserAccount!.Email!.Id);
    }

    [Fact]
    public async Task Steps_are_counted_by_name_and_number()
    {
        _identity.Answer("Create", NoConnection);

        await Start().Login(true);

        Assert.Equal(
            [
                ("irvo_auth", 1, new("game_account", "create", "submit", null, "10")),
                ("irvo_auth", 2, new("game_account", "create", "fail", "NoConnection", "11")),
            ],
            _track.Counts
        );
    }

    private static UserAccount Ann { get; } = new(new Vrid(5), "Ann", new EmailState(Address, true));

    private static AccountCreated Created(long player) =>
        new(new(player, $"secret {player}"), Player(player), Token(player));

    private static AccountUpdated Updated(long player, UserAccount? user = null) =>
        new(Player(player), Token(player, AuthenticationMethod.EmailToken), user);

    private static GameAccount Player(long player) =>
        new(true, 7, new Dictionary<Snid, Vrid>(), new Pid(player), Created: false);

    private static IrvoToken Token(long player, params AuthenticationMethod[] provedBy) =>
        new($"token {player}", DateTime.UnixEpoch, DateTime.UnixEpoch.AddHours(1), provedBy.ToHashSet());

    private static IdentityServiceError Challenge(string options) =>
        new(0, SecurityChallenge, "", $$"""{"security_challenge_options":{{options}}}""");

    /// <summary>The app starts on the same device.</summary>
    private AuthenticationFlow Start()
    {
        var protection = new ProtectedText(() => new byte[32]);
        var settings = new ServicesSettings.Builder { BriskoAppId = "7" }.Build();
        _client = new ServiceClient(new WebClientNoOp(), settings, new DeviceInfoDefault());
        return new AuthenticationFlow(
            new(
                new AuthenticationFlowSettings(_prompts),
                new AccountStorePreferences(_preferences, protection, "7"),
                new SsoTokenStorePreferences(_preferences, protection, "7"),
                new AuthenticationFlowTracking(_track),
                _identity,
                new MessagingService(_client),
                _client,
                []
            )
        );
    }
}
