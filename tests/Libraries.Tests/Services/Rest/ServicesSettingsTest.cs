/*
 * Covers the two objects a service client is set up with: ServicesSettings, made by its Builder,
 * and ServiceSession, which announces changes. The settings tests look at defaults, the address
 * chosen for an environment, and the warning about an address that does not fit it. The session
 * test records events in a list to see which changes are told and which are not.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Tests.Services.Rest;

public class ServicesSettingsTest
{
    private const string Warning =
        "ServiceSettings.Build(): BriskoServiceUrl=http://localhost:5000/ does not match Staging.";

    [Fact]
    public void Settings_speak_to_their_environment()
    {
        var production = new ServicesSettings.Builder { BriskoAppId = "7" }.Build();
        var staging = new ServicesSettings.Builder
        {
            BriskoAppId = "7",
            BriskoServicesEnvironment = BriskoServicesEnvironment.Staging,
        }.Build();

        Assert.Equal(
            (TimeSpan.FromSeconds(10), 512u),
            (production.ServiceTimeoutTimeSpan, production.MinimumCompressionLength)
        );
        Assert.StartsWith("https://", production.BriskoServiceUrl);
        Assert.NotEqual(production.BriskoServiceUrl, staging.BriskoServiceUrl);
        // Building again from finished settings must give equal ones, also when
        // AllowNullHttpResponses was set to true on the copy.
        Assert.Equal(staging, new ServicesSettings.Builder(staging with { AllowNullHttpResponses = true }).Build());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_address_of_one_s_own_is_used_and_should_be_meant(bool isMeant)
    {
        using var log = new RecordedLog();

        var settings = new ServicesSettings.Builder
        {
            BriskoAppId = "7",
            BriskoServicesEnvironment = BriskoServicesEnvironment.Staging,
            BriskoServiceUrl = "http://localhost:5000/",
            AllowCustomServiceUrl = isMeant,
        }.Build();

        // The given address is used either way; AllowCustomServiceUrl decides only whether the
        // warning is logged.
        Assert.Equal("http://localhost:5000/", settings.BriskoServiceUrl);
        Assert.Equal(isMeant ? [] : [Warning], log.Texts);
    }

    [Fact]
    public void A_session_tells_of_new_tokens_and_players()
    {
        var session = new ServiceSession("", new Vrid(5), Snid.Email, new Snuid("5"), 9);
        var events = new List<string>();
        session.TokenSet += (_, _) => events.Add($"token {session.Token}");
        session.PidChanged += (_, _) => events.Add($"player {session.PlayerId}");

        // Each new token is told, but a null one is not, and setting the same player a second time
        // is no change: six calls in the two groups below would be too many, three events are
        // right.
        session.SetToken("a", DateTime.MaxValue);
        session.SetToken("b", DateTime.MaxValue);
        session.SetToken(null!, DateTime.MaxValue);
        session.SetPlayerId(new Pid(5));
        session.SetPlayerId(new Pid(5));

        Assert.Equal(["token a", "token b", "player 5"], events);
        // With a default Vrid the session does not keep the Snuid it was given.
        Assert.Equal(default, new ServiceSession("", default, Snid.Email, new Snuid("5"), 9).Snuid);
    }
}
