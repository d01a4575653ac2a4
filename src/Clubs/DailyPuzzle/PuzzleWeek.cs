namespace Lexaloo.Clubs;

/// <summary>The seven steps of a week in which each puzzle is solved.</summary>
public static class PuzzleWeek
{
    private const int Days = 7;

    /// <param name="solved">Without it, as many as there are.</param>
    public static IReadOnlyList<PuzzleDayLook> Of(GuildsDailyPuzzleUserStreakData streaks, int? solved = null) =>
        [
            .. Enumerable
                .Range(1, Days)
                .Select(day =>
                    (solved ?? streaks.WeeklyStreak) >= day ? PuzzleDayLook.Done
                    : streaks.WeeklyStreakMilestones?.Contains(day) == true ? PuzzleDayLook.Gift
                    : PuzzleDayLook.Open
                ),
        ];
}
