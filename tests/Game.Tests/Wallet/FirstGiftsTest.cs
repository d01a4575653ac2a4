/*
 * Tests that a new player's first gifts, 100 coins and 3 hindsights, arrive once although requests
 * for them fail or an older answer comes in late. Both tests lose the grant requests for a while,
 * let them through again and wait until the Outbox is empty. Time moves only by Run and Until.
 */
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class FirstGiftsTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures());

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    /// <summary>
    /// A lost request never reaches the back end, while with a lost answer the gift is already
    /// given. The repeated request must then not give it twice, which the exact 100 and 3 would
    /// show.
    /// </summary>
    [Theory]
    [InlineData(Loss.Request)]
    [InlineData(Loss.Answer)]
    public void A_newcomer_has_them_once_in_his_first_minute_though_the_line_was_bad(Loss loss)
    {
        var economy = _app.Get<EconomyManager>();
        _app.Answers.Lost = request => request.RequestId == "post_packages_grant" ? loss : Loss.Nothing;
        _app.Play();
        _app.Until(() => _app.Get<Outbox>().HasSomethingToSend);
        _app.Run(seconds: 10);
        _app.Answers.Lost = null;
        _app.Run(seconds: 30);
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        _app.Until(() =>
            (economy.CoinBalance, economy.GetRemainingUses(EconomyManager.StoreHindsightProductId)) == (100, 3)
        );
    }

    [Fact]
    public void They_stay_though_an_answer_from_before_them_comes_after_them()
    {
        var economy = _app.Get<EconomyManager>();
        var older = new TaskCompletionSource();
        _app.Answers.Lost = static request => request.RequestId == "post_packages_grant" ? Loss.Request : Loss.Nothing;
        _app.Play();
        // The games are asked for while the grants are still being lost, so the held answer dates
        // from before the gifts.
        _app.Answers.Held = request => request.RequestId == "get_games" ? older.Task : Task.CompletedTask;
        var games = _app.Get<GamesManager>().FetchGamesAtLaunch();
        _app.Run(seconds: 1);
        _app.Answers.Lost = null;
        _app.Run(seconds: 60);
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        // The gifts are in while the older answer is still out; only then does releasing it test
        // anything.
        Assert.Equal((false, 100), (games.IsCompleted, economy.CoinBalance));
        older.SetResult();
        _app.Until(() => games.IsCompleted);
        Assert.Equal(100, economy.CoinBalance);
    }
}
