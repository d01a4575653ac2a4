/*
 * Lists what a player can do in and around games: words, passes, swaps, clues, films, bought
 * moves, new games and resignations. Each deed pairs a preparing method, which stops just before
 * the decisive tap, with that tap and the differences it must make. Some preparations first empty
 * a stock through UseUp, so that the same button costs coins instead. The deed of a move for a
 * film also has a Return, TakeMove, which the test runs after the mishap to fetch what was earned.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Against others.</summary>
internal static class GameDeeds
{
    /// <summary>
    /// The first of a pair says what is counted, the second by how much it must change, and all
    /// pairs of a deed must come true together: a clue takes one from the stock and adds one to
    /// those seen.
    /// </summary>
    public static readonly Deed[] All =
    [
        new("a word in a game", BeginWord, Deeds.Tap("Tools/Play"), (Belonging.Words, 1))
        {
            // A test that returns late jumps ahead by this span. As the deed doesn't come to
            // nothing late, the word must still count after the seven days.
            Life = TimeSpan.FromDays(7),
        },
        new("a pass", WantToPass, Deeds.Tap("StandardDialog/Primary"), (Belonging.Turns, 1))
        {
            Life = TimeSpan.FromDays(7),
        },
        new("swapped letters", ChooseLetter, Deeds.Tap("SwapChosen"), (Belonging.Turns, 1))
        {
            Life = TimeSpan.FromDays(7),
        },
        new(
            "letters swapped within a turn",
            ChooseLetterAndKeepTurn,
            Deeds.Tap("SwapChosen"),
            (Belonging.Swaps, -1),
            (Belonging.Steps, 1)
        )
        {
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
        new("a clue for a film", WatchFilmForClue, EndFilm, (Belonging.CluesForFilms, 1)),
        new("a word meter", WantMeter, Deeds.Tap("Buy"), (Belonging.Coins, -15), (Belonging.Meters, 1))
        {
            Life = TimeSpan.FromHours(2),
        },
        new("one more move for a film", WatchFilmForMove, EndFilm, (Belonging.MovesMore, 1))
        {
            Return = TakeMove,
            ComesToNothingLate = true,
        },
        new("one more move", ComeToLastMove, Deeds.Tap("Buy"), (Belonging.Coins, -20), (Belonging.MovesMore, 1))
        {
            ComesToNothingLate = true,
        },
        new("no more moves", ComeToLastMove, Deeds.Tap("GiveUp"), (Belonging.EndedGames, 1)),
        new("a new game", ChooseOpponent, Deeds.Tap("CreateGameDialog/Play"), (Belonging.Games, 1)),
        new("the first games", SeeFirstOpponents, Deeds.Tap("StartGameDialog/Play"), (Belonging.Games, 3)),
        new("a resignation", WantToResign, Deeds.Tap("StandardDialog/Primary"), (Belonging.EndedGames, 1)),
        new("coins for a helper", OpenHelper, Deeds.Tap("Cta"), (Belonging.Coins, -30)),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// The word is only laid. Playing it is the deed's tap, so nothing has been sent for it when
    /// the test counts.
    /// </summary>
    private static void BeginWord(TestGame game)
    {
        game.BeginFirstGame();
        game.LayWord();
    }

    private static void WantToPass(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Tools/More");
        game.Tap("Menu/Pass");
    }

    private static void ChooseLetter(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Tools/Swap");
        // Takes whichever letter lies first, by its name on the stage, so the drawn letters don't
        // matter. The rack mustn't be empty.
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
    }

    private static void ChooseLetterAndKeepTurn(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Tools/Swap");
        // Chosen before the letter, this makes the swap cost one of his swaps and not his turn.
        game.Tap("KeepTurn");
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
    }

    private static void ReadAboutClue(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Helpers/WordClue");
        game.Until(() => game.Stage.Has("Cta"));
    }

    /// <summary>
    /// Differs from ReadAboutClue only in the empty stock. The same Cta then costs 30 coins, where
    /// it would otherwise take a clue.
    /// </summary>
    private static void ComeToClueWithoutAny(TestGame game)
    {
        game.BeginFirstGame();
        UseUp(game, EconomyManager.StoreWordFinderProductId);
        game.Tap("Helpers/WordClue");
        game.Until(() => game.Stage.Has("Cta"));
    }

    private static void ChooseLetterWithoutSwaps(TestGame game)
    {
        game.BeginFirstGame();
        // With swaps left the deed would use one up. With none it costs 10 coins.
        UseUp(game, "tile_swap_plus");
        game.Tap("Tools/Swap");
        game.Tap("KeepTurn");
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
    }

    private static void WatchFilmForClue(TestGame game)
    {
        Deeds.Begin(game);
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard", PopupPriority = ["WatchToEarnVision"] },
        ]);
        // The trigger above and the empty stock must both be there before the link opens a game,
        // since the film is offered on entering the board.
        UseUp(game, EconomyManager.StoreWordFinderProductId);
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        game.TapText("Watch");
        game.Until(() => game.Stage.HasText("then I show you a word"));
    }

    /// <summary>
    /// Ends when the film can be closed, but doesn't close it: EndFilm is the deed's tap.
    /// </summary>
    private static void WatchFilmForMove(TestGame game)
    {
        ComeToLastMove(game);
        game.Tap("Watch");
        game.Until(() => game.Stage.CanTap("AdScreen/Close"));
    }

    /// <summary>
    /// Serves as the tap of both film deeds. A test that cuts the connection does so before this
    /// runs, so the film itself plays on without one.
    /// </summary>
    private static void EndFilm(TestGame game)
    {
        game.Stage.Run(11);
        game.Tap("AdScreen/Close");
    }

    /// <summary>What he has watched for is there with his next tap.</summary>
    private static void TakeMove(TestGame game)
    {
        // After the mishap he may be back on the board or on the home screen, so either will do,
        // once the managers are ready.
        game.Until(() =>
            Root is { AllManagersInitialized.Value: true } && (game.Stage.Has("Rack") || game.Stage.CanTap("NewGame"))
        );
        game.Settle();
        // No solo game waits for a decision when the move has already been taken or the game is
        // over. Then there is nothing to fetch.
        if (
            Root.GamesManager.AllGames.FirstOrDefault(static one => one.IsWaitingForDesperateBuyDecision)
            is not { } solo
        )
            return;
        // Three ways lead back to the offer: a dialog that asks, the board that is already open,
        // or else entering the game directly. In each case the tap on Watch follows.
        if (game.Stage.CanTap("StandardDialog/Primary"))
            game.Tap("StandardDialog/Primary");
        else if (!game.Stage.Has("Rack"))
            Root.GameUIManager.EnterGame(solo, "test");
        game.Tap("Watch");
    }

    private static void WantMeter(TestGame game)
    {
        game.BeginFirstGame();
        // The first time is a present.
        Root.RemoteStorageManager.Facade<RemoteStorageModel.WordStrengthMeter>().Model.HasSeenFreeTrial.Value = true;
        Root.WordStrengthUIManager.HandleMeterClicked();
        game.Tap("ForCoins");
        // Stops at the offer, so that the 15 coins are still his when the test counts.
        game.Until(() => game.Stage.CanTap("Buy"));
    }

    private static void UseUp(TestGame game, string product)
    {
        // Waits for the stock to arrive. At zero too early, nothing would be taken, the last wait
        // would pass at once, and the real stock would turn up later.
        game.Until(() => Root.EconomyManager.GetRemainingUses(product) > 0);
        var (player, count) = (Root.UserManager.CurrentUserId, Root.EconomyManager.GetRemainingUses(product));
        // Takes just what the client counted: 3 left means 3 taken. The client isn't told by this,
        // hence the fetch that follows.
        game.Backend.Do(call => call.Feature<Wallet>().Take(call, player, product, count, "test"));
        Root.EconomyManager.FetchCurrentUserInventory();
        game.Until(() => Root.EconomyManager.GetRemainingUses(product) == 0);
    }

    /// <summary>Of a solo game, and isn't ahead.</summary>
    private static void ComeToLastMove(TestGame game)
    {
        Deeds.Begin(game);
        game.TapText("New game");
        game.TapText("Solo ladder");
        game.TapText("Got it");
        game.Tap("LadderCell_06/Card/Line/Play");
        for (var move = 0; move < 5; move++)
        {
            game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
            // Passing scores nothing, so after five moves he isn't ahead, and the game offers one
            // more move or giving up.
            BoardPlay.Board.PlayPassMove();
            // The board must be seen to get busy. Otherwise the next round could find it still
            // idle from before and pass twice in one turn.
            game.Until(static () => !BoardPlay.IsIdle);
        }
        game.Until(() => game.Stage.CanTap("GiveUp"));
    }

    private static void ChooseOpponent(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("NewGame");
        game.Tap("CreateGameScreen/DiscoverCard_02/Play");
    }

    private static void SeeFirstOpponents(TestGame game)
    {
        // Has to be set before the game opens, as the first opponents are shown to a new player on
        // his way in. One tap then starts three games.
        game.GuidesNewPlayers = true;
        game.Open();
        game.Tap("Guest");
        game.Until(() => game.Stage.Has("StartGameOpponent_03"));
    }

    private static void WantToResign(TestGame game)
    {
        game.BeginFirstGame();
        // Kept before the word is played, so that the word and the wait for the turn concern the
        // same game.
        var begun = (GameModel)BoardPlay.Board.Simulation.Game;
        game.PlayWord(begun);
        game.AwaitTurn(begun);
        game.Tap("Tools/More");
        game.Tap("Menu/Resign");
    }

    private static void OpenHelper(TestGame game)
    {
        game.BeginFirstGame();
        // The first one is explained, and then gives way to a better one.
        game.Tap("Helpers/WordClue");
        game.Tap("Cta");
        game.Settle();
        // The better helper may open by itself. Only if it hasn't is it asked for, and its Cta,
        // which costs 30 coins, stays for the deed.
        if (!game.Stage.Has("Cta"))
            game.Tap("Helpers/WordClue");
    }
}
