using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Goals;

public sealed class GoalsTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().AddThemes().AddGoals());
    private readonly List<string[]> _claims = [];
    private Loss _loss;

    public GoalsTest()
    {
        _ = _app.Get<PersonalDailyGoalsStreakUIManager>();
        _app.Play();
        _app.Answers.Lost = request =>
        {
            if (request.RequestId != "post_inventory_items_claim")
                return Loss.Nothing;
            _claims.Add($"{JObject.Parse($"{request.Data}")["claimable_ids"]}".Split(','));
            return _loss;
        };
        Fetch();
    }

    private PersonalGoalsListManager Goals => _app.Get<PersonalGoalsListManager>();

    private PersonalGoalsListUIManager List => _app.Get<PersonalGoalsListUIManager>();

    private PersonalDailyGoalsStreakUIManager Streak => _app.Get<PersonalDailyGoalsStreakUIManager>();

    private PersonalDailyGoalChallengeModel Day => List.ActiveDailyGoalChallenge!;

    private int Keys => _app.Get<RewardsPassManager>().CurrentRewardsPassDooberChallenge!.LevelProgress;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Goals_tapped_in_one_go_are_claimed_together()
    {
        Assert.Equal(
            ["Play 10 words", "Score 20 points in one move, 2 times", "Play 3 words ending in E"],
            Day.Progress!.Select(static goal => GoalTexts.GetDescriptionForGoal(goal))
        );
        Reach();
        Assert.Equal(3, List.ClaimableGoalsCount);
        foreach (var goal in Day.Progress![..2])
        {
            Assert.True(Goals.Claim(Day, goal));
            Assert.False(Goals.Claim(Day, goal));
            _app.Run(0.6);
        }
        Assert.Equal((0, 1), (_claims.Count, List.ClaimableGoalsCount));
        _app.Run(1);
        Assert.Equal(2, Assert.Single(_claims).Length);
        // 40 keys open a level of 30.
        Assert.Equal((10, 1), (Keys, Streak.CurrentStreak));
        Assert.Equal(PersonalDailyGoalsStreaksStatus.Completed, Streak.TodayStatus);
    }

    [Theory]
    [InlineData(ChallengeGoalType.AnyBonusTile, null, 3, "Lay 3 tiles on bonus squares")]
    [InlineData(ChallengeGoalType.CasualGames, null, 2, "Solve 2 puzzles")]
    [InlineData(ChallengeGoalType.ClaimPersonalDailyGoals, null, 6, "Claim 6 of the day’s goals")]
    [InlineData(ChallengeGoalType.ClassicGameMoves, null, 1, "Make 1 move")]
    [InlineData(ChallengeGoalType.ClassicGameWords, null, 8, "Play 8 words in games with others")]
    [InlineData(ChallengeGoalType.ClubMatesMove, null, 3, "Make 3 moves against clubmates")]
    [InlineData(ChallengeGoalType.DailyBoardGoal, null, 60, "Score 60 points in the daily challenge")]
    [InlineData(ChallengeGoalType.ClubCollectXTrophiesGoal, null, 20, "Win 20 trophies for your club")]
    [InlineData(ChallengeGoalType.GreaterThanPoint, "30", 1, "Score 30 points in one move")]
    [InlineData(ChallengeGoalType.Jqxz, null, 1, "Lay a J, Q, X or Z")]
    [InlineData(ChallengeGoalType.MultipleWordsInTurn, "2", 1, "Make 2 words in one move")]
    [InlineData(ChallengeGoalType.MultipleWordsInTurn, "2", 3, "Make 2 words at once, 3 times")]
    [InlineData(ChallengeGoalType.NewGamesCreated, null, 1, "Start 1 game")]
    [InlineData(ChallengeGoalType.DiscoverGamesCreated, null, 1, "Start 1 game with a suggested opponent")]
    [InlineData(ChallengeGoalType.PlayConsonants, null, 1, "Lay 1 consonant")]
    [InlineData(ChallengeGoalType.PlayLettersFromWord, "TANGO", 5, "Lay the letters of TANGO")]
    [InlineData(ChallengeGoalType.PlayWordsWithLetterNTimes, "E,2", 1, "Use the letter E 2 times in one word")]
    [InlineData(ChallengeGoalType.PlaySpecificLetters, "S", 3, "Lay 3 tiles with the letter S")]
    [InlineData(ChallengeGoalType.PlayVowels, null, 9, "Lay 9 vowels")]
    [InlineData(ChallengeGoalType.PlayWordsStartingWithLetters, "A", 1, "Play 1 word starting with A")]
    [InlineData(ChallengeGoalType.Points, null, 2000, "Score 2,000 points")]
    [InlineData(ChallengeGoalType.TwoLetter, null, 1, "Play a two-letter word")]
    [InlineData(ChallengeGoalType.UseConsumable, "575", 1, "Use 1 swap plus")]
    [InlineData(ChallengeGoalType.UseMultipleConsumable, "any", 1, "Use any helper")]
    [InlineData(ChallengeGoalType.WordLength, "7", 1, "Play 1 word of 7 letters")]
    [InlineData(ChallengeGoalType.GamesWon, null, 1, "Reach this goal")]
    public void A_goal_says_what_to_do(ChallengeGoalType type, string? subtype, int target, string text) =>
        Assert.Equal(
            text,
            GoalTexts.GetDescriptionForGoal(
                new()
                {
                    Type = type,
                    SubTypeString = subtype,
                    GoalValue = target,
                }
            )
        );

    [Theory]
    [InlineData(Loss.Request, 1, 0)]
    [InlineData(Loss.Answer, 0, 20)]
    public void Keys_that_do_not_come_wait_again_and_count_once(Loss loss, int waiting, int keys)
    {
        using var expected = new RecordedLog();
        Reach();
        Goals.Claim(Day, Day.Progress![0]);
        _loss = loss;
        _app.Run(2);
        Assert.Equal(loss == Loss.Request, _app.Get<DialogManager>().HasDialogs);
        _loss = Loss.Nothing;
        Fetch();
        Assert.Equal((2 + waiting, keys), (List.ClaimableGoalsCount, Keys));
    }

    [Fact]
    public void The_next_day_has_its_goals_though_nobody_answers()
    {
        using var expected = new RecordedLog();
        Reach();
        _app.Answers.Lost = static _ => Loss.Request;
        var before = Day.Id;
        _app.Skip(TimeSpan.FromHours(7));
        Assert.NotEqual(before, Day.Id);
        Assert.Equal((0, true), (List.ClaimableGoalsCount, List.HasNewChallenges));
    }

    [Fact]
    public void After_a_claim_the_next_goal_is_one_of_the_same_day_though_another_has_come_further()
    {
        Reach();
        Goals.Claim(Day, Day.Progress![0]);
        _app.Run(2);
        Fetch();
        Assert.Equal(Day.Progress![1].Type, List.GetNextGoal(Day)!.Goal.Type);
        // The day's others aren't begun, and a goal that counts claims has just moved on.
        foreach (var goal in Day.Progress![1..])
            (goal.Progress, goal.Completed) = (0, false);
        Assert.Equal(Day.Id, List.GetNextGoal(Day)!.Challenge.Id);
    }

    [Fact]
    public void A_streak_lives_into_the_next_day_and_ends_after_one_without_a_goal_though_nobody_answers()
    {
        using var expected = new RecordedLog();
        Reach();
        Goals.Claim(Day, Day.Progress![0]);
        _app.Run(2);
        _app.Answers.Lost = static _ => Loss.Request;
        _app.Skip(TimeSpan.FromHours(7));
        Assert.Equal((1, PersonalDailyGoalsStreaksStatus.InProgress), (Streak.CurrentStreak, Streak.TodayStatus));
        _app.Skip(TimeSpan.FromDays(1));
        Assert.Equal(0, Streak.CurrentStreak);
    }

    [Fact]
    public void Who_has_reached_a_goal_of_the_day_is_asked_for_its_keys_and_not_for_another()
    {
        var card = new SceneObject("Card").Add<RewardsPassHudViewModel>();
        card.Show(new(RewardsPassHudAlertState.DailyGoalStreakExpiring, Prize: null, Count: 0));
        Assert.Equal(LocMain.Key("season_hud_daily_streak_expiring"), card.Title);
        Reach();
        Assert.Equal(LocMain.Key("season_hud_daily_streak_claim"), card.Title);
    }

    [Fact]
    public void Each_day_of_a_streak_is_celebrated_once_also_when_it_begins_anew()
    {
        Reach();
        Goals.Claim(Day, Day.Progress![0]);
        _app.Run(2);
        Assert.True(Streak.ShouldShowDailyStreakAnimation());
        Streak.SetDailyStreaksAnimationSeen();
        Assert.False(Streak.ShouldShowDailyStreakAnimation());

        _app.Skip(TimeSpan.FromDays(2));
        _app.Run(1);
        Day.Streak = new() { CurrentStreak = 1, LastStreakTimestamp = TimeUtils.ServerUnix() };
        Assert.Equal((1, true), (Streak.CurrentStreak, Streak.ShouldShowDailyStreakAnimation()));
    }

    /// <summary>All three goals of the day, and none of the week.</summary>
    private void Reach()
    {
        var player = _app.Get<UserManager>().CurrentUserId.Value;
        _app.Backend.Do(call =>
        {
            for (var plays = 0; plays < 3; plays++)
                call.Data.Run(
                    $"insert into plays values ({player}, 1001, 1, {call.Unix}, 20, 'TREE,ONE,BEE,TWO', 0, 0, 0, 0, 0, '')"
                );
            // Its use is no goal of this day, but has them looked at.
            call.Feature<Wallet>().Take(call, new(player), "hindsight_product", 1, $"test {call.Unix}");
        });
        Fetch();
    }

    private void Fetch()
    {
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        var challenges = _app.Wait(
            _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.Debug, force: true)
        );
        Assert.True(challenges);
        _app.Run(0.1);
    }
}
