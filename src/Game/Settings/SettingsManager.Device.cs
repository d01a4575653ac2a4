/*
 * Remembers in the preferences, under a key for each player, which KeptByDevice switches are off.
 * SetSettingEnabled writes the list after a change, and the handler of
 * CurrentUserHqxDataLoadedEvent reads it back.
 */
namespace Lexaloo.Game;

// What only this device knows. A log-out deletes it with all else, but whoever logs in here again finds it as he left it.
public sealed partial class SettingsManager
{
    private static readonly SettingsListItem[] KeptByDevice =
    [
        SettingsListItem.Sound,
        SettingsListItem.NotifSounds,
        SettingsListItem.InlineNotifs,
        SettingsListItem.Vibration,
        SettingsListItem.MatchOfTheDay,
        SettingsListItem.Memories,
        SettingsListItem.SoloChallengeAutostart,
        SettingsListItem.DeluxeTileAnimations,
        SettingsListItem.WeeklyChallengeNotifs,
    ];

    private void KeepForNextLogin()
    {
        if (_users.CurrentUser is not { } self)
            return;
        var off = KeptByDevice.Where(item => !SettingCurrentlyEnabled(item)).ToList();
        // With Sound and Memories off, "Sound,Memories" is stored. With nothing off, the key goes,
        // so that no old list is applied later.
        if (off.Count > 0)
            _preferences.SetString(KeyOf(self), string.Join(',', off));
        else
            _preferences.DeleteKey(KeyOf(self));
        _preferences.Save();
    }

    private void TakeFromLastLogin(CurrentUserModel self)
    {
        var off = _preferences.GetString(KeyOf(self)).Split(',');
        // Items are matched by their text. One that isn't listed keeps the value it has.
        foreach (var item in KeptByDevice.Where(item => off.Contains($"{item}")))
            Set(item, false);
    }

    private static string KeyOf(CurrentUserModel self) => $"SwitchedOff.{self.HqxId.Value}";
}
