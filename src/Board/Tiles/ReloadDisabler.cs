namespace Lexaloo.Board;

/// <summary>Why the rack isn't dealt anew.</summary>
[Flags]
public enum ReloadDisabler
{
    None = 0,

    /// <summary>The board screen is busy with something else.</summary>
    UIState = 2,

    SimulationState = 4,

    /// <summary>It shows the player's tiles already.</summary>
    RackClean = 8,
}
