/*
 * Numbers the states of the rewards pass's sign; each ProtoRewardsPassAlertsConfig describes one
 * of them.
 */
namespace Lexaloo.App;

public enum RewardsPassHudAlertState
{
    ComingSoon = 0,
    UnlockingSoon = 1,
    Default = 2,
    ClaimGoals = 3,
    ClaimRewards = 4,
    DailyGoalStreakExpiring = 5,
    DailyGoalStreakMaintain = 6,
    NewGoals = 7,
    DownloadingContent = 8,
    Awaited = 9,
}
