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
        app.Get<EconomyManager>().AddGranted(EconomyManager.StoreCoinProductId, 1150);
        app.Stage.Frame();
        Assert.Equal("1,250", app.Stage.Text("Count"));
    }

    [Theory]
    [InlineData(899, "999")]
    [InlineData(900, "1K")]
    [InlineData(12400, "12K")]
    public void The_board_tells_them_in_few_digits(uint granted, string shown)
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures());
        app.Get<EconomyManager>();
        app.Play();
        app.Stage.Show("board/WalletButton");
        app.Until(() => app.Stage.Text("Coins") == "100");
        app.Get<EconomyManager>().AddGranted(EconomyManager.StoreCoinProductId, granted);
        app.Stage.Frame();
        Assert.Equal(shown, app.Stage.Text("Coins"));
    }
}
