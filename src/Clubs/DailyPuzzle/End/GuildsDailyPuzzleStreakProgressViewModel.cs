/*
 * Plays the change of a streak from before the day's puzzle to after it. The manager's numbers
 * already include a won day, so Grown takes one off until _hasChanged is set; a lost game brings
 * its old streak along and falls to 0. TweenInComplete starts Change, which waits, sets the flag,
 * notifies and later closes.
 */
namespace Lexaloo.Clubs;

/// <summary>Shows for a moment how the days in a row grow by one, or go out. A tap goes on at once.</summary>
public sealed class GuildsDailyPuzzleStreakProgressViewModel : DialogViewModelBase
{
    private const float SecondsBeforeChange = 0.7f;
    private const float SecondsToLook = 2.2f;

    private GuildsDailyPuzzleGameModel? _game;
    private bool _hasChanged;

    /// <summary>The puzzle wasn't solved.</summary>
    public bool IsBroken => _game is { State: not GuildsDailyPuzzleGameState.Win };

    public bool IsOut => IsBroken && _hasChanged;

    /// <summary>It has just grown.</summary>
    public bool ShouldShowStreakIconAnimation => !IsBroken && _hasChanged;

    /// <summary>
    /// A win that makes 5 shows 4, then 5; a loss with a streak of 4 shows 4, then 0.
    /// </summary>
    public long DisplayedLongTermStreak =>
        IsBroken ? (_hasChanged ? 0 : _game?.Streak ?? 0) : Grown(Streaks.LongTermStreak);

    /// <summary>
    /// A broken streak keeps the picture of its old length, even when the number is 0.
    /// </summary>
    public AssetRef<object>? StreakImage =>
        ModelRoot.StreaksUIManager.GetDailyPuzzleImageForStreak(
            IsBroken ? _game?.Streak ?? 0 : (int)DisplayedLongTermStreak,
            useLargeImage: true
        );

    public LocKey TitleKey =>
        LocMain.Key(
            IsBroken ? "puzzle_streak_broken"
            : Streaks.LongTermStreak == 1 ? "puzzle_streak_one"
            : "puzzle_streak_caption"
        );

    public IReadOnlyList<PuzzleDayLook> Week => PuzzleWeek.Of(Streaks, IsBroken ? 0 : Grown(Streaks.WeeklyStreak));

    private static GuildsDailyPuzzleUserStreakData Streaks => ModelRoot.GuildsDailyPuzzleManager.Streaks;

    public void TapToSkip()
    {
        GuildsDailyPuzzleTaxonomy.TrackStreakOverlayTapToSkip(IsBroken ? "streak_reset" : "streak_win");
        Close();
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        StartRoutine(Change());
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _game))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    /// <summary>
    /// Never below 0: a streak of 1 gives 0, then 1, and a missing one stays 0.
    /// </summary>
    private int Grown(int? streak) => Math.Max(0, (streak ?? 0) - (_hasChanged ? 0 : 1));

    private IEnumerator<object?> Change()
    {
        yield return Wait.Seconds(SecondsBeforeChange);
        _hasChanged = true;
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent(IsBroken ? "letterIncorrect" : "star3");
        yield return Wait.Seconds(SecondsToLook);
        Close();
    }
}
