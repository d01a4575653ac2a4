namespace Lexaloo.People;

/// <summary>Asks whether the player really wants to delete his account, before he sees what that means.</summary>
public sealed class SettingsDeleteAccountDialogViewModel : DialogViewModelBase
{
    public void OnBackButtonClicked()
    {
        SettingsTaxonomy.TrackDeleteAccountConfirmationDialogDismissed(false);
        Close();
    }

    public void OnDeleteAccountCTA()
    {
        SettingsTaxonomy.TrackDeleteAccountConfirmationDialogDismissed(true);
        Close();
        ShowWhatIsLost().DoNotAwait(Log<SettingsDeleteAccountDialogViewModel>.Instance);
    }

    private static async Task ShowWhatIsLost()
    {
        SettingsTaxonomy.TrackDeleteAccountConfirmationDialogViewed();
        var compliance = ModelRoot.ComplianceManager;
        using (ModelRoot.DialogManager.Waits.Begin())
            await compliance.FetchPin();
        ModelRoot.DialogManager.ShowSettingsWebviewScreen(
            LocMain.SettingsDeleteAccount,
            compliance.GetDeleteMyAccountUrl(),
            asPlayer: true
        );
    }
}
