namespace Lexaloo.Board;

/// <summary>How a player comes into a dialog.</summary>
public sealed class PlayerTargeting
{
    /// <summary>Lies where the player is to be in the end.</summary>
    [Set]
    public Placement? Target { get; set; }

    /// <summary>Where, and how large, the player begins.</summary>
    [Set]
    public Placement? StartPosition { get; set; }

    /// <summary>The player's name, and what belongs to it.</summary>
    [Set]
    public Group? TextGroup { get; set; }
}
