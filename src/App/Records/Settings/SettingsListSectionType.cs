namespace Lexaloo.App;

/// <summary>In the order in which the settings screen shows them.</summary>
public enum SettingsListSectionType
{
    None = 0,

    /// <summary>Without a title, as it stands above all others.</summary>
    EditProfile = 1,

    Subscriptions = 2,
    Notifications = 3,
    Legal = 4,
    Challenge = 5,
    Game = 6,
    Privacy = 7,
    Languages = 8,
    Account = 9,
}
