namespace Lexaloo.Solo;

/// <summary>How many games the player has won in a row.</summary>
public sealed class SoloChallengeStreakProgressIconViewModel : ViewModelBase
{
    private SoloChallengeSequence _sequence = null!;

    public int Progress => SoloChallengeManager.GetCurrentStreakForSequence(_sequence);

    /// <summary>The next game begins with better tiles.</summary>
    public bool IsActive =>
        ModelRoot.SoloChallengeManager.GetStreakStateForSequence(_sequence) == SoloChallengeStreakState.Active;

    /// <summary>It grows with the level, where wins have some.</summary>
    public AssetRef<object>? Flame => SoloChallengeUIUtils.GetFlame(ModelRoot, _sequence);
    public string FlameMaterial => IsActive ? "" : "grey";

    public void OnStreakIconClicked()
    {
        SoloChallengeTaxonomy.TrackStreaksLadderIconClicked(
            ModelRoot.SoloChallengeManager.GetStreakStateForSequence(_sequence),
            Progress
        );
        ModelRoot.SoloChallengeUIManager.ShowStreaksInfoDialog(_sequence);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeSequence sequence))
            return;
        _sequence = sequence;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
