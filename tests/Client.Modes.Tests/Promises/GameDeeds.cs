using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Against others.</summary>
internal static class GameDeeds
{
    public static readonly Deed[] All =
    [
        new("a word in a game", BeginWord, Deeds.Tap("Tools/Play"), (Belonging.Words, 1))
        {
            Life = TimeSpan.FromDays(7),
        },
        new("a new game", ChooseOpponent, Deeds.Tap("CreateGameDialog/Play"), (Belonging.Games, 1)),
        new("the first games", SeeFirstOpponents, Deeds.Tap("StartGameDialog/Play"), (Belonging.Games, 3)),
        new("a resignation", WantToResign, Deeds.Tap("StandardDialog/Primary"), (Belonging.EndedGames, 1)),
        new("coins for a helper", OpenHelper, Deeds.Tap("Cta"), (Belonging.Coins, -30)),
    ];

    private static void BeginWord(TestGame game)
    {
        game.BeginFirstGame();
        game.LayWord();
    }

    private static void ChooseOpponent(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("NewGame");
        game.Tap("CreateGameScreen/DiscoverCard_02/Play");
    }

    private static void SeeFirstOpponents(TestGame game)
    {
        game.GuidesNewPlayers = true;
        game.Open();
        game.Tap("Guest");
        game.Until(() => game.Stage.Has("StartGameOpponent_03"));
    }

    private static void WantToResign(TestGame game)
    {
        game.BeginFirstGame();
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
        if (!game.Stage.Has("Cta"))
            game.Tap("Helpers/WordClue");
    }
}
