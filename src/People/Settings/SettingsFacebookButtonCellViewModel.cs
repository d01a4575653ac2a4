/*
 * Offers to connect or to disconnect according to LoginManager.IsLoggedInToFacebook, which the
 * title and Press each read afresh, so a tap follows the login state of that moment.
 */
namespace Lexaloo.People;

/// <summary>Connects a social network, or lets it go.</summary>
public sealed class SettingsFacebookButtonCellViewModel : SettingsCellViewModelBase
{
    public override LocKey TitleKey =>
        ModelRoot.LoginManager.IsLoggedInToFacebook ? LocMain.Key("settings_disconnect_network") : base.TitleKey;

    public override void Press()
    {
        var connect = ModelRoot.IncentivizedFBConnectUIManager;
        if (ModelRoot.LoginManager.IsLoggedInToFacebook)
        {
            connect.ShowSettingsDisconnectDialog();
            return;
        }
        // Only a guest's tap is counted here, and only on the way to connecting.
        if (ModelRoot.LoginManager.IsGuestUser)
            LoginTaxonomy.TrackGuestAuthSettingsOptions(GuestAuthDialogType.GuestAuthSettings, "clicked", "facebook");
        connect.ConnectFrom("Settings");
    }
}
