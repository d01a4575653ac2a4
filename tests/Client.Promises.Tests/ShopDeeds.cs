using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What costs something.</summary>
internal static class ShopDeeds
{
    private const string Pay = "PurchaseSheet/Screen/Panel/Buy";

    public static readonly Deed[] All =
    [
        new("coins for money", OpenCoinPack, Deeds.Tap(Pay), (Belonging.Coins, 100))
        {
            ComesToNothingLate = true,
            IsPaidInStore = true,
        },
        new("the gold pass", OpenGoldPass, Deeds.Tap(Pay), (Belonging.GoldPass, 1))
        {
            ComesToNothingLate = true,
            IsPaidInStore = true,
            Life = TimeSpan.FromDays(28),
        },
        new("a film's prize", WatchFilm, EndFilm, (Belonging.Coins, 5)) { Return = ComeHomeLater },
        new("an offer", OpenOffer, Deeds.Tap(Pay), (Belonging.Coins, 250), (Belonging.Clues, 3))
        {
            ComesToNothingLate = true,
            IsPaidInStore = true,
            Life = TimeSpan.FromDays(3),
        },
        new("days without ads", OpenQuietDays, Deeds.Tap(Pay), (Belonging.Quiet, 1))
        {
            ComesToNothingLate = true,
            IsPaidInStore = true,
        },
        // Those that come by themselves meanwhile cost nothing.
        new("tickets", OpenTickets, Deeds.Tap("Panel/Buy"), (Belonging.Tickets, 1)) { Return = LearnTime },
        new("coins for a yes", AskForNotices, Deeds.Tap("StandardDialog/Primary"), (Belonging.Coins, 30)),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void OpenCoinPack(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("StoreHomeTab");
        game.Tap("CoinPack_01/Buy");
        game.Until(() => game.Stage.Has(Pay));
    }

    private static void OpenOffer(TestGame game)
    {
        Deeds.Begin(game);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => Offers.Open(call, player, "lxo3_offer_welcome")).Finish();
        game.Open(link: "?lx_action=navigate&lx_package_id=lxo3_offer_welcome");
        game.Until(() => game.Stage.Has(Pay));
    }

    private static void OpenQuietDays(TestGame game)
    {
        Deeds.Begin(game);
        game.Open(link: "?lx_action=navigate&lx_package_id=lxo3_ads_free_iap_1");
        game.Until(() => game.Stage.Has(Pay));
    }

    private static void OpenTickets(TestGame game)
    {
        Deeds.Begin(game);
        game.TapText("New game");
        game.TapText("Solo ladder");
        game.TapText("Got it");
        // The first time brings a gift.
        const EnergyType tickets = EnergyType.SoloSeriesEnergy;
        game.Until(static () => Root.EnergyManager.GetEnergy(tickets) > Root.EnergyManager.MaxEnergy(tickets));
        var (player, left) = (Root.UserManager.CurrentUserId, Root.EnergyManager.MaxEnergy(tickets) - 1);
        game.Backend.Do(call =>
                call.Data.Run($"insert or replace into solo_tickets values ({player.Value}, {left}, {call.Unix})")
            )
            .Finish();
        game.Open();
        game.Until(() =>
            ModelRoot.Instance is { AllManagersInitialized.Value: true }
            && Root.EnergyManager.GetEnergy(tickets) == left
        );
        game.TapText("New game");
        game.TapText("Solo ladder");
        game.Tap("Wallet");
        game.Until(() => game.Stage.Has("Panel/Buy"));
    }

    private static void AskForNotices(TestGame game)
    {
        Deeds.Begin(game);
        _ = Root.Get<IncentivizedNotificationUIManager>().Popups.First().Show();
        game.Until(() => game.Stage.Has("StandardDialog/Primary"));
    }

    /// <summary>Which an open game does only now and then.</summary>
    private static void LearnTime(TestGame game)
    {
        game.Until(static () => ModelRoot.Instance is { AllManagersInitialized.Value: true });
        game.GoTo(game.Clock.GetUtcNow());
    }

    private static void OpenGoldPass(TestGame game)
    {
        PrizeDeeds.OpenSeason(game);
        game.Tap("PassLevel_01/Gold");
        game.Tap("PassPrize/Screen/Panel/Gold");
        game.Tap("PassPurchase/Screen/Panel/Buy");
        game.Until(() => game.Stage.Has(Pay));
    }

    private static void WatchFilm(TestGame game)
    {
        Deeds.Begin(game);
        // The cards turn by themselves.
        game.UntilCard(() => game.Stage.CanTap("Watch") && game.Stage.Tap("Watch"));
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
