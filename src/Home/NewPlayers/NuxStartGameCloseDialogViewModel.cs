namespace Lexaloo.Home;

/// <summary>Asks whether the player really wants no game yet.</summary>
public sealed class NuxStartGameCloseDialogViewModel : DialogViewModelBase
{
    public void BackButtonPress()
    {
        NuxGuidedTourTaxonomy.TrackConfirmationDialogCancel();
        Close();
        ModelRoot.DialogManager.SpawnDialogWithData<NuxStartGameDialogViewModel>();
    }

    public void CloseButtonPress()
    {
        NuxGuidedTourTaxonomy.TrackConfirmationDialogDismiss();
        ModelRoot.NuxStartGameDialogUIManager.StartNone();
        Close();
    }
}
