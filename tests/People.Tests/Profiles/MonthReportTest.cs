using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests.Profiles;

public sealed class MonthReportTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<Store.StoreUIManager>().AddFeaturesBeside<MyProfileViewModel>()
    );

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
        var played = _app.Clock.GetUtcNow().AddDays(-3).ToUnixTimeSeconds();
        // To whoever has just come, nothing but presents is news.
        _app.Get<UserManager>().CurrentUser!.CreatedAtTimestamp = played;
        _app.Backend.Do(call =>
        {
            for (var move = 1; move <= moves; move++)
                call.Data.Run(
                    $"""
                    insert into plays values (
                        {player.Value}, 1002, 7, {played}, {move * 5}, {"QUIZ,AT"}, 3, 1, 0, 2, 0, {""}
                    )
                    """
                );
        });
        // Older ones don't count.
        _app.Backend.Do(call =>
            call.Data.Run(
                $"insert into plays values ({player.Value}, 1002, 7, {played - 86400 * 40}, 90, {"OLD"}, 3, 1, 0, 2, 0, {""})"
            )
        );
        var experiments = _app.Get<ExvoManager>();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        Reports.Model.Periods.Clear();
        var stats = _app.Wait(Reports.FetchStats(StatsGranularity.month)!);
        _app.Run(1);
        var message = _app.Get<InboxManager>().GetMessage("ymiw_inbox_month");
        Assert.Equal((isTold, isTold), (stats is not null, message is not null));
        if (!isTold)
            return;
        Assert.Equal("Your December in words", message!.Title);
        Assert.True(_app.Wait(_app.Get<InboxScreenUIManager>().Popups.Single().ShouldShow()));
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
}
