using Brisko.Core.Util;

namespace Lexaloo.Game;

/// <summary>Whether the game may tell the player something while he looks elsewhere. He allows it for this device.</summary>
public sealed class BriskoPushNotification(INotificationPlatform platform, PreferencesBase preferences)
{
    private const string AllowedKey = "notices_allowed";

    /// <summary>Without it there is nothing to ask the player for.</summary>
    public bool AreSupported => platform.HasNotices;

    public bool AreAllowed
    {
        get => preferences.GetInt(AllowedKey) != 0;
        set
        {
            preferences.SetInt(AllowedKey, value ? 1 : 0);
            preferences.Save();
        }
    }

    public bool AreNotificationsEnabled => AreSupported && AreAllowed;

    /// <summary>Whether the desktop tells him now what others do, so that the game needn't.</summary>
    public bool AreInUse => AreNotificationsEnabled && !platform.IsInFront;
}
