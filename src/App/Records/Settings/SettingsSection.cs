namespace Lexaloo.App;

/// <summary>In the order in which the settings screen shows them.</summary>
public enum SettingsSection
{
    Game,
    Privacy,
    Account,
}
