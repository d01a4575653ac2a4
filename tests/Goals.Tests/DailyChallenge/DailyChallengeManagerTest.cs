/*
 * Plays the daily challenge's boards while requests are lost, answers held back, the day turned or
 * the app restarted. Begin starts the app and waits for a board; Play lets a bot find a word for
 * the next board, commits it and returns its points for comparison. A word counts locally at once,
 * and HasSomethingToSend stays true until it has been delivered, so tests wait for that before
 * they check what the backend made of it. Restart returns another app that must go into the field,
 * because the properties and helpers read it from there.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Goals;

public sealed class DailyChallengeManagerTest : IDisposable
{
    /// <summary>
    /// Replaced by tests that restart, hence not readonly.
    /// </summary>
    private TestApp _app = Make();

    private DailyChallengeManager Challenge => _app.Get<DailyChallengeManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_word_counts_once_though_its_answers_are_lost_and_the_app_ends()
    {
        Begin();
        var left = Challenge.FreeBoardsRemaining.Value;
        _app.Answers.Lost = static request =>
            request.RequestId == "post_daily_challenges_move" ? Loss.Answer : Loss.Nothing;
        var board = Challenge.NextGame!.BoardId;
        var points = Play();
        // The word counts at once, before any answer has come.
        Assert.Equal((points, left - 1), (Challenge.Points, Challenge.FreeBoardsRemaining.Value));
        _app.Run(5);
        Assert.True(Challenge.HasSomethingToSend);

        _app = _app.Restart();
        Begin();
        _app.Until(() => !Challenge.HasSomethingToSend);
        // The word was sent again after the restart. Counted twice, the progress would be double
        // the points.
        Assert.Equal(points, Challenge.CurrentChallenge!.Progress![0].Progress);
        Assert.Equal(points, Challenge.Points);
        Assert.DoesNotContain(Challenge.DailyChallengeGames, game => game.BoardId == board);
        Assert.Equal(left - 1, Challenge.FreeBoardsRemaining.Value);
    }

    [Fact]
    public void What_was_played_on_another_device_first_counts_in_the_place_of_the_own_word()
    {
        // Gives the dialog awaited at the end of this test a place to appear.
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<DailyChallengeUIManager>();
        Begin();
        var board = Challenge.NextGame!;
        // Here the requests themselves are lost, not just the answers, so the backend doesn't hear
        // of the own word and the other one gets there first.
        _app.Answers.Lost = static _ => Loss.Request;
        var points = Play();
        _app.Run(1);
        Assert.Equal(points, Challenge.Points);
        _app.Answers.Lost = null;
        var elsewhere = new Bot();
        // Keeps the bot to weak words, so that the other device's word scores less than the own
        // one and the two totals can be told apart.
        elsewhere.AddRule(new ScoreWithinPercentileRule(0, 20));
        var word = DailyChallengeMoveCreateParams.Create(Think(board.GameModel, elsewhere).Move);
        // Goes through a service of its own, past the app's manager, which therefore knows nothing
        // of this word yet.
        _app.Wait(new DailyChallengeService(_app.Kit<IQSRService>()).SendDailyChallengeMove(board.BoardId, word));
        _app.Run(6);
        _app.Until(() => !Challenge.HasSomethingToSend);
        Assert.True(word.Points < points);
        // The own word has given way: the points go down to those of the word that arrived first.
        Assert.Equal(word.Points, Challenge.Points);
        _app.Until(() => _app.Stage.Has("StandardDialog/Body"));
        Assert.Equal($"Not all of your words counted. Points today: {word.Points}", _app.Stage.Text("Body"));
    }

    [Fact]
    public void Boards_that_were_played_on_another_device_leave_as_soon_as_that_is_told()
    {
        Begin();
        var board = Challenge.NextGame!;
        var word = DailyChallengeMoveCreateParams.Create(Think(board.GameModel, new Bot()).Move);
        _app.Wait(new DailyChallengeService(_app.Kit<IQSRService>()).SendDailyChallengeMove(board.BoardId, word));
        // Still 10, as the word was sent past the manager; the fetch below brings the news and
        // takes the board away.
        Assert.Equal(10, Challenge.FreeBoardsRemaining.Value);
        _app.Get<ChallengesManager>().FetchChallenges(ChallengePollType.Debug, force: true);
        _app.Until(() => Challenge.FreeBoardsRemaining.Value == 9);
        Assert.Equal((word.Points, false), (Challenge.Points, Challenge.NextGame == board));
    }

    [Fact]
    public void What_was_asked_for_before_a_word_takes_none_of_its_points()
    {
        Begin();
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request =>
            request.RequestId.StartsWith("get_users_challenges", StringComparison.Ordinal)
                ? answer.Task
                : Task.CompletedTask;
        // The order is what matters: this fetch is asked for first, then the word is played and
        // delivered, and only then is the fetch's answer let through. If it simply overwrote the
        // progress, the word's points would vanish.
        var fetch = _app.Get<ChallengesManager>().FetchClassicChallenges(ChallengePollType.Debug, force: true);
        _app.Run(1);
        var points = Play();
        _app.Until(() => !Challenge.HasSomethingToSend);
        answer.SetResult();
        _app.Wait(fetch);
        Assert.Equal(points, Challenge.CurrentChallenge!.Progress![0].Progress);
    }

    [Fact]
    public void Boards_for_a_scene_stay_though_an_older_answer_comes_after_it()
    {
        Begin();
        var older = new TaskCompletionSource();
        _app.Answers.Held = request =>
        {
            if (request.RequestId != "get_daily_challenges_game")
                return Task.CompletedTask;
            // Holds back one request only; the hook clears itself, so the later fetch for boards
            // goes through.
            _app.Answers.Held = null;
            return older.Task;
        };
        // Provokes the older request for boards, the one that is held.
        GameEventBus.Instance.Dispatch(new UserLocaleChangedEvent());
        _app.Run(1);
        var player = _app.Get<UserManager>().CurrentUserId;
        // Tells the backend directly that a scene was seen, which brings two more boards: 10
        // become 12. The older answer must not set that back.
        _app.Backend.Do(call => call.Tell(new SceneSeen(player, WatchToEarnSurfacingPoint.DailyChallenge)));
        var fetch = Challenge.FetchDailyChallengeGame();
        _app.Run(1);
        older.SetResult();
        Assert.True(_app.Wait(fetch));
        _app.Run(1);
        Assert.Equal(12, Challenge.FreeBoardsRemaining.Value);
    }

    [Fact]
    public void What_the_player_tells_of_himself_stays_though_boards_come_that_were_asked_for_before()
    {
        var answer = new TaskCompletionSource();
        // Begin can't be used here, since it waits for a board and the boards are being held. The
        // manager is created and the hook set before Play, so that the first request is caught.
        _ = Challenge;
        _app.Answers.Held = request =>
            request.RequestId == "get_daily_challenges_game" ? answer.Task : Task.CompletedTask;
        _app.Play();
        var self = _app.Get<UserManager>();
        _app.Until(() => self.CurrentUser?.Profile is not null);
        _app.Run(1);
        var name = new Dictionary<string, object?> { ["first_name"] = "Maya" };
        _app.Wait(_app.Get<ProfileManager>().UpdateProfile(self.CurrentUser!.Profile!, name));
        answer.SetResult();
        _app.Until(() => Challenge.NextGame is not null);
        // The boards were asked for before the name was changed, and their late answer must not
        // bring the old name back.
        Assert.Equal("Maya", self.CurrentUser!.Profile!.FirstName);
    }

    [Fact]
    public void A_box_that_was_won_without_a_connection_is_there_on_the_next_day()
    {
        Begin();
        // The backend gets none of the words, so the challenge is complete on the device alone
        // until the next day.
        _app.Answers.Lost = static request =>
            request.RequestId == "post_daily_challenges_move" ? Loss.Request : Loss.Nothing;
        while (!Challenge.IsChallengeComplete)
            Play();
        _app.Run(1);
        _app.Clock.Advance(TimeSpan.FromDays(1));
        _app = _app.Restart();
        Begin();
        // At the start the new day's challenge wasn't known yet.
        _app.Run(6);
        _app.Until(() => !Challenge.HasSomethingToSend);
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => Challenge.GetDailyChallengeMysteryBox() is not null);
        // The words delivered late belong to the day before: they bring its box but no points for
        // today.
        Assert.Equal(0, Challenge.Points);
    }

    [Fact]
    public void New_boards_lie_there_as_soon_as_the_day_turns()
    {
        Begin();
        Play();
        _app.Until(() => !Challenge.HasSomethingToSend);
        // ToList is needed: a lazy query would run after the day has turned and compare the new
        // boards with themselves.
        var old = Challenge.DailyChallengeGames.Select(game => game.GameModel.Id).ToList();
        _app.Clock.Advance(TimeSpan.FromDays(1));
        _app.Until(() => Challenge.FreeBoardsRemaining.Value == 10);
        Assert.Equal((0, 1), (Challenge.Points, Challenge.BoardIndex));
        Assert.DoesNotContain(Challenge.DailyChallengeGames, game => old.Contains(game.GameModel.Id));
    }

    /// <summary>
    /// Each case gives the number of words played, whether the reminder is switched off again, and
    /// how the notice begins. Without a word the boards are named, after one word the box; with the
    /// challenge complete or the reminder off, null means no notice.
    /// </summary>
    [Theory]
    [InlineData(0, false, "Today’s boards are waiting")]
    [InlineData(1, false, "Your box is still waiting")]
    [InlineData(10, false, null)]
    [InlineData(0, true, null)]
    public void Whoever_wants_it_is_reminded_half_a_day_before_the_boards_go(int words, bool changesMind, string? told)
    {
        // The device's clock may be wrong.
        TimeUtil.Clock = new TurnedClock(_app.Clock, TimeSpan.FromHours(3));
        _app.Get<BriskoPushNotification>().AreAllowed = true;
        _ = _app.Get<DailyChallengeUIManager>();
        Begin();
        // Goes to the turn of the day, so that the reminder is tried with a whole fresh day ahead.
        _app.Clock.Advance(TimeSpan.FromSeconds(Challenge.TimeLeft));
        _app.Until(() => Challenge.TimeLeft > 0 && Challenge.NextGame is not null);
        var settings = _app.Get<SettingsManager>();
        settings.SetSettingEnabled(SettingsListItem.DailyChallengeNotifs, true);
        // Switching off has to take back what switching on has already arranged.
        if (changesMind)
            settings.SetSettingEnabled(SettingsListItem.DailyChallengeNotifs, false);
        // Stops early once the challenge is complete, so 10 is an upper bound.
        while (words-- > 0 && !Challenge.IsChallengeComplete)
            Play();
        _app.Until(() => !Challenge.HasSomethingToSend);
        _app.Stage.Desktop.Leave();
        // TimeLeft is in seconds. With 20 hours left, this would skip 8 and land exactly 12 hours
        // before the end.
        _app.Skip(TimeSpan.FromSeconds(Challenge.TimeLeft) - TimeSpan.FromHours(12));
        _app.Run(1);
        Assert.Equal(told is null ? 0 : 1, _app.Stage.Desktop.Notices.Count);
        if (told is not null)
            Assert.StartsWith(told, _app.Stage.Desktop.Notices[0].Text, StringComparison.Ordinal);
    }

    private static TestApp Make() =>
        new(table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<Board.GameUIManager>()
                .AddFeaturesBeside<Store.StoreUIManager>()
                .AddFeaturesBeside<DailyChallengeManager>()
        );

    private void Begin()
    {
        _ = (Challenge, _app.Get<EconomyManager>());
        _app.Play();
        _app.Until(() => Challenge.NextGame is not null);
    }

    /// <returns>What the word makes.</returns>
    private int Play()
    {
        // Needs a next board, so Begin must have run and the day's boards mustn't be used up.
        var (move, simulation) = Think(Challenge.NextGame!.GameModel, new Bot());
        _app.Get<MovesManager>().CommitNormalMove(move, simulation, sendGameOverMove: false);
        // Taken from the move and not from the challenge, which gives tests a figure to check the
        // challenge against.
        return move.Points;
    }

    /// <summary>
    /// Finds a word without committing it, so it also serves for words sent as another device. The
    /// move comes with the simulation it was worked out on, because committing takes both.
    /// </summary>
    private (MoveData Move, GameSimulation Simulation) Think(GameModel game, Bot bot)
    {
        var simulation = _app.Wait(_app.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: false))!;
        // The fixed seed makes the random choices the same in each run.
        return (bot.PlayTurn(simulation, game.LocalPlayer!.HqxId, new Random(1)), simulation);
    }
}
