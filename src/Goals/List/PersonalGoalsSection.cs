namespace Lexaloo.Goals;

/// <summary>The parts of the list of goals, as experiments name them.</summary>
public enum PersonalGoalsSection
{
    DailyGoals = 0,
    EventChallenge = 1,
    ExtWeeklyChallenge = 2,
    PremiumDailyGoals = 3,
    SeasonalChallenge = 4,
    WeekendChallenge = 5,
    WeeklyChallenge = 6,
    PersonalSeasonalChallenge = 7,
}
