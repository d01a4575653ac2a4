/*
 * Checks how ChallengesManager merges fetched answers, pushed progress messages and the passing of
 * time. Answer scripts the JSON for a named request, Tell dispatches a message as the back end
 * would push it, and Begin scripts the first two answers before it creates the manager and starts
 * to play. Tests then read the challenge map or collect the ids from ChallengesUpdatedEvent. Times
 * are offsets in seconds from the server clock, which the test app moves on with Run and Skip.
 */
using Lexaloo.Common.Events;
using Lexaloo.Common.Json;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Game;

public sealed class ChallengesManagerTest : IDisposable
{
    /// <summary>
    /// The request names serve twice: as keys for scripted answers and to pick the request whose
    /// answer is held back.
    /// </summary>
    private const string Classic = "get_users_challenges_classic";
    private const string Personal = "get_users_challenges_personal";

    /// <summary>
    /// Not readonly, since a restart replaces the app; Dispose then closes the one that is current.
    /// </summary>
    private TestApp _app = new(static table => table.AddAllBelowFeatures());

    private ChallengesManager Challenges => _app.Get<ChallengesManager>();

    /// <summary>
    /// Sorted, so that comparisons don't depend on the order of the map.
    /// </summary>
    private IEnumerable<int> Ids => Challenges.ChallengeMap.Keys.Order();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_fetch_replaces_only_its_own_challenges()
    {
        using var expected = new RecordedLog();
        // Weekly challenge 2 starts in an hour, which leaves 1 as the current one. Number 13 has
        // an unknown type: it is left out, but the rest of its answer still counts.
        Begin(
            [Weekly(1), Weekly(2, started: 3600)],
            [Daily(11, 0, 5), Daily(12, started: 90_000, goals: 0), new { id = 13, type = "FromTheNextVersion" }]
        );
        Assert.Equal([1, 2, 11, 12], Ids);
        Assert.Equal(1, Challenges.CurrentWeeklyChallenge?.Id);

        // The classic answer now calls number 1 a daily challenge, yet the one already held must
        // stay weekly. Number 12 is missing from the personal answer and goes, while 11 stays.
        Answer(Classic, Weekly(2), Daily(1));
        Answer(Personal, Daily(11, 3, 5));
        Challenges.FetchChallenges(ChallengePollType.Debug, force: true);
        _app.Run(1);
        Assert.Equal([1, 2, 11], Ids);
        Assert.Equal(ChallengeType.Weekly, Challenges.GetChallengeById(1)!.Type);
    }

    [Fact]
    public void What_the_player_has_seen_survives_progress_and_a_restart()
    {
        using var expected = new RecordedLog();
        Begin([Weekly(1)], [Daily(11, 0, 5)]);
        var daily = Assert.IsType<PersonalChallengeModel>(Challenges.GetChallengeById(11));
        Assert.Equal((true, true), (daily.HasNewGoals, daily.Progress![0].LocalState.IsPendingInSession));
        daily.Progress[0].MarkSeen();
        Tell(Daily(11, 5, 5), "challenge_progression");
        // The model fetched before the message is read again, so progress has to arrive in that
        // same object. The goal stays seen although its progress went from 0 to 5.
        Assert.Equal((5, 1, false), (daily.Progress[0].Progress, daily.NumGoalsCompleted.Value, daily.HasNewGoals));
        Assert.True(daily.IsCompleted.Value);

        _app = _app.Restart();
        // Both requests get no usable answer after the restart, so what is found below must come
        // from what the app had stored.
        _app.Answers.Answer(Classic, _ => (0, ""));
        _app.Answers.Answer(Personal, _ => (0, ""));
        _ = Challenges;
        _app.Play();
        daily = Assert.IsType<PersonalChallengeModel>(Challenges.GetChallengeById(11));
        Assert.Equal((5, false, true), (daily.Progress![0].Progress, daily.HasNewGoals, daily.IsCompleted.Value));
        Assert.Equal(1, Challenges.CurrentWeeklyChallenge?.Id);
    }

    [Theory]
    [InlineData(11, "", "challenge_progression", 4)]
    [InlineData(11, "", "challenge_left", 0)]
    [InlineData(11, "AnotherEdition", "challenge_progression", 0)]
    [InlineData(12, "", "challenge_progression", 0)]
    public void Progress_counts_for_known_challenges_of_this_edition(int id, string edition, string news, int progress)
    {
        Begin([], [Daily(11, 0, 5)]);
        // The message says 4 of 5. Just the first row has a known id, a fitting edition and news
        // of progress; in the others 11 keeps its 0, and the unknown 12 is not added to the map.
        Tell(Daily(id, 4, 5, edition: edition), news);
        Assert.Equal([11], Ids);
        Assert.Equal(progress, Challenges.GetChallengeById(11)!.TotalProgress());
    }

