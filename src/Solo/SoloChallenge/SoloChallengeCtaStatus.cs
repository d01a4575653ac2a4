namespace Lexaloo.Solo;

/// <summary>What the button of a goal does.</summary>
public enum SoloChallengeCtaStatus
{
    Locked = 0,
    Free = 1,

    /// <summary>Another game of the sequence isn't over.</summary>
    FreeOccupied = 2,

    /// <summary>Costs tickets.</summary>
    Energy = 3,

    /// <inheritdoc cref="FreeOccupied"/>
    EnergyOccupied = 4,

    /// <summary>There is nothing more to win.</summary>
    MasteryCompleted = 5,
    Continue = 6,
}
