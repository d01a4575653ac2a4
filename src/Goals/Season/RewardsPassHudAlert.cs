namespace Lexaloo.Goals;

/// <summary>What matters most in the season now.</summary>
/// <param name="Prize">The best of those that wait, once it is known what they hold.</param>
/// <param name="Count">Of all that waits in it for the player. The end of the last one is told separately.</param>
public sealed record RewardsPassHudAlert(RewardsPassHudAlertState State, RewardsPassRewardModel? Prize, int Count)
{
    public string Name =>
        State switch
        {
            RewardsPassHudAlertState.ComingSoon => "coming_soon",
            RewardsPassHudAlertState.UnlockingSoon => "unlocking_soon",
            RewardsPassHudAlertState.DownloadingContent => "downloading_content",
            RewardsPassHudAlertState.ClaimGoals => "claim_goals",
            RewardsPassHudAlertState.ClaimRewards => "claim_rewards",
            RewardsPassHudAlertState.DailyGoalStreakExpiring => "daily_streak_expiring",
            RewardsPassHudAlertState.DailyGoalStreakMaintain => "daily_streak_maintain",
            RewardsPassHudAlertState.NewGoals => "new_goals",
            RewardsPassHudAlertState.Awaited => "awaited",
            _ => "default",
        };

    public static RewardsPassHudAlert Find(
        RewardsPassManager pass,
        FirstSeasonUIManager firstSeason,
        PersonalGoalsListUIManager list,
        PersonalDailyGoalsStreakUIManager streaks
    )
    {
        if (!pass.HasActiveChallenge || !pass.Theme.IsThere)
        {
            return new(
                !pass.IsFeatureUnlocked() ? RewardsPassHudAlertState.UnlockingSoon
                    : pass.HasActiveChallenge ? RewardsPassHudAlertState.DownloadingContent
                    : pass.IsSeasonAwaited ? RewardsPassHudAlertState.Awaited
                    : RewardsPassHudAlertState.ComingSoon,
                Prize: null,
                Count: 0
            );
        }
        var (prize, goals) = (pass.BestUnclaimedReward, list.ClaimableGoalsCount);
        var hasStreak = streaks is { IsEnabled: true, CurrentStreak: > 0 };
        var state =
            hasStreak && streaks.TodayStatus == PersonalDailyGoalsStreaksStatus.Expiring
                ? RewardsPassHudAlertState.DailyGoalStreakExpiring
            // The keys of goals are a new player's first step, though his first prize waits already.
            : goals > 0 && firstSeason.ShouldShowSeasonPassIntroFtue ? RewardsPassHudAlertState.ClaimGoals
            : prize is not null || pass.HasUnknownReward ? RewardsPassHudAlertState.ClaimRewards
            : pass.AreClaimablesAwaited ? RewardsPassHudAlertState.Awaited
            : goals > 0 ? RewardsPassHudAlertState.ClaimGoals
            : !list.HasNewChallenges ? RewardsPassHudAlertState.Default
            : hasStreak && streaks.TodayStatus != PersonalDailyGoalsStreaksStatus.Completed
                ? RewardsPassHudAlertState.DailyGoalStreakMaintain
            : RewardsPassHudAlertState.NewGoals;
        return new(state, prize, goals + pass.CurrentClaimables.Count);
    }
}
