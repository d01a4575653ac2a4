namespace Lexaloo.App;

/// <summary>The kinds of cells on the settings screen, each with a template and view model of its own.</summary>
public enum SettingsCellType
{
    None = 0,
    Navigation = 1,
    Toggle = 2,
    LogoutButton = 3,
    FacebookConnectButton = 4,
    FacebookDisconnectButton = 5,
    DeleteAccount = 6,
    GuestAuthLoginEmailButton = 7,
    GuestAuthLoginSiwaButton = 8,
    GuestAuthLoginFacebookButton = 9,
}
