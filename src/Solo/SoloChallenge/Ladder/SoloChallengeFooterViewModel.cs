/*
 * Opens the info dialog for the sequence to which the cell's ladder belongs. A cell has to be
 * taken first, because the id and the click both read _ladder.
 */
namespace Lexaloo.Solo;

/// <summary>Leads to how the ladder works.</summary>
public sealed class SoloChallengeFooterViewModel : ViewModelBase
{
    private SoloChallenge _ladder = null!;

    public string SequenceId => _ladder.ParentSequence.Id.ToString(CultureInfo.InvariantCulture);

    public void OnInfoButtonClicked() =>
        ModelRoot.DialogManager.SpawnDialogWithData<SoloChallengeInfoDialogViewModel>(_ladder.ParentSequence);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Other data leaves the ladder as it was and skips the base initialization too.
        if (!ValidateArguments(data, out SoloChallengeMiniLadderSequenceDataModel cell))
            return;
        _ladder = cell.SoloChallenge;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
