using Brisko.Core.Platform;
using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>The device, but for the language that the player has chosen for the game on it.</summary>
public sealed class DeviceInfoInLanguage(DeviceInfoBase device, PreferencesBase preferences) : DeviceInfoWrapper(device)
{
    private const string Key = "language";

    public override string LocaleCode =>
        preferences.GetString(Key, "") is { Length: > 0 } chosen ? chosen : base.LocaleCode;

    /// <param name="locale">As in "pt_BR".</param>
    public void Choose(string locale)
    {
        preferences.SetString(Key, locale);
        preferences.Save();
    }
}
