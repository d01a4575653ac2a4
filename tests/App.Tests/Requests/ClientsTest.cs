using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.App;

/// <summary>What the clients send, and what they understand, with everything below them as in the game.</summary>
public sealed class ClientsTest : IDisposable
{
    private string _answer = "{}";
    private readonly TestApp _app;

    public ClientsTest() => _app = new TestApp(static _ => { }, http => http.Response.WriteAsync(_answer));

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_session_names_the_app_and_proves_it()
    {
        _answer = """{"id":12,"name":"Ann","brisko_account_id":"34","user_locales":{"WordGame":"gb"}}""";
        var user = Ask(_app.Kit<ISessionService>().Create("token", isGuest: true, updateEmail: false));
        Assert.Equal((new HqxId(12), new Pid(34)), (user.Id, user.BriskoAccountId));
        Assert.Equal(LocaleCode.GB, user.UserLocales!["WordGame"].Value);
        AssertSent(
            "POST /hqx/sessions/create?bundle_name=&client_version=&securityHash=",
            """{"login_request":{"access_token":"token"},"guest_user":true,"guest_email_attached":false}"""
        );
    }

    [Fact]
    public void Players_are_asked_for_by_their_ids()
    {
        _answer = """[{"id":5,"latest_badges":[{"badge_id":1,"inventory_item":{"awarded_at":"2026"}}]}]""";
        var users = Ask(_app.Kit<IUserService>().FetchUsersMatchingVrids([new(11), new(12)], true));
        Assert.Equal("2026", users[0].LatestBadges![0].InventoryItem!.AwardedAt);
        AssertSent("GET /hqx/users/matching_brisko_account_ids?any_game_type=0&fields=id%2Cbrisko_account_id%2C", "");
        Assert.EndsWith("include_blocked_users=True&brisko_account_ids=11%2C12", _app.BackEnd.Requests[^1].Target);

        _answer = """{"42":1767225600}""";
        Assert.Equal(1767225600, Ask(_app.Kit<IUserService>().FetchUsersPresence([new(42)]))[new HqxId(42)]);
        AssertSent("POST /hqx/users/presence?ids=42&snid=22", "");
    }

    [Fact]
    public void Only_what_changes_of_a_player_is_sent()
    {
        Ask(_app.Kit<IUserService>().UpdateUser(new UserUpdateFields { LeaderboardShowUser = false }, new(42)));
        AssertSent("PUT /hqx/users/42", """{"user":{"leaderboard_show_user":false}}""");
    }

    [Fact]
    public void The_settings_document_keeps_the_kinds_of_its_values()
    {
        _answer = """
            {"MaxActiveGamesForCreate":"50","MaxRetryOOS":3,"TermsOfServiceURL_de":"x","frameRateLimiterMultiplier":0.5,
             "NetworkCallOverrides":[{"request_id":"post_moves","retry_count":0}],"limited_time_manifest_hash":"c"}
            """;
        var settings = Ask(_app.Kit<IConfigService>().Fetch());
        Assert.Equal(
            ("50", 3, "x", 0.5f),
            (
                settings.MaxActiveGamesForCreate,
                settings.MaxRetryOOS,
                settings.TermsOfServiceURLDe,
                settings.FrameRateLimiterMultiplier
            )
        );
        Assert.Equal(0, settings.NetworkCallOverrides!.Single().RetryCount);
        Assert.Equal(10000, settings.QtrackQueueLengthHighPriority);

        var known = new ManifestHashesCollection { PrimaryManifestHash = "a", LimitedTimeManifestHash = "b" };
        known.Update(settings.GetManifestCollection());
        Assert.Equal("a;;c", known.ToString());
    }

    private T Ask<T>(Task<ServiceClientResult<T>> asking) => _app.Wait(asking).ResponseValue!;

    private void AssertSent(string start, string body)
    {
        var request = _app.BackEnd.Requests[^1];
        Assert.StartsWith(start, $"{request.Method} {request.Target}");
        Assert.Equal(body, request.Text);
    }
}
