namespace Lexaloo.Tests;

public sealed class SleepingBuyerTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>His login has run out meanwhile.</summary>
    [Fact]
    public void Whoever_shuts_the_lid_as_he_buys_is_asked_to_pay_a_week_later()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("StoreHomeTab");
        _game.Tap("CoinPack_01/Buy");
        _game.Sleep(TimeSpan.FromDays(8));
        _game.Until(() => _game.Stage.Has("PurchaseSheet/Screen/Panel/Buy"));
    }
}
