namespace Lexaloo.Tests;

public sealed class SleepingBuyerTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    /// <summary>His login has run out meanwhile.</summary>
    /// <param name="way">How long requests and answers travel, in seconds.</param>
    /// <param name="isCut">What was on its way as he shut it gets lost.</param>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(4, false)]
    [InlineData(0.1, true)]
    public void Whoever_shuts_the_lid_as_he_buys_is_asked_to_pay_a_week_later(double way, bool isCut)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.CanTap("CoinPack_01/Buy"));
        _game.Settle();
        _game.Until(() => _game.Stage.CanTap("CoinPack_01/Buy"));
        SlowLine.Steady = way;
        if (isCut)
            _game.NextCut = _ => isCut ? Cut.BeforeAnswer : Cut.None;
        _game.Stage.Tap("CoinPack_01/Buy");
        _game.Sleep(TimeSpan.FromDays(8));
        isCut = false;
        _game.Until(() => _game.Stage.Has("PurchaseSheet/Screen/Panel/Buy"));
    }
}
