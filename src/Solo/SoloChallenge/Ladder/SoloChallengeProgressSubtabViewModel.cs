namespace Lexaloo.Solo;

/// <summary>All stars of a sequence.</summary>
public sealed class SoloChallengeProgressSubtabViewModel : ViewModelBase
{
    private SoloChallengeSequence _sequence = null!;

    public string SequenceId => _sequence.Id.ToString(CultureInfo.InvariantCulture);
    public string BandColorKey =>
        SoloChallengeThemeHelper.GetTabSelectedColorKey(ModelRoot.SoloChallengeUIManager.CurrentTabSelectedIndex);
    public int MasteryStarsEarned => _sequence.MasteryProgress;
    public int MasteryStarsTotal => _sequence.MasteryStarTotal;
    public bool IsStreakEnabled => ModelRoot.SoloChallengeManager.IsStreakEnabled;

    public void OnProgressBarClicked()
    {
        SoloChallengeTaxonomy.TrackMasteryRewardsMiniDialog("clicked", _sequence);
        ModelRoot.DialogManager.SpawnDialogWithData<SoloChallengeMasteryInfoDialogViewModel>(_sequence);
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
