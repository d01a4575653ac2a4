namespace Lexaloo.Game;

public enum CurrentUserType
{
    Unknown = 0,

    /// <summary>Has not played a move yet.</summary>
    New = 1,

    Current = 2,

    /// <summary>Has not played for long.</summary>
    Lapser = 3,
}
