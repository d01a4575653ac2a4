namespace Lexaloo.People;

/// <summary>How people are expected to talk. Once it was open, it counts as read.</summary>
public sealed class CommunityGuidelinesDialogViewModel : DialogViewModelBase
{
    public void OnContinueChatPressed()
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyContinueToChat();
        Close();
    }

    public void OnLearnMorePressed()
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyLearnMoreLinkClicked();
        ModelRoot.ShowChatRules();
    }

    public override void WillClose()
    {
        ModelRoot.ConversationManager.SetGuidelinesDialogFlag(true);
        PlayerSafetyTaxonomy.TrackPlayerSafetyDismissGuidelines();
    }
}
