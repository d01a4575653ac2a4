using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Identity;

public class IdentityServiceTest
{
    private const string Account = """
        {"install_credentials":{"id":"9007199254740993","secret":"s"},
         "game_account":{"app_id":7,"player_id":"42","active":true,"logins":[{"sn_id":40,"vrid":"5"},{"sn_id":1}]},
         "irvo_token":{"token":"t","issued_at":"1700000000","expires_at":1700000060,"auth_context":["FB","GG","GPG"]},
         "user_account":{"id":5,"email":{"id":"ann@example.com","verified":true,"attributed":true},"new":[1]},
         "verification_method":"link"}
        """;

    private static readonly LoginCredentials Ann = new(AuthenticationMethod.BriskoEmailAuthCode, "ann@x.y", "123456");
    private static readonly InstallCredentials Install = new(3, "key");

    private static readonly Dictionary<
        string,
        (string Target, string Body, Func<IdentityServiceBase, Task> Ask)
    > Calls = new()
    {
        ["create"] = ("POST /irvo/v2/app/7/account/create", """{"locale":"de"}""", service =>
            service.Create(null, "de")
        ),
        ["recover"] = (
            "POST /irvo/v2/app/7/account/recover",
            """{"login":{"type":"EMAIL_AUTHCODE","id":"ann@x.y","secret":"123456"},"security_challenge_login":{"type":"CAPTCHA","id":"c","secret":"x"},"network_app_id":""}""",
            service => service.Recover(Ann, null, null, null, new(SecurityLoginType.Captcha, "c", "x"))
        ),
        ["attach"] = (
            "PUT /irvo/v2/app/7/account/attach +token",
            """{"login":{"type":"EMAIL_AUTHCODE","id":"ann@x.y","secret":"123456"},"install_credentials":{"id":"3","secret":"key"},"network_app_id":""}""",
            service => service.Attach(Install, Ann, null)
        ),
        ["refresh"] = (
            "POST /irvo/v2/app/7/token/refresh/v2",
            """{"install_credentials":{"id":"3","secret":"key"},"token":"t","custom_attributes":{"a":"b"}}""",
            service => service.RefreshToken(Install, "t", null, null, new Dictionary<string, string> { ["a"] = "b" })
        ),
        ["code"] = (
            "POST /irvo/v3/app/7/auth_code/request",
            """{"login":{"type":"FB"},"network_app_id":""}""",
            service => service.RequestAuthCode(new(AuthenticationMethod.Facebook), null)
        ),
        ["verify"] = (
            "POST /irvo/v3/app/7/auth_code/request +token",
            """{"login":{"type":"FB"},"context":"VERIFY","network_app_id":""}""",
            service => service.VerifyAccount(new(AuthenticationMethod.Facebook), null)
        ),
        ["e-mail"] = (
            "POST /irvo/v2/app/7/email_auth/initialize",
            """{"email":"ann@x.y","context":"CREATE_OR_RECOVER","require_email_verification":true}""",
            service => service.InitEmailAuth("ann@x.y", null, null, AuthContext.CreateOrRecover, true)
        ),
        ["new address"] = (
            "PUT /irvo/v2/app/7/user_account/email/update +token",
            """{"login":{"type":"FB"},"locale":"de","install_credentials":{"id":"3","secret":"key"},"network_app_id":""}""",
            service => service.UpdateEmail(new(AuthenticationMethod.Facebook), Install, "de")
        ),
    };

    public static TheoryData<string> CallNames => [.. Calls.Keys];

    [Theory, MemberData(nameof(CallNames))]
    public async Task Each_request_says_what_the_service_must_know(string name)
    {
        var (target, body, ask) = Calls[name];
        await using var backEnd = await BackEnd.Start("""{"http_code":200,"data":{}}""");

        var asked = ask(new IdentityService(backEnd.LogIn().Client, ServiceEnvironment.Production));
        await backEnd.Await(asked.ContinueWith(_ => true, TaskScheduler.Default));

        var seen = Assert.Single(backEnd.Server.Requests);
        var token = seen.Headers.ContainsKey("Authorization") ? " +token" : "";
        Assert.Equal((target, body), ($"{seen.Method} {seen.Target}{token}", seen.Text));
    }

