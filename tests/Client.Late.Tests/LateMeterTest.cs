using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The answer to a purchase takes longer than the player waits.</summary>
public sealed class LateMeterTest : IDisposable
{
    private readonly RecordedLog _expected = new();
    private readonly TestGame _game;

    private static ModelRoot Root => ModelRoot.Instance!;

    public LateMeterTest()
    {
        var deed = Deeds.Find("a word meter");
        _game = deed.MakeGame();
        deed.Begin(_game);
        Coins = Root.EconomyManager.CoinBalance;
        _game.NextCut = static url =>
            url.Contains("coin_transactions", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        deed.Tap(_game);
        _game.Until(() => _game.Stage.HasText("On its way"));
        _game.Tap("StandardDialog/Primary");
    }

    private int Coins { get; }

    public void Dispose()
    {
        _game.Dispose();
        _expected.Dispose();
    }

    /// <param name="buttons">That he taps on, before the first purchase arrives.</param>
    [Theory]
    [InlineData]
    [InlineData("StrengthOffer")]
    [InlineData("StrengthOffer", "ForCoins")]
    public void A_word_meter_that_is_on_its_way_comes_on_by_itself_and_is_paid_once(params string[] buttons)
    {
        _game.LayWord();
        foreach (var button in buttons)
            _game.Tap(button);
        _game.Settle();
        _game.NextCut = static _ => Cut.None;
        _game.Until(static () => Root.WordStrengthManager.IsActive);
        _game.Settle();
        Assert.False(Root.DialogManager.HasDialogs);
        Root.EconomyManager.FetchCurrentUserInventory();
        _game.AwaitAnswers();
        Assert.Equal(Coins - 15, Root.EconomyManager.CoinBalance);
    }
}
