using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The rows of the table.</summary>
internal static class Deeds
{
    public static readonly Deed[] All =
    [
        new("a word in a game", BeginWord, Tap("Tools/Play"), (Belonging.Words, 1)) { Life = TimeSpan.FromDays(7) },
        new(
            "the last word of a solo game",
            BeginLastSoloWord,
            Tap("Tools/Play"),
            (Belonging.Words, 1),
            (Belonging.EndedGames, 1)
        )
        {
            // On the last day of a ladder.
            Time = new(2026, 3, 29, 12, 0, 0, TimeSpan.Zero),
        },
        new("crossword help", OpenCrossword, Tap("Letters"), (Belonging.Coins, -10), (Belonging.CrosswordHelp, 1))
        {
            ComesToNothingLate = true,
        },
        new("a wheel's hint", AskForSecondHint, Tap("Buy"), (Belonging.Coins, -10), (Belonging.WheelHints, 1))
        {
            Life = TimeSpan.FromDays(7),
            ComesToNothingLate = true,
        },
        new("coins for a helper", OpenHelper, Tap("Cta"), (Belonging.Coins, -30)),
        new("the clubs' store", OpenClubOffer, Tap("StoreItem/Buy"), (Belonging.ClubCoins, -20), (Belonging.Swaps, 1))
        {
            Life = TimeSpan.FromDays(7),
        },
        new("coins for money", OpenCoinPack, Tap("PurchaseSheet/Screen/Panel/Buy"), (Belonging.Coins, 100))
        {
            ComesToNothingLate = true,
        },
        new("the gold pass", OpenGoldPass, Tap("PurchaseSheet/Screen/Panel/Buy"), (Belonging.GoldPass, 1))
        {
            ComesToNothingLate = true,
            Life = TimeSpan.FromDays(28),
        },
        new("a goal's keys", ReachGoal, Tap("GoalBanner/Claim"), (Belonging.Keys, 30))
        {
            // One of this day's goals is within reach. What he leaves there comes when the day is over.
            Waits = true,
            Time = new(2026, 12, 24, 20, 0, 0, TimeSpan.Zero),
        },
        new(
            "a box of the standings",
            ReadStandings,
            static game => game.TapText("Got it"),
            (Belonging.StandingsPrizes, 1)
        )
        {
            Return = LookAtStandings,
            Life = TimeSpan.FromDays(7),
        },
        new("a season's prize", OpenSeason, Tap("PassLevel_02/Free"), (Belonging.Boxes, -1), (Belonging.Coins, 10))
        {
            Waits = true,
        },
        new("the daily gift", OpenGift, Tap("Week/Claim"), (Belonging.DailyGifts, 1)),
        new("a new game", ChooseOpponent, Tap("CreateGameDialog/Play"), (Belonging.Games, 1)),
        new("the first games", SeeFirstOpponents, Tap("StartGameDialog/Play"), (Belonging.Games, 3)),
        new("a resignation", WantToResign, Tap("StandardDialog/Primary"), (Belonging.EndedGames, 1)),
        new("a film's prize", WatchFilm, EndFilm, (Belonging.Coins, 5)) { Return = ComeHomeLater },
        new("a daily board", OpenDailyBoard, Tap("Tools/Play"), (Belonging.DailyBoards, 1)) { IsOutOfSightLate = true },
        new("a word wheel's box", OpenLastWheel, DrawLastWord, (Belonging.Wheels, 1))
        {
            // All nine wheels have come.
            Time = new(2026, 12, 24, 20, 0, 0, TimeSpan.Zero),
            Life = TimeSpan.FromDays(4),
            IsOutOfSightLate = true,
        },
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static Action<TestGame> Tap(string name) => game => game.Tap(name);

    private static void Begin(TestGame game)
    {
        game.Open();
        game.Tap("Guest");
        game.Until(static () => Root.AllManagersInitialized.Value && Root.EconomyManager.CoinBalance > 0);
    }

    private static void BeginWord(TestGame game)
    {
        game.BeginFirstGame();
        game.LayWord();
    }

    private static void BeginLastSoloWord(TestGame game)
    {
        Begin(game);
        game.TapText("New game");
        game.TapText("Solo ladder");
        game.TapText("Got it");
        game.Tap("LadderCell_06/Card/Line/Play");
        for (var word = 0; word < 5; word++)
        {
            game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
            game.LayWord();
            if (word == 4)
                break;
            game.Tap("Tools/Play");
            game.Until(static () => !BoardPlay.IsIdle);
        }
    }

    private static void OpenCrossword(TestGame game)
    {
        Begin(game);
        game.Tap("EventsHomeTab");
        game.TapText("Crossword");
        game.TapText("Got it");
        game.Tap("Ok");
        game.Until(() => game.Stage.Has("Keys"));
    }

    private static void AskForSecondHint(TestGame game)
    {
        Begin(game);
        game.OpenWheel();
        game.Tap("Hint");
        game.TapText("OK");
        game.Until(static () => Root.WordWheelManager.HasSeen(WordWheelFlags.UsedHint));
        game.Until(static () => !Root.WordWheelManager.HasSomethingToSend);
        game.Tap("Hint");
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

    private static void ReadStandings(TestGame game)
    {
        game.BeginFirstGame();
        game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        game.Until(static () => Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards));
        game.Settle();
        game.Close();
        game.Clock.Jump(TimeSpan.FromDays(7));
        game.Open();
        game.Tap("StandingsHomeTab");
        // Behind the introduction the week's result is asked for.
        game.Until(() => game.Stage.HasText("Got it"));
    }

    private static void LookAtStandings(TestGame game)
    {
        // A season may have ended meanwhile. It says good-bye first, and the next one greets him.
        game.Until(() => game.Stage.CanTap("GamesHomeTab") || game.Stage.CanTap("SeasonEnd/Screen/Panel/Ok"));
        game.Settle();
        while (Root.DialogManager.HasDialogs)
        {
            game.Stage.Press(Key.Back);
            game.Settle();
        }
        game.Tap("GamesHomeTab");
        game.Tap("StandingsHomeTab");
        game.Tap("LeaderboardResult/Screen/Panel/Continue");
    }

    private static void OpenClubOffer(TestGame game)
    {
        game.OpenClubs();
        game.Tap("ClubCard_01/Join");
        game.Tap("ClubWelcome/Ok");
        game.Tap("Choices/Store");
        game.Tap("StoreCoins/Take");
        game.TapText("Swap plus");
    }

    private static void OpenCoinPack(TestGame game)
    {
        Begin(game);
        game.Tap("StoreHomeTab");
        game.Tap("CoinPack_01/Buy");
        game.Until(() => game.Stage.Has("PurchaseSheet/Screen/Panel/Buy"));
    }

    private static void OpenSeason(TestGame game)
    {
        Begin(game);
        game.Until(static () => Root.RewardsPassManager.CurrentRewardsPassDooberChallenge is not null);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift")).Finish();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        game.Until(static () => Root.RewardsPassManager.Claimables.Count == 3);
        game.TapText("Prizes are waiting for you");
        game.TapText("Let’s go");
    }

    private static void OpenGoldPass(TestGame game)
    {
        OpenSeason(game);
        game.Tap("PassLevel_01/Gold");
        game.Tap("PassPrize/Screen/Panel/Gold");
        game.Tap("PassPurchase/Screen/Panel/Buy");
        game.Until(() => game.Stage.Has("PurchaseSheet/Screen/Panel/Buy"));
    }

    private static void ReachGoal(TestGame game)
    {
        Begin(game);
        game.Until(static () =>
            Root.RewardsPassManager.CurrentRewardsPassDooberChallenge is not null
            && Root.HubletHelper.IsConnectedAndLogin.Value
        );
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        game.AddEarlierMoves(1, points: 14, "OX", letters: "OX");
        game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        game.Until(() => game.Stage.Has("GoalBanner/Claim"));
    }

    private static void OpenGift(TestGame game)
    {
        Begin(game);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.DailyLoginCalendarV2);
        game.Until(static () =>
            Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.DailyLoginCalendarV2)
        );
        game.Open();
        game.Tap("StoreHomeTab");
    }

    private static void ChooseOpponent(TestGame game)
    {
        Begin(game);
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

    private static void WatchFilm(TestGame game)
    {
        Begin(game);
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

    private static void OpenDailyBoard(TestGame game)
    {
        Begin(game);
        game.Tap("EventsHomeTab");
        game.Tap("DailyChallengeModeCard");
        game.Until(static () =>
            Root.DailyChallengeManager.NextGame is { } next
            && Root.GameboardManager.ActiveGameId.Value == next.GameModel.Id
            && BoardPlay.IsIdle
        );
        game.LayWord();
    }

    private static void OpenLastWheel(TestGame game)
    {
        Begin(game);
        game.Until(static () => Root.WordWheelManager.Puzzles.Count == 9);
        foreach (var wheel in Root.WordWheelManager.Puzzles.SkipLast(1))
        foreach (var word in wheel.Board!.WordObjs)
            Root.WordWheelManager.Play(wheel, (string)word[0]!);
        foreach (var word in game.OpenWheel().SkipLast(1))
            game.Draw(word);
        game.Until(static () => !Root.WordWheelManager.HasSomethingToSend);
    }

    private static void DrawLastWord(TestGame game) =>
        game.Draw((string)Root.WordWheelManager.FirstPlayable!.Board!.WordObjs[^1][0]!);
}
