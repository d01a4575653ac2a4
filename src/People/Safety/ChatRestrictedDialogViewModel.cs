namespace Lexaloo.People;

/// <summary>Tells a player that he may write to nobody but friends for now, and by which rules.</summary>
public sealed class ChatRestrictedDialogViewModel : DialogViewModelBase
{
    public static bool CanWriteToSupport => ModelRoot.Find<ICustomerSupport>()?.HasConversation == true;

    public static void OnRulesClicked(string link) => ModelRoot.ShowChatRules();

    public static void OnTermsClicked(string link) => ModelRoot.ShowTermsOfService();

    public void OnPrimaryButtonPressed()
    {
        PlayerSafetyTaxonomy.TrackChatRestrictedDialogClickPrimary();
        Close();
    }

    public void OnSecondaryButtonPressed()
    {
        PlayerSafetyTaxonomy.TrackChatRestrictedDialogClickSecondary();
        ModelRoot.Find<ICustomerSupport>()?.ShowConversation();
        Close();
    }
}
