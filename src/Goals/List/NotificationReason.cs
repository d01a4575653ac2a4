namespace Lexaloo.Goals;

/// <summary>Why a banner of the season shows.</summary>
public enum NotificationReason
{
    GoalComplete = 0,

    /// <summary>The same for a goal that is about certain letters.</summary>
    TileGoalComplete = 1,

    /// <summary>There is a goal that the player didn't have before.</summary>
    Unlocked = 2,

    /// <summary>The keys have opened a level with a prize.</summary>
    RewardsReady = 3,
    StreakProgressed = 4,
}
