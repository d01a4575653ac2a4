/*
 * Explains the win streak of a sequence: how far it has come, what it brings and, where there are
 * levels, what each of them gives. Nothing is stored; each property asks the manager or the
 * sequence anew when it is read.
 */
namespace Lexaloo.Solo;

/// <summary>What wins in a row bring.</summary>
public sealed class SoloChallengeStreakInfoDialogViewModel : SoloChallengeDialogViewModel
{
    public int CurrentStreak => SoloChallengeManager.GetCurrentStreakForSequence(SoloChallengeSequence);
    public int MaxStreak => Solo.GetWinsForStreak(SoloChallengeSequence);
    /// <summary>
    /// Reads "2 / 5" on the way and "5 / 5" at the goal, but only "7" beyond it.
    /// </summary>
    public string CurrentStreakOverMax =>
        CurrentStreak > MaxStreak ? $"{CurrentStreak}" : $"{CurrentStreak} / {MaxStreak}";
    /// <summary>
    /// 2 wins of 5 fill 0.4, and 7 of 5 stay at 1. Without the cast 2 / 5 would be 0, and a maximum
    /// of 0 is caught before the division.
    /// </summary>
    public float StreakToFill => MaxStreak == 0 ? 0 : Math.Min(CurrentStreak / (float)MaxStreak, 1);
    public int Wins => MaxStreak;
    public int Tiles => Solo.GetStreakEffect(SoloChallengeSequence).BonusTiles;
    public int Points => Solo.GetStreakEffect(SoloChallengeSequence).BonusPoints;

    /// <summary>Where there are levels, they are told one by one.</summary>
    public string BodyKey =>
        !HasLevels ? "solo_streak_body"
        : StreakLevel > 0 ? "solo_streak_now"
        : "solo_how_streak";
    public bool HasLevels => SoloChallengeManager.IsStreakRevampEnabledForSequence(SoloChallengeSequence);
    /// <summary>
    /// One line for each level, lowest key first; without level data the text is empty.
    /// </summary>
    public string Levels =>
        string.Join(
            '\n',
            from level in SoloChallengeSequence.SequenceChallengeModel.StreakRevamp?.StreakEffects ?? []
            orderby level.Key
            select LocMain.Text("solo_streak_level", level.Key, level.Value.BonusTiles, level.Value.BonusPoints)
        );

    /// <summary>0 before the first.</summary>
    public int StreakLevel => SoloChallengeSequence.SequenceChallengeModel.StreakRevampCurrentStreakLevel ?? 0;
    public AssetRef<object>? Flame => SoloChallengeUIUtils.GetFlame(ModelRoot, SoloChallengeSequence);

    private static SoloChallengeManager Solo => ModelRoot.SoloChallengeManager;

    protected override void TrackView() =>
        SoloChallengeTaxonomy.TrackStreakInfoDialogViewed(
            SoloChallengeSequence,
            ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Gameboard
        );
}
