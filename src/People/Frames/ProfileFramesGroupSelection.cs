namespace Lexaloo.People;

/// <summary>Which frames the player looks at.</summary>
public enum ProfileFramesGroupSelection
{
    All = 0,
    Owned = 1,
    ToEarn = 2,
}
