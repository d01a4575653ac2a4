/*
 * Lists deeds by which the player wins or is given something, with the steps that make each prize
 * ready to be taken. What would take days of play is written into the back end or passed over by
 * moving the test clock, and the steps then wait until the game knows of the prize. ReachOneGoal,
 * ReachLevels and OpenWeek each serve two beginnings. The list also takes in the achievement and
 * collection deeds.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What is won or given.</summary>
internal static class PrizeDeeds
{
    private const string StandingsResult = "LeaderboardResult/Screen/Panel/Continue";

    /// <summary>
    /// The two key deeds reach the same goal, worth 30, so 100 of the 130 keys come from the
    /// streak. ClaimAll takes the three prizes that ReachLevels waits for, hence Boxes -3, where
    /// the single prize takes one. Hurry is called again and again while a test waits, so it taps
    /// only when the result can be tapped.
    /// </summary>
    public static readonly Deed[] All =
    [
        new("a goal's keys", ReachGoal, Deeds.Tap("GoalBanner/Claim"), (Belonging.Keys, 30))
        {
            // One of this day's goals is within reach. What he leaves there comes when the day is over.
            Waits = true,
            Time = new(2026, 12, 24, 20, 0, 0, TimeSpan.Zero),
        },
        new("a streak's keys", ReachLastDayOfStreak, Deeds.Tap("GoalBanner/Claim"), (Belonging.Keys, 130))
        {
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
            Hurry = static game => _ = game.Stage.CanTap(StandingsResult) && game.Stage.Tap(StandingsResult),
            Return = LookAtStandings,
            Life = TimeSpan.FromDays(7),
        },
        new(
            "a season's prize",
            OpenSeason,
            Deeds.Tap("PassLevel_02/Free"),
            (Belonging.Boxes, -1),
            (Belonging.Coins, 10)
        ),
        new(
            "all of a season's prizes",
            OpenSeason,
            Deeds.Tap("ClaimAll"),
            (Belonging.Boxes, -3),
            (Belonging.Coins, 10),
            (Belonging.Swaps, 1)
        ),
        new(
            "what is left in a season",
            ReturnInNextSeason,
            Deeds.Tap("GamesHomeTab"),
            (Belonging.Coins, 10),
            (Belonging.Swaps, 1)
        )
        {
            // It comes among his games.
            Return = static game => _ = game.Stage.CanTap("GamesHomeTab") && game.Stage.Tap("GamesHomeTab"),
        },
        new("a day's box", FindBox, Deeds.Tap("DailyChallengeModeCard"), (Belonging.Boxes, -1)),
        new("the daily gift", OpenGift, Deeds.Tap("Week/Claim"), (Belonging.DailyGifts, 1)),
        new(
            "the gift for five days",
            OpenFifthGift,
            Deeds.Tap("Week/Claim"),
            (Belonging.DailyGifts, 1),
            (Belonging.WeeksGifts, 1)
        ),
        new("a present in the inbox", OpenInbox, static game => game.TapText("Claim"), (Belonging.Coins, 20)),
        .. AchievementDeeds.All,
        .. CollectionDeeds.All,
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// The streak has to stand before the goal is reached. Its row holds 6 and a time one day back,
    /// so the goal of today carries it on and brings the larger prize.
    /// </summary>
    private static void ReachLastDayOfStreak(TestGame game)
    {
        Deeds.Begin(game);
        var player = Root.UserManager.CurrentUserId.Value;
        game.Backend.Do(call =>
            call.Data.Run($"insert into goal_streaks values ({player}, 6, {call.Unix - TimeUtils.DayInSeconds})")
        );
        ReachOneGoal(game);
    }

    private static void ReachGoal(TestGame game)
    {
        Deeds.Begin(game);
        ReachOneGoal(game);
    }

    /// <summary>
    /// Expects a game that has begun. It returns with the banner's claim in sight, and both key
    /// deeds then tap it.
    /// </summary>
    private static void ReachOneGoal(TestGame game)
    {
        game.Until(static () =>
            Root.RewardsPassManager.CurrentRewardsPassDooberChallenge is not null
            && Root.HubletHelper.IsConnectedAndLogin.Value
        );
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        // The move is added as an earlier one and not played on the board, so Progress is called
        // by hand to have it counted towards the goals.
        game.AddEarlierMoves(1, points: 14, "OX", letters: "OX");
        game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        game.Until(() => game.Stage.Has("GoalBanner/Claim"));
    }

    /// <summary>
    /// Plays one word so that the player has a place in the standings, and comes back seven days
    /// later, when that week has a result. It stops at the introduction, whose "Got it" is the
    /// deed's tap.
    /// </summary>
    private static void ReadStandings(TestGame game)
    {
        game.BeginFirstGame();
        game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        game.Until(static () => Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards));
        // Whatever is still under way for the word should be done before the game closes and the
        // week passes.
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
        // Where he has gone on meanwhile, the result has come already. It comes again until he has read it.
        ClubDeeds.ComeTo(game, "GamesHomeTab");
        // Coming from another tab opens the standings anew, which makes an unread result come
        // again.
        ClubDeeds.ComeTo(game, "StandingsHomeTab");
        // A game that ended without a warning may not know that he has read the introduction.
        game.Until(() => game.Stage.Has(StandingsResult) || game.Stage.HasText("Got it"));
        // The result may be there at once or only behind the introduction. Both ways end with the
        // tap on its button, which marks it as read.
        if (!game.Stage.Has(StandingsResult))
            game.TapText("Got it");
        game.Tap(StandingsResult);
    }

    /// <summary>
    /// Leaves the season's screen open with three prizes to take, for deeds that take one of them
    /// or all.
    /// </summary>
    public static void OpenSeason(TestGame game)
    {
        ReachLevels(game);
        game.TapText("Prizes are waiting for you");
        game.TapText("Let’s go");
    }

    /// <summary>
    /// Leaves the prizes of ReachLevels untaken and lets exactly one season pass, so that they fall
    /// due in the next one.
    /// </summary>
    private static void ReturnInNextSeason(TestGame game)
    {
        ReachLevels(game);
        game.Close();
        game.Clock.Jump(Seasons.Length);
        // The link leads to the friends, away from the games among which the prizes appear.
        // Otherwise they could come before the deed's tap on GamesHomeTab, and before the first
        // count.
        game.Open(link: "?lx_action=navigate&lx_screen=social");
        game.Until(() => game.Stage.Has("FriendsPanel"));
    }

    /// <summary>
    /// Gives keys straight to the wallet. The amounts in the season deeds rest on this gift, as the
    /// wait ends only at exactly three prizes: with another gift it might never end, or the prizes
    /// might differ.
    /// </summary>
    private static void ReachLevels(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.RewardsPassManager.CurrentRewardsPassDooberChallenge is not null);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift")).Finish();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        game.Until(static () => Root.RewardsPassManager.Claimables.Count == 3);
    }

    /// <summary>
    /// Sends no present itself, but waits for a message of the type Reward to reach a player who
    /// has just begun.
    /// </summary>
    private static void OpenInbox(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () =>
            Root.InboxScreenUIManager.SortedMessages.Any(static message => message.Type == InboxMessageType.Reward)
        );
        game.Tap("Buttons/BarButton_01");
        game.Until(() => game.Stage.HasText("Claim"));
    }

    /// <summary>
    /// The box is won for the day before, so it lies ready today. The tap on the card opens it and
    /// is the deed, so this only waits for the card.
    /// </summary>
    private static void FindBox(TestGame game)
    {
        Deeds.Begin(game);
        game.WinDailyBox("yesterday");
        game.Tap("EventsHomeTab");
        game.Until(() => game.Stage.Has("DailyChallengeModeCard"));
    }

    private static void OpenFifthGift(TestGame game)
    {
        Deeds.Begin(game);
        var player = Root.UserManager.CurrentUserId.Value;
        game.Backend.Do(call =>
        {
            // As if he had come on the days before.
            call.Data.Run($"delete from login_offers where player = {player}");
            // The week begins four days back and the loop fills days 0 to 3. On the 24th it begins
            // on the 20th, gifts are written for the 20th to the 23rd, and today's is the fifth.
            var start = GameDay.Of(call.Now).AddDays(-4);
            call.Data.Run($"insert or replace into login_weeks values ({player}, {start.ToUnixTimeSeconds()})");
            for (var day = 0; day < 4; day++)
                call.Data.Run(
                    $"insert into login_gifts values ({player}, {start.AddDays(day).ToUnixTimeSeconds()}, {BackendJson.Write(new DailyLoginBonusV2ClaimResponse())})"
                );
        });
        OpenWeek(game);
    }

    private static void OpenGift(TestGame game)
    {
        Deeds.Begin(game);
        OpenWeek(game);
    }

    /// <summary>
    /// The calendar must be unlocked before the game opens again, so that this start can offer the
    /// gift. Both gift deeds end here, with the claim ready to be tapped.
    /// </summary>
    private static void OpenWeek(TestGame game)
    {
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.DailyLoginCalendarV2);
        game.Until(static () =>
            Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.DailyLoginCalendarV2)
        );
        game.Clock.Jump(TestGame.FirstWords);
        game.Open();
        game.ComeFromBoard();
        game.Until(() => game.Stage.CanTap("Week/Claim"));
    }
}
