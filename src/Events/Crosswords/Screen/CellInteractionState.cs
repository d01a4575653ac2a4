namespace Lexaloo.Events;

/// <summary>How a square stands to the one in which the player writes.</summary>
public enum CellInteractionState
{
    Selected = 0,

    /// <summary>In the same word.</summary>
    Highlighted = 1,
    Default = 2,
}
