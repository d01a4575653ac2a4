namespace Lexaloo.Wire;

public enum WordWheelDifficulty
{
    /// <summary>The first wheel of an event.</summary>
    Tutorial = 0,
    Easy = 1,
    Medium = 2,
    Hard = 3,
}
