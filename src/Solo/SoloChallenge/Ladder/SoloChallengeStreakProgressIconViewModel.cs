namespace Lexaloo.Solo;

/// <summary>How many games the player has won in a row.</summary>
public sealed class SoloChallengeStreakProgressIconViewModel : SoloChallengeSequenceViewModel
{
    public int Progress => SoloChallengeManager.GetCurrentStreakForSequence(Sequence);

    /// <summary>The next game begins with better tiles.</summary>
    public bool IsActive =>
        ModelRoot.SoloChallengeManager.GetStreakStateForSequence(Sequence) == SoloChallengeStreakState.Active;

    /// <summary>It grows with the level, where wins have some.</summary>
    public AssetRef<object>? Flame => SoloChallengeUIUtils.GetFlame(ModelRoot, Sequence);

    /// <summary>It burns as far as the player has got.</summary>
    public float Fill =>
        IsActive ? 1
        : ModelRoot.SoloChallengeManager.GetWinsForStreak(Sequence) is > 0 and var wins ? (float)Progress / wins
        : 0;

    public void OnStreakIconClicked()
    {
        SoloChallengeTaxonomy.TrackStreaksLadderIconClicked(
            ModelRoot.SoloChallengeManager.GetStreakStateForSequence(Sequence),
            Progress
        );
        ModelRoot.SoloChallengeUIManager.ShowStreaksInfoDialog(Sequence);
    }
}