    [Fact]
    public void Messages_that_come_together_are_told_at_once()
    {
        Begin([Weekly(1)], [Daily(11, 0, 5), Daily(12, 0, 5)]);
        var heard = new Heard<ChallengesUpdatedEvent>();
        Tell(Daily(11, 1, 5), "challenge_progression");
        Tell(Daily(12, 2, 5), "challenge_progression");
        Tell(Daily(11, 3, 5), "challenge_progression");
        _app.Run(1);
        Tell(Daily(12, 4, 5), "challenge_progression");
        _app.Run(1);
        // The first three messages make one event, which names 11 once although it was told twice.
        // The message after a second of running makes an event of its own.
        Assert.Equal(["11 12", "12"], heard.Events.Select(static news => string.Join(' ', news.ChallengesIds)));
    }

    [Fact]
    public void An_answer_from_before_a_move_takes_no_progress_back()
    {
        Begin([], [Daily(11, 0, 5)]);
        var asked = 0;
        // The first answer overlaps with a move: the message with 4 arrives while the request is
        // being answered, and the answer itself still says 0. A second request is expected, and
        // that one says 4.
        _app.Answers.Answer(Personal, _ =>
        {
            var isOld = asked++ == 0;
            if (isOld)
                Tell(Daily(11, 4, 5), "challenge_progression");
            return (200, Text(Daily(11, isOld ? 0 : 4, 5)));
        });
        // Starts at the right value and drops if an update event ever shows less, so even a brief
        // step back is caught.
        var least = 4;
        var heard = new Heard<ChallengesUpdatedEvent>(_ =>
            least = Math.Min(least, Challenges.GetChallengeById(11)!.TotalProgress())
        );
        var fetch = Challenges.FetchPersonalChallenges(ChallengePollType.Debug, force: true);
        _app.Until(() => fetch.IsCompleted);
        // Nothing reads the listener after its creation, so the garbage collector could take it
        // while events are still due. This keeps it reachable up to here.
        GC.KeepAlive(heard);
        Assert.Equal((4, 4, 2), (least, Challenges.GetChallengeById(11)!.TotalProgress(), asked));
    }

    [Fact]
    public void An_answer_that_comes_after_that_to_a_later_question_takes_nothing_back()
    {
        Begin([], []);
        var late = new TaskCompletionSource();
        // Holds back the answer to the classic request until the test releases it; other requests
        // are answered without delay.
        _app.Answers.Held = request => request.RequestId == Classic ? late.Task : Task.CompletedTask;
        Answer(Classic, Weekly(1, ends: 100));
        var first = Challenges.FetchClassicChallenges(ChallengePollType.Debug, force: true);
        // This later question is answered first, with a later end for number 1 and with number 2
        // as well. The held answer knows neither, so it would show if it were applied afterwards.
        Answer("get_users_challenges_by_type", Weekly(1, ends: 200), Weekly(2));
        var second = Challenges.FetchClassicChallengesByType(
            ChallengePollType.Debug,
            [ChallengeType.Weekly],
            shouldPrune: true,
            force: true
        );
        _app.Until(() => second.IsCompleted);
        var end = Challenges.GetChallengeById(1)!.EndedAtTimestamp;
        late.SetResult();
        _app.Until(() => first.IsCompleted);
        Assert.Equal([1, 2], Ids);
        Assert.Equal(end, Challenges.GetChallengeById(1)!.EndedAtTimestamp);
    }

    [Fact]
    public void Who_needs_the_latest_gets_an_answer_to_what_was_asked_after_him()
    {
        Begin([], []);
        var late = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == Classic ? late.Task : Task.CompletedTask;
        _ = Challenges.FetchClassicChallenges(ChallengePollType.Debug, force: true);
        Answer(Classic, Weekly(1));
        // All three ask after the held request went out, so its answer may be too old for them.
        // One further request has to serve them together.
        var fetches = Enumerable
            .Range(0, 3)
            .Select(_ => Challenges.FetchClassicChallenges(ChallengePollType.Debug, force: true))
            .ToArray();
        // Forgets the requests made so far, so that the check below counts those sent after the
        // release.
        _app.Answers.Asked.Clear();
        late.SetResult();
        _app.Until(() => fetches.All(static fetch => fetch.IsCompleted));
        Assert.Equal([1], Ids);
        Assert.Single(_app.Answers.Asked);
    }

