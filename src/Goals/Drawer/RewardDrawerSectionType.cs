namespace Lexaloo.Goals;

/// <summary>What each day brings, as the drawer above the games lists it.</summary>
public enum RewardDrawerSectionType
{
    DailyGoals,
    DailyChallenge,
    DailyLoginBonus,
}
