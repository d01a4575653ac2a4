using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>What members of a club play, win, buy and write.</summary>
internal static class ClubGameDeeds
{
    private static readonly TimeSpan Week = TimeSpan.FromDays(7);

    public static readonly Deed[] All =
    [
        new("a message to the club", WriteMessage, Deeds.Tap("Send"), (Belonging.ClubMessages, 1)) { Life = Week },
        new("a wish for a game", MeetSomebody, Deeds.Tap("Floating/Ask"), (Belonging.ClubMessages, 1)) { Life = Week },
        new("a shared puzzle", SolvePuzzle, Deeds.Tap("PuzzleResult/Share"), (Belonging.ClubMessages, 1)),
        new("a row of the daily puzzle", WriteRow, Deeds.Tap("Foot/Guess"), (Belonging.PuzzleRows, 1))
        {
            IsOutOfSightLate = true,
        },
        new(
            "the daily puzzle's prize",
            WriteLastRow,
            Deeds.Tap("Foot/Guess"),
            (Belonging.PuzzleRows, 1),
            (Belonging.ClubCoins, 10),
            (Belonging.Trophies, 100)
        )
        {
            IsOutOfSightLate = true,
        },
        new("a foresight", OpenPuzzle, Deeds.Tap("Foot/Foresight"), (Belonging.Foresights, -1)) { Waits = true },
        new("one more row", LosePuzzle, Deeds.Tap("PuzzleOffer/Buy"), (Belonging.Coins, -30), (Belonging.BoughtRows, 1))
        {
            Waits = true,
        },
        new(
            "the word of the hour",
            LayWordOfTheHour,
            Deeds.Tap("Tools/Play"),
            (Belonging.WordsOfTheHour, 1),
            (Belonging.Trophies, 10)
        )
        {
            Life = TimeSpan.FromHours(1),
            Waits = true,
            Return = ClubDeeds.LookAtClub,
        },
        new(
            "double trophies",
            OpenLeague,
            Deeds.Tap("TrophyBoostButton_01/Buy"),
            (Belonging.Coins, -20),
            (Belonging.DoubleTrophies, 1)
        )
        {
            Life = Week,
        },
        new("a league's prize", EndWeek, Deeds.Tap("ClubsHomeTab"), (Belonging.ClubCoins, 60))
        {
            Return = ClubDeeds.LookAtClub,
        },
        new("the first coins of the clubs", ClubDeeds.Join, Deeds.Tap("Choices/Store"), (Belonging.ClubCoins, 20))
        {
            Return = LookAtStore,
        },
        new(
            "the clubs' store",
            OpenClubOffer,
            Deeds.Tap("StoreItem/Buy"),
            (Belonging.ClubCoins, -20),
            (Belonging.Swaps, 1)
        )
        {
            Life = Week,
        },
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GuildsDailyPuzzleManager Puzzle => Root.GuildsDailyPuzzleManager;

    private static void MeetSomebody(TestGame game) => game.NewMember(game.OpenWithClub("Bees"), "Ben");

    private static void WriteMessage(TestGame game)
    {
        MeetSomebody(game);
        game.Tap("Writing/Field");
        game.Stage.Type("Hello");
    }

    private static void OpenPuzzle(TestGame game)
    {
        game.OpenWithClub("Bees");
        Root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        Root.GuildsDailyPuzzleUIManager.Seen.HasSeenIntroMainFTUE.Value = true;
        game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        game.Tap("Puzzle/Way/Card");
        game.Until(() => game.Stage.Has("PuzzleScreen/Keys") && Puzzle.CurrentGame.Board is not null);
    }

    private static void WriteRow(TestGame game)
    {
        OpenPuzzle(game);
        Write(game, WrongWord);
    }

    private static void WriteLastRow(TestGame game)
    {
        OpenPuzzle(game);
        Write(game, Puzzle.CurrentGame.Word);
    }

    private static string WrongWord => Puzzle.CurrentGame.Word == "STARE" ? "CLOUD" : "STARE";

    private static void Write(TestGame game, string word)
    {
        game.Settle();
        foreach (var letter in word)
            game.Stage.Type($"{letter}");
        game.Until(() => Puzzle.CurrentGame.CurrentGuess == word);
    }

    private static void SolvePuzzle(TestGame game)
    {
        OpenPuzzle(game);
        game.Guess(Puzzle.CurrentGame.Word);
        game.Until(() => game.Stage.Has("PuzzleResult/Share"));
    }

    private static void LosePuzzle(TestGame game)
    {
        OpenPuzzle(game);
        for (var row = 0; row < 6; row++)
            game.Guess(WrongWord);
        game.Until(() => game.Stage.Has("PuzzleOffer/Buy"));
    }

    private static void LayWordOfTheHour(TestGame game)
    {
        ClubDeeds.Join(game);
        game.Tap("OneWord/Card");
        game.Tap("FTUESinglePanel/Continue");
        game.Until(static () => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        game.LayWord();
    }

    private static void OpenLeague(TestGame game)
    {
        ClubDeeds.Join(game);
        game.Tap("Choices/League");
        game.Tap("FTUEDialog/Continue");
        game.Until(() => game.Stage.Has("TrophyBoostButton_01/Buy"));
    }

    private static void EndWeek(TestGame game)
    {
        ClubDeeds.Join(game);
        game.Tap("GamesHomeTab");
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => BackendClubs.AddTrophies(call, player, "a very good word", 100_000)).Finish();
        game.EndLeagueWeek();
        game.Until(static () => Root.GuildsLeaderboardUIManager.HasUnseenResults);
        // The day's puzzle introduces itself.
        game.Settle();
        Root.DialogManager.ForceCloseAllDialogs();
    }

    private static void LookAtStore(TestGame game)
    {
        ClubDeeds.LookAtClub(game);
        ClubDeeds.ComeTo(game, "Choices/Store");
    }

    private static void OpenClubOffer(TestGame game)
    {
        ClubDeeds.Join(game);
        game.Tap("Choices/Store");
        game.Tap("StoreCoins/Take");
        game.TapText("Swap plus");
    }
}
