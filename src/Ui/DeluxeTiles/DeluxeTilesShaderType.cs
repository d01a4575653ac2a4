namespace Lexaloo.Ui;

/// <summary>How a layer of a moving tile follows when the tile is carried around.</summary>
public enum DeluxeTilesShaderType
{
    None,

    /// <summary>Its rear end stays behind.</summary>
    Smear,

    /// <summary>Its upper end sways after it.</summary>
    Jiggle,

    /// <summary>It slops from side to side, and rises while it does.</summary>
    Liquid,
}
