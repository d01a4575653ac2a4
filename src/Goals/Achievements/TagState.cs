namespace Lexaloo.Goals;

/// <summary>What the corner of an achievement's card says.</summary>
public enum TagState
{
    New = 0,

    /// <summary>Nobody can get further with it.</summary>
    Legacy = 1,

    /// <summary>It counts all games ever.</summary>
    Lifetime = 2,
    None = 3,
}
