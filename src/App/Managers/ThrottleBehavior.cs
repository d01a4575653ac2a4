namespace Lexaloo.App;

/// <summary>Whether a manager's initialisation waits for its turn, and who comes after it.</summary>
public enum ThrottleBehavior
{
    None = 0,
    InOrder = 1,
    ReverseOrder = 2,
}
