/*
 * Holds the player's switch for HapticsManager; it starts out on.
 */
namespace Lexaloo.Ui;

public sealed class HapticsManagerModel
{
    public bool SettingsEnabled { get; set; } = true;
}
