using Brisko.Authentication;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Messaging;
using Brisko.Plenk.Services.Protection;
using V2 = Brisko.Authentication.V2;

namespace Lexaloo.Tests.Services.Authentication;

public class AuthenticationFlowCallbackMapperTest
{
    private const string Address = "ann@example.com";
    private static readonly SecurityChallengeInfo Challenge = new(Captcha: new("c"));
    private static readonly AccountDetails Ann = new(
        new(42, "secret"),
        new(true, 7, new Dictionary<Snid, Vrid>(), new Pid(42), Created: false),
        new("token", DateTime.UnixEpoch, DateTime.UnixEpoch.AddHours(1), new HashSet<AuthenticationMethod>())
    );

    /// <summary>What is asked, what the app hears, and what it answers.</summary>
    private static readonly (
        Func<AuthenticationFlowCallbackMapper, Task<object?>> Ask,
        string Heard,
        object? Answer
    )[] Calls =
    [
        (
            async mapper =>
                (
                    await mapper.OnPromptUserAccountLogin(AuthenticationMethod.BriskoEmailUnverified, Accept)
                ).SuccessValue,
            "login",
            Ann
        ),
        (
            async mapper => await mapper.OnPromptAuthCode(Code(AuthenticationMethod.BriskoEmailUnverified)),
            "code for BriskoEmailUnverified",
            new LoginCredentials(AuthenticationMethod.BriskoEmailAuthCode, Address, "123456")
        ),
        (
            async mapper => await mapper.OnPromptAuthCode(Code(AuthenticationMethod.EmailToken)),
            "code for EmailToken",
            new LoginCredentials(AuthenticationMethod.EmailToken, Address, "123456")
        ),
        (
            async mapper => await mapper.OnHandleSecurityChallenge(Address, Challenge),
            $"challenge {Address} {Challenge}",
            SecurityMethodChoice.Captcha
        ),
        (
            async mapper =>
            {
                var flow = new CaptchaChallengeFlow(new(new SilentTrackService()));
                mapper.OnPromptCaptcha(flow);
                return (await flow.CompletionTask).SuccessValue;
            },
            "captcha",
            "a person"
        ),
        (
            async mapper => await mapper.OnConfirmCreateAccount(Address, new ConsentSettings(true, false)),
            $"new account {Address} True",
            new ConfirmCreateResult(true, OptInChoice.Yes)
        ),
        (
            async mapper =>
            {
                await mapper.OnVerificationLinkSent(Address);
                return null;
            },
            $"link {Address}",
            null
        ),
        (
            async mapper => await mapper.OnFrictionlessRecovery(AuthenticationMethod.Facebook),
            "found Facebook",
            FrictionlessRecoveryChoice.Cancel
        ),
    ];

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public async Task Each_question_reaches_the_first_version_if_there_is_one_and_its_answer_comes_back(
        bool hasFirst,
        bool hasSecond
    )
    {
        var first = new List<string>();
        var second = new List<string>();
        var mapper = Mapper(hasFirst ? new First(first) : null, hasSecond ? new Second(second) : null, first);

        foreach (var (ask, heard, answer) in Calls)
        {
            var asked = ask(mapper);
            Assert.True(asked.IsCompleted, heard);
            Assert.Equal(answer, await asked);
        }

        Assert.Equal(Calls.Select(call => call.Heard), hasFirst ? first : second);
        Assert.Empty(hasFirst ? second : first);
    }

