namespace Lexaloo.Solo;

/// <summary>Explains wins in a row to who has just begun some.</summary>
public sealed class SoloChallengeEogStreaksFtueDialogViewModel : DialogViewModelBase
{
    public int Wins => ModelRoot.SoloChallengeManager.MaxStreak ?? 0;
    public int Points => ModelRoot.SoloChallengeManager.StreakTileBonusPoints;
    public int Tiles => ModelRoot.SoloChallengeManager.StreakTileBonusCount;
}