    [Fact]
    public async Task An_account_is_read_whole_and_written_without_loss()
    {
        await using var backEnd = await BackEnd.Start($$"""{"http_code":200,"data":{{Account}}}""");

        var account = (await backEnd.Await(Service(backEnd).Create(null, null))).SuccessValue;

        Assert.Equal(9007199254740993, account.InstallCredentials!.Identifier);
        Assert.Equal(new Dictionary<Snid, Vrid> { [Snid.BriskoLogin] = new(5) }, account.GameAccount!.Logins);
        Assert.Equal(new DateTime(2023, 11, 14, 22, 13, 20, DateTimeKind.Utc), account.IrvoToken!.IssuedAt);
        Assert.Equal(60, (account.IrvoToken.ExpiresAt - account.IrvoToken.IssuedAt).TotalSeconds);
        Assert.Equal(
            [AuthenticationMethod.Facebook, AuthenticationMethod.GooglePlayGames],
            account.IrvoToken.AuthenticationContexts
        );
        Assert.Equal(VerificationMethod.Link, account.VerificationMethod);
        var again = AccountCreated.Parse(new(account.ToJson().ToString()))!;
        Assert.Equal(account.GameAccount, again.GameAccount);
        Assert.Equal(account.InstallCredentials, again.InstallCredentials);
        Assert.DoesNotMatch("ann|\"s\"|\"t\"", account.ToString());
    }

    [Theory]
    [InlineData(400, """{"code":400,"category":"irvo.account.exists","message":"m"}""", "AccountAlreadyExists", "m")]
    [InlineData(403, """{"category":"tuxil.auth.expired"}""", "SessionExpired", "")]
    [InlineData(500, """{"category":"never heard of"}""", "Unknown", "")]
    [InlineData(500, """{"category":""}""", "RequestParseException", "")]
    [InlineData(410, "null", "Unknown", "No error data got.")]
    [InlineData(200, "{}", "RequestParseException", "No data got.")]
    public async Task What_the_service_complains_about_becomes_a_category(
        int status,
        string error,
        string category,
        string message
    )
    {
        await using var backEnd = await BackEnd.Start(
            $$"""{"http_code":{{status}},"data":null,"error_data":{{error}}}""",
            status
        );

        var result = await backEnd.Await(Service(backEnd).Info(Ann));

        Assert.Equal((category, message), (result.ErrorValue!.Category.ToString(), result.ErrorValue.Message ?? ""));
    }

    [Theory]
    [InlineData("", IdentityServiceErrorCategory.RequestParseException)]
    [InlineData("<html>", IdentityServiceErrorCategory.RequestParseException)]
    [InlineData("""{"http_code":200,"data":[]}""", IdentityServiceErrorCategory.RequestParseException)]
    [InlineData(null, IdentityServiceErrorCategory.NoConnection)]
    public async Task No_answer_and_nonsense_are_errors(string? text, IdentityServiceErrorCategory category)
    {
        await using var backEnd = await BackEnd.Start(http =>
        {
            if (text == null)
                http.Abort();
            return http.Response.WriteAsync(text ?? "");
        });

        var result = await backEnd.Await(Service(backEnd).Create(null, null));

        Assert.Equal(category, result.ErrorValue!.Category);
        Assert.Equal(category == IdentityServiceErrorCategory.NoConnection, IdentityServiceUtils.IsRetryable(category));
    }

    [Fact]
    public async Task Nothing_is_attached_to_nobody()
    {
        await using var backEnd = await BackEnd.Start("{}");

        var result = await backEnd.Await(Service(backEnd).Attach(Install, Ann, null));

        Assert.Equal(IdentityServiceErrorCategory.PreconditionFailure, result.ErrorValue!.Category);
        Assert.Empty(backEnd.Server.Requests);
    }

    [Fact]
    public void An_error_keeps_what_it_is_about()
    {
        var error = IdentityServiceError.Parse(
            new("""{"category":"irvo.userAccount.emailAlreadyAttached","detail":{"game_account_id":"9"}}""")
        )!;

        Assert.Equal(new Pid(9), AttachConflictDetails.Parse(new(error.Detail!))!.RemotePlayerId);
        Assert.Equal(error.Category, IdentityServiceError.Parse(new(error.ToJson().ToString()))!.Category);
    }

    private static IdentityService Service(BackEnd backEnd) => new(backEnd.Client, ServiceEnvironment.Production);
}
