/*
 * Checks when the pin cache asks the server and what it leaves in the preferences. Each test
 * starts a back end with a canned answer, builds caches through Cache and counts the requests that
 * arrive. One preference store and one manual clock are shared by the caches of a test, so a
 * second cache finds what the first one kept. The constructor puts the clock into the static
 * TimeUtil.Clock before a cache exists.
 */
using System.Security.Cryptography;
using System.Text;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Compliance;
using Brisko.Plenk.Services.Protection;

namespace Lexaloo.Tests.Services.Clients;

public sealed class CompliancePinTest
{
    private const string Answer = """{"status_code":0,"data":{"app_id":7,"player_id":42,"pin":"1234"}}""";
    private const string Key = "compliance_pin_7_42";

    private readonly ManualTime _time = new();
    private readonly InMemoryPreferences _preferences = new();

    public CompliancePinTest() => TimeUtil.Clock = _time;

    [Fact]
    public async Task A_pin_is_kept_for_a_week()
    {
        await using var backEnd = await BackEnd.Start(Answer);

        // The hours add up: 0, then 167, then 168. At 167 hours the total is still one request;
        // the last hour lands exactly on 7 * 24, and the pin is already expired there.
        foreach (var (passed, requests) in new[] { (0, 1), (7 * 24 - 1, 1), (1, 2) })
        {
            _time.Advance(TimeSpan.FromHours(passed));
            Assert.Equal("1234", (await backEnd.Await(Cache(backEnd).Get())).SuccessValue);
            Assert.Equal(requests, backEnd.Server.Requests.Length);
        }
        var seen = backEnd.Server.Requests[0];
        Assert.Equal(("POST", "/compliance/v1/apps/7/players/42/pin", "{}"), (seen.Method, seen.Target, seen.Text));
    }

    [Fact]
    public async Task Only_this_installation_can_read_the_kept_pin()
    {
        await using var backEnd = await BackEnd.Start(Answer);
        await backEnd.Await(Cache(backEnd).Get());
        Assert.DoesNotContain("1234", _preferences.GetString(Key));

        // Another device string gives another SHA-256 key, so the kept text is of no use to this
        // cache and it asks again instead of failing.
        await backEnd.Await(Cache(backEnd, "another phone").Get());
        Assert.Equal(2, backEnd.Server.Requests.Length);

        // An unprotected value is taken as it stands: "5678" can only come from the preferences,
        // as the server answers "1234".
        _preferences.SetString(Key, "5678");
        Assert.Equal("5678", (await backEnd.Await(Cache(backEnd).Get())).SuccessValue);
    }

    [Theory]
    [InlineData(
        """{"status_code":1,"error_data":{"code":9,"category":"Compliance.Player.Deleted","message":"m"}}""",
        9,
        ComplianceServiceErrorCategory.PlayerDeleted
    )]
    [InlineData("""{"status_code":1,"error_data":{"code":9}}""", 9, ComplianceServiceErrorCategory.Unknown)]
    [InlineData("<html>", 4999, ComplianceServiceErrorCategory.Unknown)]
    public async Task An_error_is_told_and_not_kept(string answer, int code, ComplianceServiceErrorCategory category)
    {
        await using var backEnd = await BackEnd.Start(answer, status: 400);

        var result = await backEnd.Await(Cache(backEnd).Get());

        Assert.Equal((code, category), (result.ErrorInfo!.Error.Code, result.ErrorInfo.Error.Category));
        Assert.False(_preferences.HasKey(Key));
    }

    [Fact]
    public async Task A_player_asks_for_nobody_else()
    {
        await using var backEnd = await BackEnd.Start(Answer);

        // 42 is the very player the client is logged in as, yet naming a player is refused before
        // a request goes out.
        var result = await backEnd.Await(Cache(backEnd).Get(new Pid(42)));

        Assert.Equal(ComplianceServiceErrorCategory.Precondition, result.ErrorInfo!.Error.Category);
        Assert.Empty(backEnd.Server.Requests);
    }

    private CompliancePinCache Cache(BackEnd backEnd, string device = "this phone")
    {
        var client = backEnd.LogIn().Client;
        return new(
            _preferences,
            new ProtectedText(() => SHA256.HashData(Encoding.UTF8.GetBytes(device))),
            new ComplianceService(client),
            client
        );
    }
}
