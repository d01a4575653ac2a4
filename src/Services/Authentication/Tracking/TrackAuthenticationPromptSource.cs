namespace Brisko.Authentication;

/// <summary>Where the player was asked to log in.</summary>
public enum TrackAuthenticationPromptSource
{
    TitleScreen = 0,
    SettingsPage = 1,
    FriendsList = 2,
    Inbox = 3,
    Interstitial = 4,
    LevelLeaderboard = 5,
    Ftue = 6,
    Reauthentication = 7,
}
