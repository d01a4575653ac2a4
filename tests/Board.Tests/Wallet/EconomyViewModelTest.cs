/*
 * Checks how two coin displays, the bar and the board's wallet button, show the balance. Each test
 * starts an app, shows one template and reads its label; Grant adds coins without the back end.
 */
using Lexaloo.Game;

namespace Lexaloo.Tests.Board;

public sealed class EconomyViewModelTest
{
    [Fact]
    public void The_bar_follows_the_coins()
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures());
        app.Get<EconomyManager>();
        app.Play();
        app.Stage.Show("board/Coins");
        app.Until(() => app.Stage.Text("Count") == "100");
        Grant(app, 1150);
        Assert.Equal("1,250", app.Stage.Text("Count"));
    }

    /// <summary>
    /// The player starts with 100 coins: 100 + 1640 is written out as 1,740, while 100 + 12400 =
    /// 12,500 is cut to "9,999+".
    /// </summary>
    [Theory]
    [InlineData(1640, "1,740")]
    [InlineData(12400, "9,999+")]
    public void The_board_tells_each_coin_that_is_spent(uint granted, string shown)
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures());
        app.Get<EconomyManager>();
        app.Play();
        app.Stage.Show("board/WalletButton");
        app.Until(() => app.Stage.Text("Coins") == "100");
        Grant(app, granted);
        Assert.Equal(shown, app.Stage.Text("Coins"));
    }

    [Theory]
    [InlineData("board/Coins", "Count")]
    [InlineData("board/WalletButton", "Coins")]
    public void Nobody_reads_that_he_has_none_before_that_is_told(string template, string label)
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures());
        var answer = new TaskCompletionSource();
        // Holds just the two requests named here, so the balance stays unknown and the label must
        // be empty, not zero.
        app.Answers.Held = request =>
            request.RequestId is "get_inventory_items" or "get_games" ? answer.Task : Task.CompletedTask;
        app.Get<EconomyManager>();
        app.Play();
        app.Stage.Show(template);
        app.Stage.Frame();
        Assert.Equal("", app.Stage.Text(label));
        answer.SetResult();
        app.Until(() => app.Stage.Text(label) == "100");
    }

    /// <summary>
    /// Call it after the first balance has arrived: from here on requests wait for a task that
    /// nobody completes.
    /// </summary>
    private static void Grant(TestApp app, uint coins)
    {
        // The back end knows nothing of them, and would say so.
        app.Answers.Held = static _ => new TaskCompletionSource().Task;
        app.Get<EconomyManager>().AddGranted(EconomyManager.StoreCoinProductId, coins);
        app.Stage.Frame();
    }
}
