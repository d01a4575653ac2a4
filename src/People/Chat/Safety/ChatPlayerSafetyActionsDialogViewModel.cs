/*
 * Reports to the PlayerSafetyManager that it was shown as soon as it is initialized, and tracks
 * how the player leaves it.
 */
namespace Lexaloo.People;

/// <summary>Says why a game is gone: the opponent may not play any more.</summary>
public sealed class ChatPlayerSafetyActionsDialogViewModel : DialogViewModelBase
{
    private bool _closedByContinueButton;

    public void OnContinuePressed()
    {
        // Has to be set before Close, or WillClose could count the same press as a dismissal too.
        _closedByContinueButton = true;
        PlayerSafetyTaxonomy.TrackPlayerSafetyMissingGameDialog("continue");
        Close();
    }

    /// <summary>
    /// Doesn't close the dialog itself, so the way it is left is still tracked afterwards.
    /// </summary>
    public void OnLearnMorePressed()
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyMissingGameDialog("learn_more");
        ModelRoot.ShowChatRules();
    }

    public override void WillClose()
    {
        if (!_closedByContinueButton)
            PlayerSafetyTaxonomy.TrackPlayerSafetyMissingGameDialog("dismiss");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.PlayerSafetyManager.InformOnBannedOpponentsDialogShown();
    }
}
