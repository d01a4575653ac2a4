namespace Lexaloo.Game;

public enum LoginState
{
    Unknown = 0,

    /// <summary>The title screen waits for the player.</summary>
    Started = 1,

    LoggedOut = 2,
    Pending = 3,

    /// <summary>The back end lets the player in no more.</summary>
    Locked = 4,

    LoggedIn = 5,
    LoggedInToFacebook = 6,
}
