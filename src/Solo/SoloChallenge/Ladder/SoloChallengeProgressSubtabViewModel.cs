/*
 * Shows the star total of the sequence that the base class stores, coloured after the selected
 * ladder tab. A click on the bar is tracked and opens the dialog about the prizes.
 */
namespace Lexaloo.Solo;

/// <summary>All stars of a sequence.</summary>
public sealed class SoloChallengeProgressSubtabViewModel : SoloChallengeSequenceViewModel
{
    public string SequenceId => Sequence.Id.ToString(CultureInfo.InvariantCulture);
    public string BandColorKey =>
        SoloChallengeThemeHelper.GetTabSelectedColorKey(ModelRoot.SoloChallengeUIManager.CurrentTabSelectedIndex);
    /// <summary>
    /// Stars that have yet to arrive on screen are left out: 20 earned with 2 to come shows 18.
    /// </summary>
    public int MasteryStarsEarned =>
        Sequence.MasteryProgress - (Object.Above<SoloChallengeLadderScreenViewModel>()?.StarsToCome ?? 0);
    public int MasteryStarsTotal => Sequence.MasteryStarTotal;
    public bool IsStreakEnabled => ModelRoot.SoloChallengeManager.IsStreakEnabled;

    public void OnProgressBarClicked()
    {
        SoloChallengeTaxonomy.TrackMasteryRewardsMiniDialog("clicked", Sequence);
        ModelRoot.DialogManager.SpawnDialogWithData<SoloChallengeMasteryInfoDialogViewModel>(Sequence);
    }
}