    [Theory]
    [InlineData(true, "address instead of ''", "code for EmailToken")]
    [InlineData(false)]
    public async Task Only_the_second_version_can_ask_for_an_address_that_an_account_lacks(
        bool hasSecond,
        params string[] questions
    )
    {
        var heard = new List<string>();
        var track = new SilentTrackService();
        var context = LogIn(new(new First(heard), hasSecond ? new Second(heard) : null), track);

        var attach = new AttachCommand(AuthenticationMethod.BriskoEmailUnverified, AuthContext.AttributeEmail);
        var result = await attach.Execute(context);

        Assert.Equal((hasSecond, !hasSecond), (result.IsSuccessful, context.Account!.IsAnonymous));
        Assert.Equal(questions, heard);
        Assert.Equal(
            hasSecond,
            track.Counts.Any(count => count.Taxonomy is { Kingdom: "auth_code", Phylum: "email_attribution" })
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task An_app_that_asks_nothing_ends_each_question_at_once(bool hasFirst)
    {
        var mapper = Mapper(
            hasFirst ? new AuthenticationFlowCallbacksNoOp() : null,
            new V2.AuthenticationFlowCallbacksNoOp(),
            []
        );
        var login = mapper.OnPromptUserAccountLogin(AuthenticationMethod.BriskoEmailUnverified, Accept);
        var attribution = mapper.OnPromptEmailAttribution(Address, Accept);
        var code = mapper.OnPromptAuthCode(Code(AuthenticationMethod.EmailToken));

        Assert.True(login.IsCompleted && attribution.IsCompleted && code.IsCompleted);
        Assert.Equal(IdentityError.Canceled, (await login).ErrorInfo!.Error.IdentityError);
        Assert.Equal(IdentityError.Canceled, (await attribution).ErrorInfo!.Error.IdentityError);
        Assert.Null(await code);
        Assert.True(mapper.OnHandleSecurityChallenge(Address, Challenge).IsCanceled);
        Assert.False((await mapper.OnConfirmCreateAccount(Address, ConsentSettings.InDoubt)).Confirmed);
    }

    /// <summary>Ann plays as a guest, and the service knows nobody by her address.</summary>
    private static AuthenticationFlowContext LogIn(AuthenticationFlowSettings settings, SilentTrackService track)
    {
        var identity = new ScriptedIdentityService();
        identity.Answer("InitEmailAuth", new InitEmailAuthResult(true, VerificationMethod.Code));
        identity.Answer("UserAccountExists", false);
        identity.Answer("VerifyEmailAuth", new VerifyEmailAuthResult("e-mail token"));
        identity.Answer(
            "Attach",
            new AccountUpdated(Ann.GameAccount, Ann.IrvoToken, new(new Vrid(5), "Ann", new EmailState(Address, true)))
        );
        var services = new ServicesSettings.Builder { BriskoAppId = "7" }.Build();
        var client = new ServiceClient(new WebClientNoOp(), services, new DeviceInfoDefault());
        var context = new AuthenticationFlowContext(
            settings,
            new AccountStorePreferences(new InMemoryPreferences(), new ProtectedText(() => new byte[32]), "7"),
            new SsoTokenStoreNoOp(),
            new AuthenticationFlowTracking(track),
            identity,
            new MessagingService(client),
            client,
            []
        );
        context.SaveAndSetSession(Ann);
        return context;
    }

    private static AuthenticationFlowCallbackMapper Mapper(
        AuthenticationFlowCallbacksBase? first,
        V2.AuthenticationFlowCallbacksBase? second,
        List<string> heardBySettings
    ) =>
        new(
            new AuthenticationFlowSettings(first, second)
            {
                HandleFrictionlessRecovery = method =>
                    Hear(heardBySettings, $"found {method}", FrictionlessRecoveryChoice.Cancel),
            },
            new AuthenticationFlowTracking(new SilentTrackService())
        );

    private static Task<Result<AccountDetails, IdentityErrorInfo>> Accept(LoginCredentials credentials) =>
        Task.FromResult(Result<AccountDetails, IdentityErrorInfo>.Success(Ann));

    private static BriskoAccountAuthCodeFlow Code(AuthenticationMethod method) =>
        new(
            method,
            new AuthenticationFlowTracking(new SilentTrackService()),
            Address,
            AuthContext.Recover,
            credentials => Task.FromResult(Result<LoginCredentials, IdentityErrorInfo>.Success(credentials)),
            () => Task.FromResult(Result<IdentityErrorInfo>.Success())
        );

    private static Task<T> Hear<T>(List<string> heard, string question, T answer)
    {
        heard.Add(question);
        return Task.FromResult(answer);
    }

    private static void Answer(List<string> heard, string question, Action answer)
    {
        heard.Add(question);
        answer();
    }

    private sealed class First(List<string> heard) : AuthenticationFlowCallbacksBase
    {
        public override void OnPromptUserAccountLogin(BriskoAccountLoginFlow loginFlow) =>
            Answer(heard, "login", () => loginFlow.SubmitIdentifier(Address));

        public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(
            string? identifier,
            SecurityChallengeInfo info
        ) => Hear(heard, $"challenge {identifier} {info}", SecurityMethodChoice.Captcha);

        public override void OnPromptAuthCode(BriskoAccountAuthCodeFlow authCodeFlow) =>
            Answer(heard, $"code for {authCodeFlow.AuthMethod}", () => authCodeFlow.SubmitCode("123456"));

        public override void OnPromptEmailChange(BriskoAccountLoginFlow loginFlow) => heard.Add("changed address");

        public override void OnPromptCaptcha(CaptchaChallengeFlow flow) =>
            Answer(heard, "captcha", () => flow.CompleteChallenge("a person"));

        public override Task<ConfirmCreateResult> OnConfirmCreateAccount(string emailAddress, bool displayOptIn) =>
            Hear(heard, $"new account {emailAddress} {displayOptIn}", new ConfirmCreateResult(true, OptInChoice.Yes));

        public override Task OnVerificationLinkSent(string emailAddress) => Hear(heard, $"link {emailAddress}", true);
    }

    private sealed class Second(List<string> heard) : V2.AuthenticationFlowCallbacksBase
    {
        public override void OnPromptUserAccountLogin(V2.BriskoAccountLoginFlow loginFlow) =>
            Answer(heard, "login", () => loginFlow.SubmitIdentifier(Address));

        public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(
            string? identifier,
            SecurityChallengeInfo info
        ) => Hear(heard, $"challenge {identifier} {info}", SecurityMethodChoice.Captcha);

        public override void OnPromptAuthCode(V2.BriskoAccountAuthCodeFlowBase authCodeFlow) =>
            Answer(
                heard,
                authCodeFlow is V2.EmailVerificationAuthCodeFlow
                    ? "code for EmailToken"
                    : "code for BriskoEmailUnverified",
                () => authCodeFlow.SubmitCode("123456")
            );

        public override void OnPromptCaptcha(CaptchaChallengeFlow flow) =>
            Answer(heard, "captcha", () => flow.CompleteChallenge("a person"));

        public override Task<ConfirmCreateResult> OnConfirmCreateAccount(
            string emailAddress,
            bool displayOptIn,
            bool displayDoubleOptIn
        ) => Hear(heard, $"new account {emailAddress} {displayOptIn}", new ConfirmCreateResult(true, OptInChoice.Yes));

        public override Task OnVerificationLinkSent(string emailAddress) => Hear(heard, $"link {emailAddress}", true);

        public override Task<FrictionlessRecoveryChoice> OnFrictionlessRecovery(AuthenticationMethod method) =>
            Hear(heard, $"found {method}", FrictionlessRecoveryChoice.Cancel);

        public override Task OnPromptEmailAttribution(V2.BriskoAccountLoginFlow loginFlow, string currentEmail)
        {
            Answer(heard, $"address instead of '{currentEmail}'", () => loginFlow.SubmitIdentifier(Address));
            return Task.CompletedTask;
        }
    }
}
