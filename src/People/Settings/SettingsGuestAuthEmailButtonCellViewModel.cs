/*
 * Counts the tap, then starts the email login as one from outside the login screen, and returns
 * without awaiting it.
 */
namespace Lexaloo.People;

/// <summary>Lets a guest keep his games.</summary>
public sealed class SettingsGuestAuthEmailButtonCellViewModel : SettingsCellViewModelBase
{
    public override void Press()
    {
        LoginTaxonomy.TrackGuestAuthSettingsOptions(GuestAuthDialogType.GuestAuthSettings, "clicked", "email");
        ModelRoot
            .LoginUIManager.LoginWithEmail(fromLoginScreen: false)
            .DoNotAwait(Log<SettingsGuestAuthEmailButtonCellViewModel>.Instance);
    }
}
