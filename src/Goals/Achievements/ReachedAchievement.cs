namespace Lexaloo.Goals;

/// <summary>A tier whose pages have come.</summary>
/// <param name="After">The next ones may come while the player looks at these.</param>
/// <param name="Skip">Leaves out those that wait behind it; none when it is the last.</param>
public sealed record ReachedAchievement(
    AchievementCardData Card,
    BookProgress Before,
    BookProgress After,
    Action? Skip
);
