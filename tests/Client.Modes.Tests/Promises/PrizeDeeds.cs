/*
 * Lists prizes and gifts that a player takes with one tap: a goal's keys, a box of the standings,
 * a season's prize and the daily gift. Each preparing method earns the prize in the test's backend
 * or by play, unlocks the feature it belongs to, and stops where the prize can be taken. The box
 * of the standings also has a Return, LookAtStandings, since its result is only seen by going
 * there again.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What is won or given.</summary>
internal static class PrizeDeeds
{
    public static readonly Deed[] All =
    [
        new("a goal's keys", ReachGoal, Deeds.Tap("GoalBanner/Claim"), (Belonging.Keys, 30))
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
        new(
            "a season's prize",
            OpenSeason,
            Deeds.Tap("PassLevel_02/Free"),
            (Belonging.Boxes, -1),
            (Belonging.Coins, 10)
        )
        {
            Waits = true,
        },
        new("the daily gift", OpenGift, Deeds.Tap("Week/Claim"), (Belonging.DailyGifts, 1)),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void ReachGoal(TestGame game)
    {
        Deeds.Begin(game);
        // The goals must have arrived and the player be logged in before the backend moves on, as
        // the banner depends on both.
        game.Until(static () =>
            Root.RewardsPassManager.CurrentRewardsPassDooberChallenge is not null
            && Root.HubletHelper.IsConnectedAndLogin.Value
        );
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        game.AddEarlierMoves(1, points: 14, "OX", letters: "OX");
        // The earlier move was only written down. This has the goals reckoned from it, so it must
        // come after the move and before the wait for the banner.
        game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        game.Until(() => game.Stage.Has("GoalBanner/Claim"));
    }

    private static void ReadStandings(TestGame game)
    {
        game.BeginFirstGame();
        // With a word played he has a part in this week's standings, and so a result when the week
        // is over.
        game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        game.Until(static () => Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards));
        game.Settle();
        game.Close();
        // Seven days lead into the next week, so the standings he played in are closed when he
        // opens the game again.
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
        // One Back may reveal another dialog, so it goes on until none is left. Settling in
        // between lets the next one appear before the check.
        while (Root.DialogManager.HasDialogs)
        {
            game.Stage.Press(Key.Back);
            game.Settle();
        }
        // Going by way of the games makes the tap on the standings a real change of tab, even if
        // he was there already.
        game.Tap("GamesHomeTab");
        game.Tap("StandingsHomeTab");
        game.Tap("LeaderboardResult/Screen/Panel/Continue");
    }

    public static void OpenSeason(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.RewardsPassManager.CurrentRewardsPassDooberChallenge is not null);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift")).Finish();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        // The 80 keys reach three prizes. Waiting for all three makes sure that the gift has
        // arrived in full. The deed then takes one of them: a box less and 10 coins more.
        game.Until(static () => Root.RewardsPassManager.Claimables.Count == 3);
        game.TapText("Prizes are waiting for you");
        game.TapText("Let’s go");
    }

    private static void OpenGift(TestGame game)
    {
        Deeds.Begin(game);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.DailyLoginCalendarV2);
        game.Until(static () =>
            Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.DailyLoginCalendarV2)
        );
        // Opened a second time, so that the game starts with the calendar already unlocked.
        game.Open();
        game.Tap("StoreHomeTab");
    }
}
