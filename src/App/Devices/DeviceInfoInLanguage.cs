using Brisko.Core.Platform;
using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>The device, but for the language that the player has chosen for the game on it.</summary>
/// <param name="forThisRun">Counts before what he has chosen earlier. As in "pt_BR".</param>
public sealed class DeviceInfoInLanguage(DeviceInfoBase device, PreferencesBase preferences, string? forThisRun = null)
    : DeviceInfoWrapper(device)
{
    private const string Key = "language";

    private string? _forThisRun = forThisRun;

    public override string LocaleCode =>
        _forThisRun ?? (preferences.GetString(Key, "") is { Length: > 0 } chosen ? chosen : base.LocaleCode);

    /// <param name="locale">As in "pt_BR".</param>
    public void Choose(string locale)
    {
        _forThisRun = null;
        preferences.SetString(Key, locale);
        preferences.Save();
    }
}