    [Fact]
    public void Who_needs_the_latest_gets_it_though_the_question_before_his_broke_down()
    {
        Begin([], []);
        var late = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == Classic ? late.Task : Task.CompletedTask;
        var broken = Challenges.FetchClassicChallenges(ChallengePollType.Debug, force: true);
        var latest = Challenges.FetchClassicChallenges(ChallengePollType.Debug, force: true);
        Answer(Classic, Weekly(1));
        // Makes the first request end in an exception instead of an answer. The one waiting behind
        // it must go out nevertheless.
        late.SetException(new IOException("The disk is full."));
        _app.Until(() => broken.IsFaulted && latest.IsCompleted);
        Assert.Equal([1], Ids);
    }

    [Fact]
    public void Who_asks_what_is_being_asked_already_gets_the_same_answer()
    {
        Begin([], []);
        Answer("get_users_challenges_future", Weekly(5, started: 90));
        // Three equal questions without force, asked before an answer has come: each caller must
        // end up with number 5.
        var answers = Enumerable
            .Range(0, 3)
            .Select(_ =>
                Challenges.FetchFutureChallenges(ChallengePollType.EventCarousel, [ChallengeType.Weekly], 1, [])
            )
            .ToArray();
        _app.Until(() => answers.All(static answer => answer.IsCompleted));
        Assert.All(answers, static answer => Assert.Equal(5, Assert.Single(answer.Result).Id));
    }

    [Fact]
    public void A_challenge_that_ends_makes_room_for_the_next()
    {
        Begin([Weekly(1, ends: 100), Weekly(2, started: 50)], [Daily(11, ends: 100)]);
        var changed = new List<int>();
        var heard = new Heard<ChallengesUpdatedEvent>(e => changed.AddRange(e.ChallengesIds));
        // About a minute in, number 2 has passed its start at 50 seconds, and number 1 still runs
        // until 100, so 2 alone has changed.
        _app.Skip(TimeSpan.FromSeconds(60));
        Assert.Equal([2], changed);

        // Scripted before the next skip, because the manager asks for weekly challenges by itself
        // once number 1 has ended.
        Answer("get_users_challenges_by_type", Weekly(2), Weekly(3));
        _app.Skip(TimeSpan.FromSeconds(50));
        _app.Run(1);
        GC.KeepAlive(heard);
        // Number 1 is gone after its end, while the ended daily 11 stays in the map and is just
        // announced as changed.
        Assert.Equal([2, 3, 11], Ids);
        Assert.Contains(11, changed);
    }

    /// <summary>The back end tells the time, and the machine may have slept.</summary>
    [Fact]
    public void A_challenge_begins_and_ends_by_the_clock_even_if_that_is_set()
    {
        Begin([Weekly(1), Weekly(2, started: 3600)], []);
        var changed = new List<int>();
        var heard = new Heard<ChallengesUpdatedEvent>(e => changed.AddRange(e.ChallengesIds));
        // Two hours forward take number 2 past its start at 3600 seconds, and two hours back put
        // it before that again. The app does not run in between, so the changes must be told from
        // within these calls.
        TimeUtils.ProcessServerDate(TimeUtils.ServerDateTime().AddHours(2));
        TimeUtils.ProcessServerDate(TimeUtils.ServerDateTime().AddHours(-2));
        GC.KeepAlive(heard);
        // What runs again is asked for once more.
        Assert.Equal([2, 2, 1, 2], changed);
    }

    [Fact]
    public void What_could_not_be_fetched_comes_when_the_line_is_back()
    {
        using var expected = new RecordedLog();
        _app.Answers.Answer(Classic, _ => (0, ""));
        _app.Answers.Answer(Personal, _ => (0, ""));
        _ = Challenges;
        _app.Play();
        _app.Run(1);
        Assert.Empty(Ids);
        // The new answers are put in place while the app is offline, since going online is what
        // makes the manager ask again without a call from the test.
        _app.IsOnline.Value = false;
        Answer(Classic, Weekly(1));
        Answer(Personal, Daily(11));
        _app.IsOnline.Value = true;
        _app.Run(1);
        Assert.Equal([1, 11], Ids);
    }

