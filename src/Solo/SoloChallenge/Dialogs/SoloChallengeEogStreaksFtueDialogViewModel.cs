namespace Lexaloo.Solo;

/// <summary>Explains wins in a row to who has just begun some.</summary>
public sealed class SoloChallengeEogStreaksFtueDialogViewModel : SoloChallengeDialogViewModel
{
    public int Wins =>
        SoloChallengeManager.IsStreakRevampEnabledForSequence(SoloChallengeSequence)
            ? SoloChallengeManager.GetCurrentStreakForSequence(SoloChallengeSequence)
            : Solo.GetWinsForStreak(SoloChallengeSequence);
    public int Points => Solo.GetStreakEffect(SoloChallengeSequence).BonusPoints;
    public int Tiles => Solo.GetStreakEffect(SoloChallengeSequence).BonusTiles;

    private static SoloChallengeManager Solo => ModelRoot.SoloChallengeManager;
}
