using System.Numerics;

namespace Lightbox.Typesetting;

/// <summary>An item's glyphs, from left to right as they are seen. Lengths are for letters of size 1.</summary>
/// <param name="Advances">For each character its share of the width; what belongs to the character before it has none.</param>
internal sealed record Piece(Item Item, ushort[] Glyphs, Vector2[] Places, float[] Advances, float Width)
{
    // Whoever looks for a place in a long text asks for all of them.
    private float[]? _edges;

    public int Start => Item.Start;
    public int End => Item.End;
    public TextStyle Style => Item.Style;
    public bool RunsLeft => Item.Level % 2 == 1;

    /// <summary>Where the caret stands before a character, from the left edge.</summary>
    public float EdgeBefore(int character)
    {
        var edge = (_edges ??= FindEdges())[Math.Clamp(character - Start, 0, Advances.Length)];
        return RunsLeft ? Width - edge : edge;
    }

    private float[] FindEdges()
    {
        var edges = new float[Advances.Length + 1];
        for (var i = 0; i < Advances.Length; i++)
            edges[i + 1] = edges[i] + Advances[i];
        return edges;
    }
}
