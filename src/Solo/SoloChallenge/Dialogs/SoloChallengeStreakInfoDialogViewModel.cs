namespace Lexaloo.Solo;

/// <summary>What wins in a row bring.</summary>
public sealed class SoloChallengeStreakInfoDialogViewModel : SoloChallengeDialogViewModel
{
    public int CurrentStreak => SoloChallengeManager.GetCurrentStreakForSequence(SoloChallengeSequence);
    public int MaxStreak => Solo.MaxStreak ?? 0;
    public float StreakToFill => MaxStreak == 0 ? 0 : Math.Min(CurrentStreak / (float)MaxStreak, 1);
    public int Wins => MaxStreak;
    public int Tiles => Solo.StreakTileBonusCount;
    public int Points => Solo.StreakTileBonusPoints;

    private static SoloChallengeManager Solo => ModelRoot.SoloChallengeManager;

    protected override void TrackView() => SoloChallengeTaxonomy.TrackStreakInfoDialogViewed(SoloChallengeSequence);
}
