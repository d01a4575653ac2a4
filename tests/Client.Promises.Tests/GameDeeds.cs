/*
 * Lists what a player can do in and around a game as a table of deeds, pairing the step that leads
 * up to the deciding tap with the tap itself and the counts it changes. The private steps drive a
 * TestGame through named controls and stop just before that tap, waiting wherever the screen needs
 * time. Some build on others: the film for a move starts at the last move, which starts from a
 * solo game. OpenSoloGame and EndFilm also serve HelperDeeds.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Against others.</summary>
internal static class GameDeeds
{
    /// <summary>
    /// BackAfterItsTime moves the clock on by a deed's Life, so a word, a pass or a swap comes back
    /// seven days later.
    /// </summary>
    public static readonly Deed[] All =
    [
        new("a word in a game", BeginWord, Deeds.Tap("Tools/Play"), (Belonging.Words, 1))
        {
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
        new("one more move for a film", WatchFilmForMove, EndFilm, (Belonging.MovesMore, 1))
        {
            Return = TakeMove,
            ComesToNothingLate = true,
        },
        new("no more moves", ComeToLastMove, Deeds.Tap("GiveUp"), (Belonging.EndedGames, 1)),
        new("a super-score game", OpenSuperScore, Deeds.Tap("SuperScoreHub/Play"), (Belonging.Games, 1))
        {
            Time = new(2026, 3, 10, 12, 0, 0, TimeSpan.Zero),
        },
        new("a new game", ChooseOpponent, Deeds.Tap("CreateGameDialog/Play"), (Belonging.Games, 1)),
        new("the first games", SeeFirstOpponents, Deeds.Tap("StartGameDialog/Play"), (Belonging.Games, 3)),
        new("a resignation", WantToResign, Deeds.Tap("StandardDialog/Primary"), (Belonging.EndedGames, 1)),
    ];

    /// <summary>
    /// Read anew at each use, so no root is held from one opening of the game to the next. It needs
    /// a game that has been opened.
    /// </summary>
    private static ModelRoot Root => ModelRoot.Instance!;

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
        // The name is read from the rack at that moment, so the step works whatever letter lies
        // first.
        game.Tap(game.Stage.Find("RackTiles").Children[0].Name);
    }

    private static void WatchFilmForMove(TestGame game)
    {
        ComeToLastMove(game);
        game.Tap("Watch");
        game.Until(() => game.Stage.CanTap("AdScreen/Close"));
    }

    public static void EndFilm(TestGame game)
    {
        // Close can already be tapped when WatchFilmForMove ends, so these 11 seconds are what
        // lets the film play.
        game.Stage.Run(11);
        game.Tap("AdScreen/Close");
    }

    /// <summary>What he has watched for is there with his next tap.</summary>
    private static void TakeMove(TestGame game)
    {
        // The game may come back on the board or at home, so either will do here, and the steps
        // below handle both.
        game.Until(() =>
            Root is { AllManagersInitialized.Value: true }
            && (game.Stage.Has("Rack") || game.Stage.CanTap("GamesHomeTab"))
        );
        game.Settle();
        if (
            Root.GamesManager.AllGames.FirstOrDefault(static one => one.IsWaitingForDesperateBuyDecision)
            is not { } solo
        )
            return;
        // A dialog is answered if one is open. Without one, the game is entered by code unless its
        // rack is already there.
        if (game.Stage.CanTap("StandardDialog/Primary"))
            game.Tap("StandardDialog/Primary");
        else if (!game.Stage.Has("Rack"))
            Root.GameUIManager.EnterGame(solo, "test");
        game.Tap("Watch");
    }

    /// <summary>Of a solo game, and isn't ahead.</summary>
    private static void ComeToLastMove(TestGame game)
    {
        OpenSoloGame(game);
        // Five passes bring the solo game to the point where GiveUp can be tapped.
        for (var move = 0; move < 5; move++)
        {
            game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
            BoardPlay.Board.PlayPassMove();
            // Without this wait the next round could still see the idle board from before the
            // pass, and pass again too early.
            game.Until(static () => !BoardPlay.IsIdle);
        }
        game.Until(() => game.Stage.CanTap("GiveUp"));
    }

    public static void OpenSoloGame(TestGame game)
    {
        Deeds.Begin(game);
        game.TapText("New game");
        game.TapText("Solo ladder");
        game.TapText("Got it");
        game.Tap("LadderCell_06/Card/Line/Play");
        game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
    }

    private static void OpenSuperScore(TestGame game)
    {
        game.OpenEvents();
        game.Until(static () => Root.VadevIdeveManager.IsChallengeActive);
        game.Tap("SuperScoreCard_01");
        game.Until(() => game.Stage.CanTap("SuperScoreHub/Play"));
    }

    private static void ChooseOpponent(TestGame game)
    {
        Deeds.Begin(game);
        // In a window they stand beside his games.
        if (!SidePane.Exists)
            game.Tap("NewGame");
        // The card has the same path in both layouts, so only the way to it differs.
        game.Tap("CreateGameScreen/DiscoverCard_02/Play");
    }

    private static void SeeFirstOpponents(TestGame game)
    {
        game.GuidesNewPlayers = true;
        game.Open();
        game.Tap("Guest");
        // Play brings three games, so the third opponent has to be there first.
        game.Until(() => game.Stage.Has("StartGameOpponent_03"));
    }

    private static void WantToResign(TestGame game)
    {
        game.BeginFirstGame();
        var begun = (GameModel)BoardPlay.Board.Simulation.Game;
        // A word is laid and the turn awaited first, so he resigns from a game that is under way.
        game.PlayWord(begun);
        game.AwaitTurn(begun);
        game.Tap("Tools/More");
        game.Tap("Menu/Resign");
    }
}
