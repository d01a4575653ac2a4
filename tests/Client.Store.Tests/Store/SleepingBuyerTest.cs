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
    [Theory]
    [InlineData(0.1)]
    [InlineData(4)]
    public void Whoever_shuts_the_lid_as_he_buys_is_asked_to_pay_a_week_later(double way)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.CanTap("CoinPack_01/Buy"));
        _game.Settle();
        _game.Until(() => _game.Stage.CanTap("CoinPack_01/Buy"));
        SlowLine.Steady = way;
        _game.Stage.Tap("CoinPack_01/Buy");
        _game.Sleep(TimeSpan.FromDays(8));
        _game.Until(() => _game.Stage.Has("PurchaseSheet/Screen/Panel/Buy"));
    }
}
