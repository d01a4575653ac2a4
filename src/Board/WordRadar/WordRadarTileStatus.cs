namespace Lexaloo.Board;

/// <summary>What the radar says of a square.</summary>
public enum WordRadarTileStatus
{
    /// <summary>Some word would put a tile there.</summary>
    Enabled = 0,

    /// <summary>One of the best words would.</summary>
    EnabledPlus = 1,
    Disabled = 2,
}
