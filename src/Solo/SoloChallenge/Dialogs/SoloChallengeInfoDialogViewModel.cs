namespace Lexaloo.Solo;

/// <summary>How the ladder works.</summary>
public sealed class SoloChallengeInfoDialogViewModel : SoloChallengeDialogViewModel
{
    /// <summary>Of each player.</summary>
    public int Moves => ModelRoot.SoloChallengeManager.MovesPerLevel;

    /// <summary>So many wins in a row bring better tiles.</summary>
    public int Wins => ModelRoot.SoloChallengeManager.GetWinsForStreak(SoloChallengeSequence);
}
