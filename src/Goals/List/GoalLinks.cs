namespace Lexaloo.Goals;

/// <summary>Where a player gets on with a goal.</summary>
public static class GoalLinks
{
    /// <summary>All others are reached in a game: the next in which it is the player's turn, or a new one.</summary>
    private static readonly Dictionary<ChallengeGoalType, DeepLinkScreen> Screens = new()
    {
        [ChallengeGoalType.CasualGames] = DeepLinkScreen.CasualGame,
        [ChallengeGoalType.ClaimDailyGoals] = DeepLinkScreen.PersonalGoalsScreen,
        [ChallengeGoalType.ClaimPersonalDailyGoals] = DeepLinkScreen.PersonalGoalsScreen,
        [ChallengeGoalType.DailyBoardGoal] = DeepLinkScreen.GameboardDailyChallenge,
        [ChallengeGoalType.DefeatSoloSeriesBot] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.SoloSeriesChallengeCompletion] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.SoloSeriesMasteryStarsGoal] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.SoloSeriesTierCompletion] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.SoloSeriesTierUnlockGoal] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.NewGamesCreated] = DeepLinkScreen.CreateGame,
        [ChallengeGoalType.NewPeople] = DeepLinkScreen.CreateGame,
        [ChallengeGoalType.QuickPlayEventStar] = DeepLinkScreen.QuickPlayEvents,
        [ChallengeGoalType.QuickPlayEventWins] = DeepLinkScreen.QuickPlayEvents,
        [ChallengeGoalType.WordSearchGamesComplete] = DeepLinkScreen.WordSearch,
        [ChallengeGoalType.ClubMatesMove] = DeepLinkScreen.Guilds,
        [ChallengeGoalType.ClubCollectXTrophiesGoal] = DeepLinkScreen.Guilds,
        [ChallengeGoalType.RematchGamesCreated] = DeepLinkScreen.GameList,
        [ChallengeGoalType.WeeklyChallengeCompletion] = DeepLinkScreen.GameList,
    };

    public static DeepLinkParameters GetLinkParameters(ChallengeGoalType type) =>
        new()
        {
            LxAction = DeepLinkAction.Navigate,
            LxScreenEnum = Screens.GetValueOrDefault(type, DeepLinkScreen.GameboardOrCreateGame),
        };
}
