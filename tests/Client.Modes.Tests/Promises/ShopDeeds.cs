namespace Lexaloo.Tests;

/// <summary>What costs something.</summary>
internal static class ShopDeeds
{
    public static readonly Deed[] All =
    [
        new("coins for money", OpenCoinPack, Deeds.Tap("PurchaseSheet/Screen/Panel/Buy"), (Belonging.Coins, 100))
        {
            ComesToNothingLate = true,
        },
        new("the gold pass", OpenGoldPass, Deeds.Tap("PurchaseSheet/Screen/Panel/Buy"), (Belonging.GoldPass, 1))
        {
            ComesToNothingLate = true,
            Life = TimeSpan.FromDays(28),
        },
        new("a film's prize", WatchFilm, EndFilm, (Belonging.Coins, 5)) { Return = ComeHomeLater },
    ];

    private static void OpenCoinPack(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("StoreHomeTab");
        game.Tap("CoinPack_01/Buy");
        game.Until(() => game.Stage.Has("PurchaseSheet/Screen/Panel/Buy"));
    }

    private static void OpenGoldPass(TestGame game)
    {
        PrizeDeeds.OpenSeason(game);
        game.Tap("PassLevel_01/Gold");
        game.Tap("PassPrize/Screen/Panel/Gold");
        game.Tap("PassPurchase/Screen/Panel/Buy");
        game.Until(() => game.Stage.Has("PurchaseSheet/Screen/Panel/Buy"));
    }

    private static void WatchFilm(TestGame game)
    {
        Deeds.Begin(game);
        game.UntilCard(() => game.Stage.Has("Watch"));
        game.Tap("Watch");
        game.Until(() => game.Stage.HasText("then 5 coins are yours"));
    }

    private static void EndFilm(TestGame game)
    {
        game.Clock.Jump(TimeSpan.FromSeconds(10));
        game.Until(() => game.Stage.HasText("5 coins are yours!"));
        game.Tap("AdScreen/Close");
    }

    /// <summary>What nobody could ask for is asked for every five minutes, and shown among the games.</summary>
    private static void ComeHomeLater(TestGame game)
    {
        var end = game.Clock.GetUtcNow().AddMinutes(6);
        game.Until(() => game.Clock.GetUtcNow() > end);
        if (!game.Stage.HasText("Your prize is waiting"))
            return;
        game.Tap("StandardDialog/Primary");
        game.Tap("StoreHomeTab");
        game.Tap("GamesHomeTab");
    }
}
