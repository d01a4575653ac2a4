using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

/// <summary>How many puzzles a member has solved in a row, and on which days gifts come.</summary>
public sealed class GuildsDailyPuzzleWeeklyStreakDialogViewModel : DialogViewModelBase
{
    public int Streak => Streaks.LongTermStreak ?? 0;

    public AssetRef<object>? StreakImage =>
        ModelRoot.StreaksUIManager.GetDailyPuzzleImageForStreak(Streak, useLargeImage: true);

    public bool HasStreak => Streak > 0;

    public LocKey TitleKey =>
        LocMain.Key(
            Streak switch
            {
                0 => "puzzle_streak_none",
                1 => "puzzle_streak_one",
                _ => "puzzle_streak_title",
            }
        );

    /// <summary>What the week still brings, or that it has brought all.</summary>
    public LocKey WeekKey =>
        LocMain.Key(Streaks.WeeklyStreak >= TimeUtils.DaysInWeek ? "puzzle_streak_week_done" : "puzzle_streak_week");

    public IReadOnlyList<PuzzleDayLook> Week => PuzzleWeek.Of(Streaks);

    /// <summary>The next number of days in a row that brings coins.</summary>
    public int NextGift => Streaks.LongTermStreakMilestones?.FirstOrDefault() ?? 0;

    public bool HasNextGift => NextGift > 0;

    private static GuildsDailyPuzzleUserStreakData Streaks => ModelRoot.GuildsDailyPuzzleManager.Streaks;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
