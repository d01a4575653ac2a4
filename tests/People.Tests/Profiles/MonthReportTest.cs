/*
 * Writes plays straight into the back end's table and follows them through the fetched stats to
 * the inbox message and the report screen. The tests share one app and one preparation: the
 * DialogRoot object first, then the YourMonthInWordsUIManager, then the sign-in. Play adds the
 * rows, and their number and date decide whether a report is due. Times come from the app's clock,
 * so a month passes only when a test advances it.
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Profiles;

public sealed class MonthReportTest : IDisposable
{
    /// <summary>
    /// Not readonly, as the test of several months puts the app returned by Restart in its place.
    /// </summary>
    private TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<Store.StoreUIManager>().AddFeaturesBeside<MyProfileViewModel>()
    );

    /// <summary>
    /// Looked up at each use, so that it belongs to the app that the field holds at that moment.
    /// </summary>
    private YourMonthInWordsManager Reports => _app.Get<YourMonthInWordsManager>();

    public void Dispose() => _app.Dispose();

    /// <summary>The clock stands at the beginning of January.</summary>
    [Theory]
    [InlineData(9, false)]
    [InlineData(12, true)]
    public void Whoever_played_enough_in_the_month_before_finds_its_figures_in_the_inbox(int moves, bool isTold)
    {
        _ = new Lightbox.SceneObject("DialogRoot", box: false);
        _ = _app.Get<YourMonthInWordsUIManager>();
        var player = _app.Play();
        // Three days before the beginning of January lies in December, the month that the title
        // names below.
        var time = _app.Clock.GetUtcNow().AddDays(-3);
        var played = time.ToUnixTimeSeconds();
        // To whoever has just come, nothing but presents is news.
        _app.Get<UserManager>().CurrentUser!.CreatedAtTimestamp = played;
        // Move n scores 5n, so twelve moves make 5 + 10 + ... + 60 = 390. The row added next lies
        // 40 days further back and would raise the sum by its 90 if it counted.
        Play(player, moves, time);
        // Older ones don't count.
        _app.Backend.Do(call =>
            call.Data.Run(
                $"insert into plays values ({player.Value}, 1002, 7, {played - 86400 * 40}, 90, {"OLD"}, 3, 1, 0, 2, 0, {""})"
            )
        );
        var experiments = _app.Get<ExvoManager>();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        // Empties the model, so that the checks rest on the fetch that follows.
        Reports.Model.Periods.Clear();
        var stats = _app.Wait(Reports.FetchStats(StatsGranularity.month)!);
        _app.Run(1);
        var message = _app.Get<InboxManager>().GetMessage("ymiw_inbox_month");
        // Stats and message come together or not at all: nine moves give neither, twelve give
        // both.
        Assert.Equal((isTold, isTold), (stats is not null, message is not null));
        if (!isTold)
            return;
        Assert.Equal("Your December in words", message!.Title);
        // The message was got before the language changes, so its title must not be a text fixed
        // at that time.
        _app.Kit<LocalizationManager>().ChooseLanguage(LocaleCode.DE);
        Assert.Equal("Dein Dezember in Wörtern", message.Title);
        _app.Kit<LocalizationManager>().ChooseLanguage(LocaleCode.EN);
        Assert.True(_app.Wait(_app.Get<InboxScreenUIManager>().Popups.Single().ShouldShow()));
        // Moves 6 to 12 score 30 or more, which makes 7, and moves 10 to 12 score 50 or more,
        // which makes 3. QUIZ is in all twelve plays.
        Assert.Equal(
            (12u, 390u, 7u, 3u, 12u, 24u, 36u, "QUIZ", 60u),
            (
                stats!.TotalMoves,
                stats.TotalScore,
                stats.Num30PointMoves,
                stats.Num50PointMoves,
                stats.TotalJqxzWords,
                stats.PlayedDw,
                stats.DailyTileDistance,
                stats.LongestWord,
                stats.BestScoringWord.Score
            )
        );
        _ = _app.Get<YourMonthInWordsUIManager>().ShowReportScreen(StatsGranularity.month, "test");
        _app.Until(() => _app.Stage.HasText("your best move") && _app.Stage.HasText("390"));
    }

    /// <summary>Each of them in the place of the last one.</summary>
    [Fact]
    public void The_report_of_each_month_is_news()
    {
        const string id = "ymiw_inbox_month";
        // A round plays in the current month, moves on by a month and restarts, so the report
        // shows in the next round. The first round has none to check, hence the empty name.
        foreach (var month in (string[])["", "January", "February"])
        {
            _ = new Lightbox.SceneObject("DialogRoot", box: false);
            _ = _app.Get<YourMonthInWordsUIManager>();
            var inbox = _app.Get<InboxScreenUIManager>();
            var player = _app.Play();
            if (month.Length > 0)
            {
                _app.Until(() => _app.Get<InboxManager>().GetMessage(id)?.Title == $"Your {month} in words");
                _app.Run(1);
                // The id is the same for all months, so in the February round this fails if the
                // mark set for January still holds.
                Assert.False(inbox.HasMessageBeenSeen(id));
                var banner = inbox.Popups.Single();
                Assert.True(_app.Wait(banner.ShouldShow()));
                _ = banner.Show();
                inbox.MarkMessageAsSeen(id);
                _app.Run(10);
                // The seen mark has to leave the device before the restart, or the next round
                // would prove nothing about it.
                _app.Until(() => !_app.Get<RemoteStorageManager>().HasSomethingToSend);
            }
            Play(player, moves: 12, _app.Clock.GetUtcNow());
            // Advance takes a span, so the calendar month is turned into one: 31 days from a date
            // in January.
            _app.Clock.Advance(_app.Clock.GetUtcNow().AddMonths(1) - _app.Clock.GetUtcNow());
            _app = _app.Restart();
        }
    }

    /// <summary>The year asks for more moves than a month.</summary>
    [Theory]
    [InlineData(12, false)]
    [InlineData(60, true)]
    public void A_year_is_announced_only_if_there_is_a_report_of_it(int moves, bool isTold)
    {
        _ = new Lightbox.SceneObject("DialogRoot", box: false);
        var screens = _app.Get<YourMonthInWordsUIManager>();
        Play(_app.Play(), moves, _app.Clock.GetUtcNow().AddDays(-3));
        Reports.Model.Periods.Clear();
        // Even twelve moves bring stats for the year, so having them isn't enough for a report to
        // be available.
        Assert.NotNull(_app.Wait(Reports.FetchStats(StatsGranularity.year)!));
        _app.Run(1);
        Assert.Equal(
            (isTold, isTold),
            (
                Reports.IsStatsAvailable(StatsGranularity.year),
                _app.Get<InboxManager>().GetMessage("ymiw_inbox_year") is not null
            )
        );
        _ = screens.ShowReportScreen(StatsGranularity.year, "test");
        // With 12 moves the text must appear, with 60 it must be absent. Asking for a dialog as
        // well keeps the second case from passing before the screen has opened.
        _app.Until(() => _app.Stage.HasText("No report yet") != isTold && _app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Nobody_is_told_that_he_has_played_too_little_before_it_is_known()
    {
        using var expected = new RecordedLog();
        _ = new Lightbox.SceneObject("DialogRoot", box: false);
        // Loses only the request for the stats, so the sign-in and the rest go on as usual.
        _app.Answers.Lost = static request =>
            request.RequestId == "get_your_month_in_words_stats" ? Loss.Request : Loss.Nothing;
        var screens = _app.Get<YourMonthInWordsUIManager>();
        Play(_app.Play(), moves: 12, _app.Clock.GetUtcNow().AddDays(-3));
        _ = screens.ShowReportScreen(StatsGranularity.month, "test");
        // Waits for either text, so that the wrong one fails at the next line instead of running
        // out the wait.
        _app.Until(() => _app.Stage.HasText("That didn’t work") || _app.Stage.HasText("No report yet"));
        Assert.False(_app.Stage.HasText("No report yet"));
    }

    /// <summary>
    /// Adds plays at one and the same time with scores 5, 10, 15 and so on, each with the words
    /// QUIZ and AT.
    /// </summary>
    private void Play(HqxId player, int moves, DateTimeOffset time)
    {
        _app.Backend.Do(call =>
        {
            for (var move = 1; move <= moves; move++)
                call.Data.Run(
                    $"""
                    insert into plays values (
                        {player.Value}, 1002, 7, {time.ToUnixTimeSeconds()}, {move
                        * 5}, {"QUIZ,AT"}, 3, 1, 0, 2, 0, {""}
                    )
                    """
                );
        });
    }
}
