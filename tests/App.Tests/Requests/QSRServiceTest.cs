/*
 * Checks how QSRService sends requests: repeats and waits, renewed logins, logouts, freshness,
 * duplicates, locked accounts, the server's clock and the reading of JSON and protobuf answers. A
 * test scripts the answers in ScriptedServices, sends through Post, Read or the service itself,
 * and then looks at the result, the recorded requests and the recorded waits. The services made by
 * With share one connection, coordinator, set of policies and list of delays, so a change to one
 * of these reaches them too. The clock and the event bus are static, so they have to be set up and
 * put back around a test.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Tests.App;

public sealed class QSRServiceTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly ScriptedServices _services = new();
    private readonly ManualDelays _delays = new();
    private readonly Connection _connection = new();
    /// <summary>
    /// A Reset of it stands for a logout here: it ends calls under way and forgets which data is
    /// fresh.
    /// </summary>
    private readonly NetworkCallCoordinator _coordinator = new();
    private readonly NetworkCallConfig _policies;
    private readonly QSRService _service;

    public QSRServiceTest()
    {
        // Comes before the policies are made, because they are given whichever bus
        // GameEventBus.Instance holds at that moment.
        TestApp.NewProcess();
        _policies = new NetworkCallConfig(new InMemoryPreferences(), GameEventBus.Instance);
        // The renewal completes at once and changes no session. A test that needs a new login sets
        // the session itself.
        _service = With(new RenewedLoginClient(_services, static () => Task.CompletedTask, _delays));
    }

    public void Dispose()
    {
        // Some tests replace this static clock. Left in place, it would shift the time for tests
        // that run later in the same process.
        TimeUtil.Clock = TimeProvider.System;
        _log.Dispose();
    }

    [Fact]
    public async Task A_failing_server_is_asked_again_after_growing_waits_and_told_that_it_is_the_same_request()
    {
        _services.Answer(503);
        var result = await Post("assignments");
        Assert.Equal(503, result.Response!.Status);
        // Each wait is three times the one before. The built-in policy of post_assignments allows
        // 4 repeats, which makes 5 requests with the first.
        Assert.Equal([6, 18, 54, 162], _delays.Seconds);
        Assert.Equal(5, _services.Requests.Count);
        // The repeats carry the key of the first request. The second Post gets a key of its own,
        // which makes two different ones over both calls.
        Assert.Single(_services.Requests.Select(request => request.Headers["Idempotency-Key"]).Distinct());
        await Post("assignments");
        Assert.Equal(2, _services.Requests.Select(request => request.Headers["Idempotency-Key"]).Distinct().Count());
    }

    [Fact]
    public async Task What_got_no_answer_in_time_is_sent_again_at_once()
    {
        _services.Silence();
        Assert.True(ServiceClientUtils.IsResultTimeout(await Post("games")));
        // One request and five repeats. In contrast to the 503 above, a timeout leads to no
        // recorded wait.
        Assert.Equal(6, _services.Requests.Count);
        Assert.Empty(_delays.Seconds);
    }

    [Fact]
    public async Task Without_a_player_nothing_is_repeated()
    {
        _services.IsLoggedIn = false;
        // Silence marks its result as retryable, yet without a login a single attempt is made.
        _services.Silence();
        await Post("assignments");
        Assert.Single(_services.Requests);
    }

    [Fact]
    public async Task A_wait_ends_when_the_connection_returns()
    {
        // A held delay doesn't end by itself, so the repeat can only come from the change of the
        // connection.
        _delays.AreHeld = true;
        _services.Answer(503).Answer(200, "{}");
        var asking = Post("assignments");
        // Set raises StatusChanged even though the connection was already offline. The event alone
        // must not end the wait; the connection has to be up.
        _connection.Set(false);
        Assert.False(asking.IsCompleted);
        _connection.Set(true);
        Assert.True((await asking).IsSuccessful);
    }

    /// <summary>
    /// When player 7 logs in anew, the refused request is sent again and gets the 200. When player
    /// 8 comes instead, nothing is repeated and the caller receives the first 403.
    /// </summary>
    [Theory]
    [InlineData(7, 200)]
    [InlineData(8, 403)]
    public async Task What_came_with_an_old_token_goes_out_again_with_the_same_players_new_one(long next, int status)
    {
        _delays.AreHeld = true;
        _services.Answer(403, "", ("ERROR-CATEGORY", "tuxil.auth.expired")).Answer(200, "{}");
        _services.SetSession(Session(7, "old"));
        var asking = Post("games");
        // The refusal isn't handed to the caller yet, because a new token may still come.
        Assert.False(asking.IsCompleted);
        _services.SetSession(Session(next, "new"));
        Assert.Equal(status, (await asking).Response!.Status);
    }

    /// <summary>
    /// Both requests go out once player 7 is logged in again. For player 8 neither of them is sent.
    /// </summary>
    [Theory]
    [InlineData(7, 2)]
    [InlineData(8, 0)]
    public async Task What_is_asked_after_a_long_sleep_waits_for_the_same_players_new_login(long next, int requests)
    {
        var clock = new TurnedClock(TimeUtil.Clock);
        TimeUtil.Clock = clock;
        _services.Answer(200, "{}").SetSession(Session(7, "old"));
        var (logins, renewal) = (0, new TaskCompletionSource());
        var client = new RenewedLoginClient(_services, Renew, _delays);
        // Eight days are more than the seven that Session gives along with the token, so a login
        // is needed before anything is sent.
        clock.Sleep(TimeSpan.FromDays(8));
        var asking = Task.WhenAll(
            client.RequestString("games", WebMethod.Get),
            client.RequestString("ladder", WebMethod.Get)
        );
        Assert.Empty(_services.Requests);
        // The new session has to be in place before the renewal completes, since the waiting calls
        // then go by the player they find.
        _services.SetSession(Session(next, "new"));
        renewal.SetResult();
        await asking;
        // Two calls at the same time share one renewal, so the count of logins stays at 1.
        Assert.Equal((1, requests), (logins, _services.Requests.Count));

        Task Renew()
        {
            logins++;
            return renewal.Task;
        }
    }

    [Fact]
    public async Task Nothing_goes_out_in_the_next_players_name()
    {
        _delays.AreHeld = true;
        // The 401 serves the first Post. The 503 is the last answer and serves whatever is sent
        // afterwards.
        _services.Answer(401, "Not Authorized").Answer(503);
        var refused = new Heard<AccountDeletedEvent>();
        await Post("assignments");
        Assert.Equal(1, refused.Count);

        // With this jitter the request waits before it is sent for the first time, and the held
        // delay keeps it there until the Reset.
        _policies.ApplyConfigOverride(new() { RequestId = "get_ladder", JitterSeconds = 60 });
        var repeating = Post("assignments");
        var waiting = _service.Send<UserResponse>(Request("get_ladder"), WebMethod.Get);
        _coordinator.Reset();
        Assert.False((await repeating).IsSuccessful);
        Assert.False((await waiting).IsSuccessful);
        // These are the 401 and the first 503. Neither the repeat nor the jittered request has
        // gone out.
        Assert.Equal(2, _services.Requests.Count);
    }

    [Fact]
    public async Task Whoever_has_logged_out_waits_for_no_answer_and_the_next_player_gets_none_of_his()
    {
        var answer = new TaskCompletionSource<ServiceClientResult<string>>();
        _services.AnswerLater(answer.Task);
        var asking = _service.Send<UserResponse>(Request("get_user_data"), WebMethod.Get);
        // The answer is still open at this point, so the result can only come from the Reset. The
        // answer is completed after the caller has been told.
        _coordinator.Reset();
        Assert.True(ServiceClientUtils.IsLoggedOutResult(await asking));
        answer.SetResult(new ServiceClientResult<string>("{}", null, new BasicWebResponse(200, "{}")));
    }

    [Fact]
    public async Task Fresh_data_is_not_fetched_again_unless_there_is_a_reason()
    {
        _services.Answer(200, "{}");
        var fetch = () => Request("get_user_data", "eula");
        Assert.False(ServiceClientUtils.IsFreshResult(await _service.Send<UserResponse>(fetch(), WebMethod.Get)));
        Assert.True(ServiceClientUtils.IsFreshResult(await _service.Send<UserResponse>(fetch(), WebMethod.Get)));

        // Force alone changes nothing while the data is fresh. Together with the fetch type
        // "settings" it leads to a new fetch.
        var forced = fetch();
        forced.Force = true;
        Assert.True(ServiceClientUtils.IsFreshResult(await _service.Send<UserResponse>(forced, WebMethod.Get)));
        forced.FetchType = "settings";
        Assert.False(ServiceClientUtils.IsFreshResult(await _service.Send<UserResponse>(forced, WebMethod.Get)));

        // The freshness belongs to the player who fetched, so it ends with him.
        _coordinator.Reset();
        Assert.False(ServiceClientUtils.IsFreshResult(await _service.Send<UserResponse>(fetch(), WebMethod.Get)));
    }

    [Fact]
    public async Task What_was_fetched_by_a_clock_that_was_ahead_is_not_taken_for_fresh()
    {
        _services.Answer(200, "{}");
        var clock = new TurnedClock(TimeUtil.Clock, TimeSpan.FromHours(2));
        TimeUtil.Clock = clock;
        await _service.Send<UserResponse>(Request("get_user_data", "eula"), WebMethod.Get);
        // The time of the fetch now lies two hours ahead. Its age would be minus two hours, which
        // is below any limit and must not pass for fresh.
        clock.Jump(TimeSpan.FromHours(-2));
        var result = await _service.Send<UserResponse>(Request("get_user_data", "eula"), WebMethod.Get);
        Assert.False(ServiceClientUtils.IsFreshResult(result));
    }

    [Fact]
    public async Task The_same_is_not_fetched_twice_at_a_time()
    {
        var answer = new TaskCompletionSource<ServiceClientResult<string>>();
        _services.AnswerLater(answer.Task);
        var first = _service.Send<UserResponse>(Request("get_ladder"), WebMethod.Get);
        // The first request has no answer yet, so the second is turned away as a duplicate without
        // waiting for it.
        Assert.True(
            ServiceClientUtils.IsDuplicateResult(
                await _service.Send<UserResponse>(Request("get_ladder"), WebMethod.Get)
            )
        );
        answer.SetResult(new ServiceClientResult<string>("{}", null, new BasicWebResponse(200, "{}")));
        Assert.True((await first).IsSuccessful);
        // Once the first has its answer, the same request is accepted again.
        Assert.True((await _service.Send<UserResponse>(Request("get_ladder"), WebMethod.Get)).IsSuccessful);
    }

    [Fact]
    public async Task An_app_that_is_too_old_is_told_once()
    {
        var outdated = new Heard<ForceUpdateRequiredEvent>();
        _services.Answer(418);
        await Post("assignments");
        // A 418 is not repeated, so there is one request and one event.
        Assert.Equal((1, 1), (outdated.Count, _services.Requests.Count));
        // A second 418, this time for a request to another service, raises no further event.
        var elsewhere = Request("post_assignments");
        elsewhere.Service = "networkaccount";
        await _service.Send<UserResponse>(elsewhere, WebMethod.Post);
        Assert.Equal(1, outdated.Count);
    }

    /// <summary>
    /// The status alone doesn't decide. A 403 means a ban and a 423 a suspension only with the text
    /// about the disabled account; with the other texts here nothing is announced.
    /// </summary>
    [Theory]
    [InlineData(401, "Not Authorized", "deleted")]
    [InlineData(403, "Your account has been disabled.", "banned")]
    [InlineData(403, "This isn't your game.", "")]
    [InlineData(410, "Not Authorized", "blocked")]
    [InlineData(423, "Your account has been disabled.", "suspended")]
    [InlineData(423, "Not Authorized", "")]
    public async Task A_locked_account_is_announced(int status, string text, string announced)
    {
        var (deleted, banned) = (new Heard<AccountDeletedEvent>(), new Heard<AccountBannedEvent>());
        var (blocked, suspended) = (new Heard<AccountBlockedEvent>(), new Heard<AccountSuspendedEvent>());
        _services.Answer(status, text);
        await Post("games");
        Assert.Equal(announced, Heard());

        // The same answer comes again, but to a request with public authentication. It says
        // nothing about the player's account, so the counts stay as they were, and the session
        // sent along has no token.
        var inNobodysName = Request("post_users_pre_auth_migration");
        inNobodysName.UsePublicAuthentication = true;
        await _service.Send<UserResponse>(inNobodysName, WebMethod.Post);
        Assert.Equal(announced, Heard());
        Assert.False(_services.Requests[^1].Session!.HasToken);

        // Repeats each name as often as its event was heard. An event raised twice would give
        // "deleteddeleted" and fail the comparison.
        string Heard() =>
            string.Concat(
                new[]
                {
                    Enumerable.Repeat("deleted", deleted.Count),
                    Enumerable.Repeat("banned", banned.Count),
                    Enumerable.Repeat("blocked", blocked.Count),
                    Enumerable.Repeat("suspended", suspended.Count),
                }.SelectMany(names => names)
            );
    }

    [Fact]
    public async Task An_answer_that_is_damaged_at_any_place_is_a_failure()
    {
        const string json = """{"id":7,"name":"Ann","latest_badges":[{"badge_id":3}],"location":{"city":"Rome"}}""";
        // The cuts reach from the first character alone to the whole text without its last brace.
        string[] damaged = ["<html><body>Welcome</body></html>", "null", .. Cuts(json)];
        foreach (var text in damaged)
        {
            var result = await Read<UserResponse>(new BasicWebResponse(200, text));
            // The text is part of both sides so that a failure shows which of the many inputs
            // caused it.
            Assert.Equal((text, TransportError.CouldNotDeserializeResponse), (text, result.ErrorInfo!.Error.ErrorType));
        }
        Assert.Equal("Rome", (await Read<UserResponse>(new BasicWebResponse(200, json))).ResponseValue!.Location!.City);
    }

    [Fact]
    public async Task What_comes_as_another_kind_is_understood_and_what_makes_no_sense_is_left_out()
    {
        const string json = """
            {"id":"7","name":5,"level":"3","age":"old","created_at":"2026-01-01T00:00:00Z","latest_badges":null,
             "enabled_locales":["de","tlh"],"location":[],"unheard_of":{"a":[1]}}
            """;
        var user = (await Read<UserResponse>(new BasicWebResponse(200, json))).ResponseValue!;
        // The id and the level come as strings and the name as a number, and all three are
        // converted. The date becomes seconds since 1970.
        Assert.Equal((new HqxId(7), "5", 3, 1767225600), (user.Id, user.Name, user.Level, user.CreatedAtTimestamp));
        // A word for a number and a list for an object each leave their own field null, without
        // spoiling the rest of the answer.
        Assert.Equal((null, null, null), (user.Age, user.LatestBadges, user.Location));
        // The unknown locale stays in the list as an invalid entry, so the list keeps its length.
        Assert.Equal([true, false], user.EnabledLocales!.Select(locale => locale.IsValid));
    }

    /// <summary>
    /// Only the first date is taken over, which clears the flag. One that can't be parsed, or that
    /// lies in 1970 or 2126, leaves the flag set, so that a later answer can still correct the
    /// clock.
    /// </summary>
    [Theory]
    [InlineData("Thu, 01 Jan 2026 01:00:00 GMT", true)]
    [InlineData("an hour ago", false)]
    [InlineData("Thu, 01 Jan 1970 00:00:00 GMT", false)]
    [InlineData("Mon, 01 Jan 2126 00:00:00 GMT", false)]
    public async Task The_back_ends_clock_counts_if_it_can_be_right(string date, bool counts)
    {
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        await Read<UserResponse>(new BasicWebResponse(200, "{}", headers: [new("date", date)]));
        Assert.Equal(!counts, TimeUtils.ShouldRevalidateClientServerOffset);
    }

    [Fact]
    public async Task What_was_asked_before_a_pause_says_nothing_about_the_time_after_it()
    {
        var evening = DateTime.UnixEpoch.AddYears(60);
        TimeUtils.ProcessServerDate(evening);
        var late = new TaskCompletionSource<ServiceClientResult<string>>();
        var asking = With(new ScriptedServices().AnswerLater(late.Task))
            .Send<UserResponse>(Request("get_games"), WebMethod.Get);
        // Set while the request is under way, as after a pause. Its answer may have been held up
        // for any length of time, so its date must not clear the flag.
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        var response = new BasicWebResponse(200, "{}", headers: [new("date", $"{evening:R}")]);
        late.SetResult(new ServiceClientResult<string>("{}", null, response));
        await asking;
        Assert.True(TimeUtils.ShouldRevalidateClientServerOffset);

        // This request is asked after the pause, so its date counts and moves the server's time on
        // by a day.
        await Read<UserResponse>(new BasicWebResponse(200, "{}", headers: [new("date", $"{evening.AddDays(1):R}")]));
        Assert.Equal(evening.AddDays(1), TimeUtils.ServerDateTime(), TimeSpan.FromHours(1));
    }

    [Fact]
    public async Task Messages_are_read_by_what_the_answer_says_it_is()
    {
        KeyValuePair<string, string>[] encoded = [new("Content-Type", "application/x-protobuf")];
        var message = new StringValue { Value = "Ann" };
        var bytes = message.ToByteArray();
        Assert.Equal(
            message,
            (await Read<StringValue>(new BasicWebResponse(200, bytes: bytes, headers: encoded))).ResponseValue
        );
        Assert.Equal("application/x-protobuf", _services.Requests[^1].Headers["Accept"]);
        // The message takes five bytes: a tag, a length and three letters. Cuts of one to four
        // bytes must fail; zero is left out because it is a valid empty message.
        for (var end = 1; end < bytes.Length; end++)
            Assert.False(
                (await Read<StringValue>(new BasicWebResponse(200, bytes: bytes[..end], headers: encoded))).IsSuccessful
            );
        // The bytes are whole, but UserResponse is no protobuf message.
        Assert.False(
            (await Read<UserResponse>(new BasicWebResponse(200, bytes: bytes, headers: encoded))).IsSuccessful
        );

        // Nothing set makes no bytes, but is another answer than none.
        Assert.Equal(new StringValue(), (await Read<StringValue>(new BasicWebResponse(200, ""))).ResponseValue);
        Assert.Null((await Read<StringValue>(new BasicWebResponse(304, ""))).ResponseValue);
    }

    [Fact]
    public async Task Paths_carry_whatever_they_are_given()
    {
        _services.Answer(200, "{}");
        _service.DeviceTokenParams["device_token"] = "a b";
        var request = Request("post_users_presence");
        request.Method = "users/presence";
        // The same name is given twice, and both values must arrive in their order.
        request.Parameters = new() { { "ids", "1,2" }, { "ids", "ü&" } };
        request.FetchType = "warm_launch";
        request.InjectDeviceTokenParams = true;
        request.AdditionalHeaders["accept"] = "text/plain";
        await _service.Send<EmptyResponse>(request, WebMethod.Post);
        var sent = _services.Requests[^1];
        // The request's own parameters come first, then the device token, then the fetch type.
        // Values are escaped as UTF-8: the comma becomes %2C, the ü %C3%BC and the space %20.
        Assert.Equal("hqx/users/presence?ids=1%2C2&ids=%C3%BC%26&device_token=a%20b&fetch_type=warm_launch", sent.Uri);
        // The header was given as "accept" and replaces the default "Accept", so names are
        // compared without regard to case.
        Assert.Equal(("text/plain", "Lexaloo/3.1"), (sent.Headers["Accept"], sent.Headers["User-Agent"]));
    }

    /// <summary>
    /// Yields the beginnings of the text, from one character to one short of the whole. "abc" gives
    /// "a" and "ab".
    /// </summary>
    private static IEnumerable<string> Cuts(string text) =>
        Enumerable.Range(1, text.Length - 1).Select(end => text[..end]);

    private static QSRRequest Request(string id, string? hash = null) =>
        new(id, "hqx_monolith", hash) { Service = "hqx", Method = id };

    private Task<ServiceClientResult<EmptyResponse>> Post(string path) =>
        _service.Send<EmptyResponse>(Request($"post_{path}"), WebMethod.Post);

    private static ServiceSession Session(long player, string token)
    {
        var session = new ServiceSession(null, new(player), default, default, null);
        session.SetPlayerId(new(player));
        session.SetToken(token, DateTime.MaxValue, TimeSpan.FromDays(7));
        return session;
    }

    /// <summary>
    /// Sends one request through a service of its own that knows only this answer. The recorded
    /// requests are copied to _services, so a test can look at them there.
    /// </summary>
    private async Task<ServiceClientResult<T>> Read<T>(IWebResponse response)
    {
        var services = new ScriptedServices().Answer(response);
        var result = await With(services).Send<T>(Request("get_games"), WebMethod.Get);
        _services.Requests.AddRange(services.Requests);
        return result;
    }

    /// <summary>
    /// The seed is fixed, so that random choices come out the same in each run.
    /// </summary>
    private QSRService With(ServiceClientBase services) =>
        new(
            services,
            new QSRServiceSettings { BundleName = "Lexaloo", BundleVersion = "3.1" },
            new DeviceInfoDefault(),
            _connection,
            _coordinator,
            _policies,
            new TelemetryHandleFactory(new InMemoryPreferences(), TimeProvider.System),
            _delays,
            new PlayerPatience(),
            new Random(7)
        );

    private sealed class Connection : NetStatusBase
    {
        private bool _isOnline;

        public override event EventHandler? StatusChanged;

        public override bool IsOnline => _isOnline;

        /// <summary>
        /// Raises the event even when the value stays the same, so listeners have to look at
        /// IsOnline.
        /// </summary>
        public void Set(bool isOnline)
        {
            _isOnline = isOnline;
            StatusChanged?.Invoke(this, EventArgs.Empty);
        }

        public override Task<bool> WaitForFirstCheck() => Task.FromResult(true);

        public override void StartPeriodicCheck() { }

        public override void StopPeriodicCheck() { }

        protected override void Dispose(bool disposing) { }
    }
}
