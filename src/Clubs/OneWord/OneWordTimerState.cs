namespace Lexaloo.Clubs;

/// <summary>How much of the player's time for his word is over.</summary>
public enum OneWordTimerState
{
    NoTimerAlert = 0,

    /// <summary>Half of it.</summary>
    HalfwayTimerAlert = 1,

    /// <summary>Three quarters.</summary>
    EndingSoonTimerAlert = 2,
}
