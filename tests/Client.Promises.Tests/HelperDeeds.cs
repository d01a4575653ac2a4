/*
 * Lists the deeds that use helpers, such as clues, swaps, word meters, better letters and ice,
 * with what the last tap takes as a negative count and what it brings as a positive one. The steps
 * before the tap open a game, often through GameDeeds, PuzzleDeeds or PeopleDeeds, and stop where
 * the helper is offered. For the offers that need an empty stock, UseUp first takes the player's
 * supply on the backend and waits until the client knows. OpenMeter does the common part for both
 * word meters.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What helps within a turn.</summary>
internal static class HelperDeeds
{
    /// <summary>
    /// The same tap can have two prices. SwapChosen takes one swap while the player has some, and
    /// 10 coins once UseUp has emptied his stock. A clue goes from one clue to 30 coins in the same
    /// way.
    /// </summary>
    public static readonly Deed[] All =
    [
        new(
            "letters swapped within a turn",
            ChooseLetterAndKeepTurn,
            Deeds.Tap("SwapChosen"),
            (Belonging.Swaps, -1),
            (Belonging.Steps, 1)
        )
        {
            // The clock moves on by this much in BackAfterItsTime: seven days here, but two hours
            // for the word meters.
            Life = TimeSpan.FromDays(7),
        },
        new("a clue", ReadAboutClue, Deeds.Tap("Cta"), (Belonging.Clues, -1), (Belonging.SeenClues, 1))
        {
            Life = TimeSpan.FromDays(7),
        },
        new(
            "a clue for coins",
            ComeToClueWithoutAny,
            Deeds.Tap("Cta"),
            (Belonging.Coins, -30),
            (Belonging.BoughtClues, 1)
        ),
        new(
            "letters swapped for coins",
            ChooseLetterWithoutSwaps,
            Deeds.Tap("SwapChosen"),
            (Belonging.Coins, -10),
            (Belonging.BoughtSwaps, 1)
        ),
        new("a clue for a film", WatchFilmForClue, GameDeeds.EndFilm, (Belonging.CluesForFilms, 1)),
        new(
            "a clue on a daily board",
            ReadAboutClueOnDailyBoard,
            Deeds.Tap("Cta"),
            (Belonging.Clues, -1),
            (Belonging.HelpedBoards, 1)
        ),
        new(
            "a better word",
            SwapBeforeBetterWord,
            Deeds.Tap("HindSightButton"),
            (Belonging.Hindsights, -1),
            (Belonging.BetterWords, 1)
        )
        {
            AddsUp = true,
        },
        new("a word meter", WantMeter, Deeds.Tap("Buy"), (Belonging.Coins, -15), (Belonging.Meters, 1))
        {
            Life = TimeSpan.FromHours(2),
        },
        new("a word meter for a film", WatchFilmForMeter, GameDeeds.EndFilm, (Belonging.MetersForFilms, 1))
        {
            Content = TestContent.With(("lxo3_wordstrength2", "cost", "w2e")),
            Life = TimeSpan.FromHours(2),
        },
        new("better letters", ReadAboutBoost, Deeds.Tap("Cta"), (Belonging.Boosts, -1), (Belonging.Steps, 1)),
        new("ice", ChooseSquareToFreeze, Deeds.Tap("Freeze"), (Belonging.Freezes, -1), (Belonging.Ice, 1)),
        new("coins for a helper", OpenHelper, Deeds.Tap("Cta"), (Belonging.Coins, -30)),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void ChooseLetterAndKeepTurn(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Tools/Swap");
        // This sets it apart from the plain swap in GameDeeds, which brings a turn. Here a swap is
        // spent and a step within the turn is made.
        game.Tap("KeepTurn");
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
    }

    private static void ReadAboutClue(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Helpers/WordClue");
        game.Until(() => game.Stage.Has("Cta"));
    }

    private static void ReadAboutBoost(TestGame game)
    {
        GameDeeds.OpenSoloGame(game);
        game.Tap("TileBoost");
        game.Until(() => game.Stage.Has("Cta"));
    }

    private static void ReadAboutClueOnDailyBoard(TestGame game)
    {
        PuzzleDeeds.OpenDailyBoard(game);
        game.Tap("Helpers/WordClue");
        game.Until(() => game.Stage.Has("Cta"));
    }

    private static void SwapBeforeBetterWord(TestGame game)
    {
        PeopleDeeds.BeginWithBen(game);
        game.Tap("Tools/Swap");
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
        // KeepTurn isn't tapped before this, so it is the plain swap. The button for the better
        // word is awaited only after it.
        game.Tap("SwapChosen");
        game.Until(() => game.Stage.CanTap("HindSightButton"));
    }

    private static void ComeToClueWithoutAny(TestGame game)
    {
        game.BeginFirstGame();
        // Comes before the helper is tapped, so that the clue is offered for coins and not from
        // his stock.
        UseUp(game, EconomyManager.StoreWordFinderProductId);
        game.Tap("Helpers/WordClue");
        game.Until(() => game.Stage.Has("Cta"));
    }

    private static void ChooseLetterWithoutSwaps(TestGame game)
    {
        game.BeginFirstGame();
        UseUp(game, "tile_swap_plus");
        game.Tap("Tools/Swap");
        game.Tap("KeepTurn");
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
    }

    private static void WatchFilmForClue(TestGame game)
    {
        // The popup is tied to entering a board, so both its trigger and the empty stock must be
        // in place before the link below opens a game.
        Deeds.Begin(game);
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard", PopupPriority = ["WatchToEarnVision"] },
        ]);
        UseUp(game, EconomyManager.StoreWordFinderProductId);
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        game.TapText("Watch");
        // EndFilm needs the film on the screen, and this text shows that it has come.
        game.Until(() => game.Stage.HasText("then I’ll show you where a word fits"));
    }

    private static void OpenMeter(TestGame game, WordStrengthActivationType offer)
    {
        game.BeginFirstGame();
        // The first time is a present.
        Root.RemoteStorageManager.Facade<RemoteStorageModel.WordStrengthMeter>().Model.HasSeenFreeTrial.Value = true;
        // Awaited before the meter is opened, so that the caller finds the offer it goes on to
        // tap: ForCoins for coins, Watch for a film.
        game.Until(() => Root.WordStrengthManager.ActivationType == offer);
        Root.WordStrengthUIManager.HandleMeterClicked();
    }

    private static void WatchFilmForMeter(TestGame game)
    {
        // Fits the cost "w2e" that the deed sets through its Content.
        OpenMeter(game, WordStrengthActivationType.W2E);
        game.TapText("Watch");
        game.Until(() => game.Stage.HasText("then the word meter is yours"));
    }

    private static void WantMeter(TestGame game)
    {
        OpenMeter(game, WordStrengthActivationType.Coins);
        game.Tap("ForCoins");
        game.Until(() => game.Stage.CanTap("Buy"));
    }

    private static void UseUp(TestGame game, string product)
    {
        // Before the inventory has arrived the count may be zero, and nothing would be taken. The
        // player must own at least one, or this wait can't succeed.
        game.Until(() => Root.EconomyManager.GetRemainingUses(product) > 0);
        // The whole stock is taken in one go: with three left, three are taken.
        var (player, count) = (Root.UserManager.CurrentUserId, Root.EconomyManager.GetRemainingUses(product));
        game.Backend.Do(call => call.Feature<Wallet>().Take(call, player, product, count, "test"));
        // The wallet was changed on the backend, not by the client, so the client has to ask again
        // before its count can fall to zero.
        Root.EconomyManager.FetchCurrentUserInventory();
        game.Until(() => Root.EconomyManager.GetRemainingUses(product) == 0);
    }

    private static void ChooseSquareToFreeze(TestGame game)
    {
        GameDeeds.OpenSoloGame(game);
        // The first time hints lead through it.
        Root.FtueFlagManager.SetFtueFlagData(FtueFlagType.TileFreeze, FtueFlagState.FtueComplete);
        game.Tap("TileFreeze");
        // No square is tapped here. It is enough to wait until Freeze can be tapped.
        game.Until(() => game.Stage.CanTap("Freeze"));
    }

    private static void OpenHelper(TestGame game)
    {
        game.BeginFirstGame();
        // The first one is explained, and then gives way to a better one.
        game.Tap("Helpers/WordClue");
        // This tap belongs to the explanation and isn't the one the deed counts.
        game.Tap("Cta");
        game.Settle();
        // If a new offer has come up by itself, its button is already there, and tapping the
        // helper again isn't needed.
        if (!game.Stage.Has("Cta"))
            game.Tap("Helpers/WordClue");
    }
}
