namespace Lexaloo.App;

/// <summary>What lies between a dialog and the screen behind it.</summary>
public enum BlockerVariant
{
    Dark = 0,
    Light = 1,
    Transparent = 2,
    None = 3,
}
