namespace Lightbox;

/// <summary>What a material does with the pixels of its graphics.</summary>
public enum Shader
{
    Plain,

    /// <summary>
    /// Greys become colours: "_DarkColor", "_MidColor" and "_LightColor" stand at the greys that "_GrayScaleRange"
    /// names. "_PatternTex" is laid over each upright rectangle of the mesh; "_Color" takes the place of the graphic's
    /// own colour.
    /// </summary>
    Recolour,
}