    /// <summary>What there is then is asked for: the clock may have been set back, too.</summary>
    [Fact]
    public void A_message_that_an_answer_has_overtaken_undoes_nothing()
    {
        // The map holds stamp 2 with progress 3, so the message with stamp 1 is older and its 2
        // may not be taken. The manager asks for the challenge by id instead and accepts the 4 it
        // gets, although that carries stamp 1 too.
        Begin([], [Daily(2, progress: 3)]);
        Answer("get_users_challenges_by_id", Daily(1, progress: 4));
        Tell(Daily(1, progress: 2), "challenge_progression");
        _app.Run(1);
        Assert.Equal(4, Challenges.GetChallengeById(11)!.Progress![0].Progress);

        // Hides the outer Daily: the id is fixed at 11 and the goal at 5, and the stamp that
        // decides the order is added.
        static JObject Daily(int updated, int progress) =>
            new(JObject.FromObject(ChallengesManagerTest.Daily(11, progress, goals: 5))) { ["updated_at"] = updated };
    }

    [Theory]
    [InlineData(200, true)]
    [InlineData(500, false)]
    public void Only_an_answer_makes_the_player_leave_the_weekly_challenge(int status, bool hasLeft)
    {
        using var expected = new RecordedLog();
        Begin([Weekly(1)], []);
        // The text says "OUT" for both statuses, so the status alone decides whether the player
        // has left and the challenge disappears.
        _app.Answers.Answer("put_challenges_opt_out", _ =>
            (status, """{"challenges":[],"challenge_types":{"WeeklyChallenge":"OUT"}}""")
        );
        var choice = Challenges.OptOut(ChallengeType.Weekly);
        _app.Until(() => choice.IsCompleted);
        Assert.Equal((hasLeft, hasLeft), (Challenges.WeeklyChallengeOptedOut, !Ids.Any()));
    }

    /// <summary>
    /// The answers have to be scripted before play begins, because that is when the manager first
    /// asks. The second of running lets both answers arrive.
    /// </summary>
    private void Begin(object[] classic, object[] personal)
    {
        Answer(Classic, classic);
        Answer(Personal, personal);
        _ = Challenges;
        _app.Play();
        _app.Run(1);
    }

    private void Answer(string request, params object[] challenges) => _app.Answers.Answer(request, Text(challenges));

    private static string Text(params object[] challenges) =>
        $"{new JObject { ["challenges"] = JArray.FromObject(challenges) }}";

    /// <summary>
    /// The message passes through the app's own JSON reader and is dispatched at once, so a test
    /// can read the new progress right after this call.
    /// </summary>
    private void Tell(object challenge, string news)
    {
        var text = new JObject { ["event"] = news, ["challenge"] = JObject.FromObject(challenge) };
        GameEventBus.Instance.Dispatch(
            new ChallengeProgressedHubletEvent(
                LexaJsonSerializer.ReadResponse<ChallengeHubletProgressResponse>($"{text}")!
            )
        );
    }

    /// <summary>
    /// By default the challenge began a minute ago and runs for almost 28 hours more, so it
    /// outlasts the skips in these tests. It has no progress entries.
    /// </summary>
    private static object Weekly(int id, int started = -60, int ends = 100_000) =>
        Challenge(id, "WeeklyChallenge", started, ends, "", []);

    /// <summary>
    /// Completion follows from the numbers: 5 of 5 is completed, and so is a challenge with 0 goals
    /// from the start.
    /// </summary>
    private static object Daily(
        int id,
        int progress = 0,
        int goals = 1,
        int started = -60,
        int ends = 100_000,
        string edition = ""
    ) =>
        Challenge(
            id,
            "PersonalDailyGoalChallenge",
            started,
            ends,
            edition,
            new
            {
                type = "words",
                progress,
                goal_value = goals,
                completed = progress >= goals,
            }
        );

    /// <summary>
    /// The offsets are added to the server time at the moment of the call, so the same offset used
    /// after a skip means a later time. The edition becomes the key of the minimum versions.
    /// </summary>
    private static object Challenge(
        int id,
        string type,
        int started,
        int ends,
        string edition,
        params object[] progress
    ) =>
        new
        {
            id,
            type,
            status = "Published",
            started_at = TimeUtils.ServerUnix() + started,
            ended_at = TimeUtils.ServerUnix() + ends,
            min_versions = new Dictionary<string, float> { [edition] = 0 },
            progress,
        };
}
