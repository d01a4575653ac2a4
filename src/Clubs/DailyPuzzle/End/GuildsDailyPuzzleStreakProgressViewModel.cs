namespace Lexaloo.Clubs;

/// <summary>How many puzzles a member has solved in a row, and on which days gifts come.</summary>
public sealed class GuildsDailyPuzzleStreakProgressViewModel : DialogViewModelBase
{
    /// <summary>Else the player only looks at it.</summary>
    private bool _isEndOfGame;

    public bool IsBroken => _isEndOfGame && Puzzle.CurrentGame.State == GuildsDailyPuzzleGameState.Loss;

    /// <summary>After a loss, what is lost.</summary>
    public int Streak => IsBroken ? Puzzle.CurrentGame.Streak : Puzzle.Streaks.LongTermStreak ?? 0;

    public AssetRef<object>? StreakImage =>
        ModelRoot.StreaksUIManager.GetDailyPuzzleImageForStreak(Streak, useLargeImage: true);

    public LocKey TitleKey =>
        LocMain.Key(
            IsBroken ? "puzzle_streak_broken"
            : Streak == 1 ? "puzzle_streak_one"
            : "puzzle_streak_title"
        );

    public IReadOnlyList<PuzzleDayLook> Week => PuzzleWeek.Of(Puzzle.Streaks);

    /// <summary>The next number of days in a row that brings coins.</summary>
    public int NextGift => Puzzle.Streaks.LongTermStreakMilestones?.FirstOrDefault() ?? 0;

    public bool HasNextGift => NextGift > 0;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _isEndOfGame = data is [true];
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
