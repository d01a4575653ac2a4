namespace Lexaloo.Simulation.Moves;

/// <summary>A power-up step: it acts inside a turn and is not the turn's move.</summary>
public class PartialMoveData
{
    /// <summary>Three numbers joined by "_": the second is the move's index, the third the step's index in it.</summary>
    public virtual string? Id { get; set; }

    /// <summary>The checksum of the board after the step.</summary>
    public virtual int BoardChecksum { get; set; }

    public virtual long Timestamp { get; set; }

    /// <summary>One of <see cref="PartialMoveType"/>.</summary>
    public virtual string? Type { get; set; }

    public virtual string? SubType { get; set; }
    public virtual PartialMoveMetadata? Metadata { get; set; }

    /// <summary>The ids of the boosted tiles; what is no number counts as 0. Null without any.</summary>
    public List<int>? GetBoostedTiles() =>
        Metadata?.TileIds is { } tileIds
            ?
            [
                .. tileIds
                    .Split(',', StringSplitOptions.RemoveEmptyEntries)
                    .Select(id => MoveUtils.ParseTileId(id) ?? 0),
            ]
            : null;
}
