namespace Lexaloo.Goals;

/// <summary>What a collection says of itself.</summary>
public enum CollectionsHeaderStates
{
    /// <summary>How long it runs.</summary>
    Expiring = 0,

    /// <summary>It is over, and the player has all of it.</summary>
    Complete = 1,
    Expired = 2,
}
