namespace Lexaloo.Simulation.Moves;

/// <summary>The tiles of a power-up step, as ids that are each followed by a comma.</summary>
public class PartialMoveMetadata
{
    public virtual string? TileIds { get; set; }

    /// <summary>The tiles drawn in exchange.</summary>
    public virtual string? NewTileIds { get; set; }
}
