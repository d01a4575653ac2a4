namespace Lexaloo.Solo;

/// <summary>How the ladder works.</summary>
public sealed class SoloChallengeInfoDialogViewModel : SoloChallengeDialogViewModel
{
    /// <summary>Of each player.</summary>
    public int Moves => ModelRoot.SoloChallengeManager.MovesPerLevel;

    /// <summary>They take so many in a row to bring better tiles.</summary>
    public int Wins => ModelRoot.SoloChallengeManager.GetWinsForStreak(SoloChallengeSequence);
}
