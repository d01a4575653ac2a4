namespace Lexaloo.Goals;

/// <summary>How a day looks.</summary>
public enum CalendarDayClaimStatus
{
    PastClaimed = 0,
    PastUnclaimed = 1,
    PresentClaimed = 2,
    PresentUnclaimed = 3,
    Upcoming = 4,
}
