/*
 * Builds the player from whom the samples start. Give logs in as a guest, waits until season,
 * inventory and packages have come, then replaces the challenges and claims with fixed ones
 * through AddGoals, AddSeason and AddClaims. These must agree by number: challenge 1 holds the
 * daily goals, 2 the week, 3 the season and 4 the premium goal, and the claims point to 1, 2 and
 * 3. Times are set relative to the server's clock, so the countdowns start alike on each run.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

// The player whom the samples show, in the middle of a season.
internal static partial class GoalSamples
{
    internal static async Task Give(ModelRoot root, int days = 4)
    {
        // Only the call matters here, as the result is dropped: the system is asked for before the
        // season arrives.
        _ = root.Get<RewardsPassDLCSystem>();
        await Task.WhenAll(
            root.PersonalDailyGoalsStreakUIManager.WhenInitialized,
            root.NavigationManager.WhenInitialized
        );
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        // Looks every 0.05 seconds and has no limit, so the samples go on only when a season is
        // running.
        while (root.RewardsPassManager.CurrentRewardsPassDooberChallenge is null)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.05));
        await root.EconomyManager.HasFetchedInventorySinceColdLaunch.WhenValueIsTrueAsync();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        // What a new player gets comes now, and after it all that he has. It would take back what is given here.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        root.PersonalDailyGoalsStreakUIManager.SetFtueSeen();
        // Taken before the map is cleared, because AddSeason still needs the levels and the theme
        // of this season.
        var season = root.RewardsPassManager.CurrentRewardsPassDooberChallenge!;
        root.ChallengesManager.ChallengeMap.Clear();
        AddGoals(root, days);
        AddSeason(root, season);
        AddClaims(root);
    }

    private static void AddGoals(ModelRoot root, int days)
    {
        var now = TimeUtils.ServerUnix();
        // Goal 0 is done and has a claim in AddClaims, goal 1 is done without one, and goal 2 is
        // open. The 18,730 seconds left are 5 hours, 12 minutes and 10 seconds. By default the
        // streak is at 4 of the 7 days to a milestone.
        Add(
            root,
            new PersonalDailyGoalChallengeModel(),
            new ChallengeResponse
            {
                Id = 1,
                Type = new(ChallengeType.PersonalDailyGoal),
                StartedAtTimestamp = now - 60_000,
                EndedAtTimestamp = now + 18_730,
                DailyGoalStreaks = new()
                {
                    CurrentStreak = days,
                    LastStreakTimestamp = now - 100,
                    Tuning = new()
                    {
                        MilestoneLength = 7,
                        NumberOfMilestones = 4,
                        KeysRewarded = 100,
                    },
                },
                Progress =
                [
                    Goal(0, ChallengeGoalType.GreaterThanPoint, "40", 1, 1, 20),
                    Goal(1, ChallengeGoalType.WordsPlayed, null, 10, 10, 20),
                    LettersOf("CLOVER", "CLO__R"),
                ],
            }
        );
        // The first two goals are done, and AddClaims has a claim for index 1. The 640 points fall
        // short of 1000 and 2000, so the others are open.
        Add(
            root,
            new PersonalChallengeModel(),
            new ChallengeResponse
            {
                Id = 2,
                Type = new(ChallengeType.PersonalWeeklyChallenge),
                StartedAtTimestamp = now - 200_000,
                EndedAtTimestamp = now + 364_000,
                Badge = new() { BadgeId = 3, ImageName = "pictures/badges/week" },
                Progress =
                [
                    Goal(0, ChallengeGoalType.Points, null, 200, 200, 20),
                    Goal(1, ChallengeGoalType.Points, null, 500, 500, 30),
                    Goal(2, ChallengeGoalType.Points, null, 640, 1000, 50),
                    Goal(3, ChallengeGoalType.Points, null, 640, 2000, 80),
                ],
            }
        );
        Add(
            root,
            new PersonalChallengeModel(),
            new ChallengeResponse
            {
                Id = 4,
                Type = new(ChallengeType.PersonalPremiumDailyGoal),
                StartedAtTimestamp = now - 60_000,
                EndedAtTimestamp = now + 18_730,
                Progress = [Goal(0, ChallengeGoalType.MultipleWordsInTurn, "2", 1, 3, 30)],
            }
        );
    }

    /// <summary>
    /// Must run after Give, which clears the map. The keys are 0, as each goal brings a box
    /// instead.
    /// </summary>
    private static void AddGoalsOfFirstEdition(ModelRoot root) =>
        Add(
            root,
            new ChallengeModel(),
            new ChallengeResponse
            {
                Id = 5,
                Type = new(ChallengeType.DailyGoal),
                StartedAtTimestamp = TimeUtils.ServerUnix() - 60_000,
                EndedAtTimestamp = TimeUtils.ServerUnix() + 18_730,
                Progress =
                [
                    Boxed(Goal(0, ChallengeGoalType.GreaterThanPoint, "40", 1, 1, keys: 0), "daily_challenge"),
                    Boxed(Goal(1, ChallengeGoalType.WordsPlayed, null, 6, 10, keys: 0), "daily_challenge"),
                    Boxed(Goal(2, ChallengeGoalType.AnyBonusTile, null, 3, 5, keys: 0), "word_wheel"),
                ],
            }
        );

    /// <summary>
    /// Needs a goal whose Rewards is set, as Goal does. The box word_wheel becomes the id
    /// lxo3_mystery_box_word_wheel, by which the drawer's cell finds its icon.
    /// </summary>
    private static ChallengeProgress Boxed(ChallengeProgress goal, string box)
    {
        goal.Rewards!.Claimables = [new() { Id = $"lxo3_mystery_box_{box}" }];
        return goal;
    }

    /// <summary>
    /// Progress counts the letters in played and leaves out the blanks: CLO__R has 4 of the 6 in
    /// CLOVER, so the goal stays open.
    /// </summary>
    private static ChallengeProgress LettersOf(string word, string played)
    {
        var goal = Goal(2, ChallengeGoalType.PlayLettersFromWord, word, played.Count(char.IsLetter), word.Length, 30);
        goal.WordToSpellProgress = played;
        return goal;
    }

    /// <param name="real">Lends its levels and its looks.</param>
    private static void AddSeason(ModelRoot root, RewardsPassDooberChallengeModel real)
    {
        var now = TimeUtils.ServerUnix();
        // The 5 seconds on top of 12 days keep a count of whole days at 12 for the first moments.
        // In the raw string three braces mark the inserted theme key, while fewer stay as part of
        // the JSON.
        Add(
            root,
            new RewardsPassDooberChallengeModel(),
            new ChallengeResponse
            {
                Id = 3,
                Type = new(ChallengeType.SeasonPassDooberEvent),
                StartedAtTimestamp = now - 200_000,
                EndedAtTimestamp = now + 12 * TimeUtils.DayInSeconds + 5,
                LevelRewards = real.RewardsPassChallengeRewards,
                Level = 6,
                LevelProgress = 20,
                LevelTarget = 30,
                ChallengeConfigData = $$$"""{"config":{"theme_key":"{{{real.Theme.Key}}}"}}""",
            }
        );
    }

    private static void AddClaims(ModelRoot root)
    {
        root.EconomyManager.Model.ClaimableItemMap.Clear();
        // Levels 3 and 6 get the keys 13 and 16, clear of the 1 and 2 used below. Neither lies
        // above the level 6 that AddSeason sets.
        foreach (var level in new[] { 3, 6 })
            root.EconomyManager.Model.ClaimableItemMap[10 + level] = new(
                10 + level,
                new()
                {
                    ClaimType = new(ClaimType.SeasonPass),
                    ChallengeId = 3,
                    Level = level,
                    Vip = false,
                }
            );
        // A claim names its goal by challenge and index, so the two must fit a goal that AddGoals
        // has made complete.
        root.EconomyManager.Model.ClaimableItemMap[1] = new(
            1,
            new()
            {
                ClaimType = new(ClaimType.PersonalGoals),
                GrantedFromChallengeId = 1,
                GrantedFromGoalIndex = 0,
            }
        );
        root.EconomyManager.Model.ClaimableItemMap[2] = new(
            2,
            new()
            {
                ClaimType = new(ClaimType.PersonalGoals),
                GrantedFromChallengeId = 2,
                GrantedFromGoalIndex = 1,
            }
        );
    }

    /// <summary>
    /// The key is read after Update, as a new model has its id only from the response. A challenge
    /// with the same id is replaced.
    /// </summary>
    private static void Add(ModelRoot root, ChallengeModel challenge, ChallengeResponse told)
    {
        told.Status = new(ChallengeStatus.Published);
        challenge.Update(told);
        root.ChallengesManager.ChallengeMap[challenge.Id] = challenge;
    }

    /// <summary>
    /// Completed follows from the numbers: 10 of 10 is done, 4 of 6 is not. Rewards is set even for
    /// 0 keys, because Boxed and Tokens write into it.
    /// </summary>
    private static ChallengeProgress Goal(
        int index,
        ChallengeGoalType type,
        string? subtype,
        int progress,
        int target,
        int keys
    ) =>
        new()
        {
            Index = index,
            Type = new(type),
            Subtype = subtype,
            Progress = progress,
            GoalValue = target,
            Completed = progress >= target,
            Rewards = new() { PersonalPoints = keys },
        };
}
