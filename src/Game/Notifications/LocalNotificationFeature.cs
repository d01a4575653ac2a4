/*
 * Keys the reminder providers in LocalNotificationManager, with explicit numbers that don't shift
 * when a member is added or moved.
 */
namespace Lexaloo.Game;

/// <summary>Who reminds the player.</summary>
public enum LocalNotificationFeature
{
    AutoStartReact = 0,
    CasualGame = 1,
    DailyChallenge = 2,
    GuildsLeaderboard = 4,
    PersonalDailyGoalStreaks = 5,
    PersonalGoals = 6,
    QuickPlay = 7,
    RewardedLeaderboard = 8,
    SeasonPass = 9,
    SoloChallenge = 10,
    WOTD = 11,
    ClubDailyPuzzle = 12,
    WordSearch = 13,
    DedidAdozav = 14,
    DoziRodo = 15,
}
