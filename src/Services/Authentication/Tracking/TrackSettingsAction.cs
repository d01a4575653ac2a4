namespace Brisko.Authentication;

public enum TrackSettingsAction
{
    Logout = 0,
    FacebookDisconnect = 1,
    EmailVerify = 2,
    EmailUpdate = 3,
    PasswordChange = 4,
    EmailAttribute = 5,
}
