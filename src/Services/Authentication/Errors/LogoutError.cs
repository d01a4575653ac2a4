namespace Brisko.Authentication;

/// <summary>Why nobody was logged out.</summary>
public enum LogoutError
{
    Unknown = 0,
    Preconditions = 1,
    NotLoggedIn = 2,
}
