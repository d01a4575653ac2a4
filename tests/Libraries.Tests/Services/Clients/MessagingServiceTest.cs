/*
 * Checks the messaging client's two calls: whether to show a consent prompt for an e-mail address,
 * and setting a player's opt-in status. Each test sends a call through a logged-in client to a
 * canned back end and compares the path and exact body, or the error that comes back. Calls that
 * lack a usable player or address must fail before a request is made.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Messaging;

namespace Lexaloo.Tests.Services.Clients;

public class MessagingServiceTest
{
    /// <summary>
    /// Without an address of the player the field is left out, not sent as null. The flag changes
    /// only the path, from consent to consent_v2.
    /// </summary>
    [Theory]
    [InlineData(null, false, "consent", """{"email":"a@b.c"}""")]
    [InlineData("1.2.3.4", true, "consent_v2", """{"email":"a@b.c","player_ip":"1.2.3.4"}""")]
    public async Task The_service_says_whether_to_ask(string? ip, bool isDouble, string path, string body)
    {
        await using var backEnd = await BackEnd.Start("""{"status":0,"data":{"ask_consent":true}}""");

        var result = await backEnd.Await(
            new MessagingService(backEnd.LogIn().Client).ShouldShowConsentPrompt("a@b.c", ip, isDouble)
        );

        // The answer has only ask_consent; the second value of the result is false when nothing is
        // said about it.
        Assert.Equal(new ShowOptInConsentResult(true, false), result.SuccessValue);
        var seen = backEnd.Server.Requests[0];
        Assert.Equal(($"/messaging/v1/app/7/channel/email/{path}", body), (seen.Target, seen.Text));
    }

    /// <summary>
    /// Status 0 alone is not success: data and ask_consent must both be there. With status 1 the
    /// server's own message is passed on.
    /// </summary>
    [Theory]
    [InlineData("""{"status":0}""", "unable to parse data")]
    [InlineData("""{"status":0,"data":{}}""", "unable to get ask_consent")]
    [InlineData("""{"status":1,"error":{"code":-1,"message":"busy"}}""", "busy")]
    public async Task An_answer_without_an_answer_is_an_error(string json, string message)
    {
        await using var backEnd = await BackEnd.Start(json);

        var result = await backEnd.Await(
            new MessagingService(backEnd.LogIn().Client).ShouldShowConsentPrompt("a@b.c", null, false)
        );

        Assert.Equal(
            (ShowOptInConsentError.InternalError, message),
            (result.ErrorInfo!.Error, result.ErrorInfo.Message)
        );
    }

    /// <summary>
    /// The wire format is the reverse of the argument: opting in sends opt_out 0. Opting in also
    /// clears the global opt-out and names its origin, while opting out touches the app alone and
    /// drops the input type.
    /// </summary>
    [Theory]
    [InlineData(false, """{"apps":[{"app_id":"7","opt_out":1}]}""")]
    [InlineData(
        true,
        """{"apps":[{"app_id":"7","opt_out":0}],"global":{"opt_out":0},"origin":{"portal":"marketing_opt_in","type":"game_flow"}}"""
    )]
    public async Task Players_opt_in_and_out(bool optIn, string body)
    {
        await using var backEnd = await BackEnd.Start("""{"status_code":0}""");

        var result = await backEnd.Await(
            new MessagingService(backEnd.LogIn().Client).SetOptInStatus(optIn, OptOutStatusInputType.GameFlow)
        );

        Assert.True(result.IsSuccessful);
        var seen = backEnd.Server.Requests[0];
        Assert.Equal(("/messaging/v1/app/7/channel/email/id/42/optouts", body), (seen.Target, seen.Text));
    }

    [Fact]
    public async Task Nobody_is_asked_for_somebody_unknown()
    {
        await using var backEnd = await BackEnd.Start("{}");
        var app = new MessagingService(backEnd.NewInternalClient());
        var player = new MessagingService(backEnd.LogIn().Client);

        // The first client has no player at all; the second is logged in as 42 and names player 5.
        // Both count as failed preconditions.
        var results = new[]
        {
            await backEnd.Await(app.SetOptInStatus(true, OptOutStatusInputType.GameFlow)),
            await backEnd.Await(player.SetOptInStatus(true, OptOutStatusInputType.GameFlow, new Pid(5))),
        };

        Assert.All(results, result => Assert.Equal(OptInStatusError.PreconditionFailure, result.ErrorInfo!.Error));
        // An empty e-mail address is refused the same way, without a request.
        Assert.Equal(
            ShowOptInConsentError.PreconditionFailure,
            (await backEnd.Await(player.ShouldShowConsentPrompt("", null, false))).ErrorInfo!.Error
        );
        Assert.Empty(backEnd.Server.Requests);
    }
}
