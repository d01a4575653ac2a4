/*
 * Maps place names, in upper or lower case, to the two anchors that ObjectAttributes gives a box
 * or takes the middle of as a pivot. Names whose anchors are one point leave the box its own size;
 * the stretch names part them along one axis, and fill along both.
 */
using System.Numerics;

namespace Lightbox.Templates;

/// <summary>The names for where a box is held in the one above.</summary>
internal static class Anchors
{
    /// <summary>Lower left and upper right anchor.</summary>
    public static readonly IReadOnlyDictionary<string, (Vector2 Min, Vector2 Max)> Named = new Dictionary<
        string,
        (Vector2, Vector2)
    >(StringComparer.OrdinalIgnoreCase)
    {
        // Shares of the box above, with y counted upwards, so 1 is its top.
        ["top-left"] = At(0, 1),
        ["top"] = At(0.5f, 1),
        ["top-right"] = At(1, 1),
        ["left"] = At(0, 0.5f),
        ["center"] = At(0.5f, 0.5f),
        ["right"] = At(1, 0.5f),
        ["bottom-left"] = At(0, 0),
        ["bottom"] = At(0.5f, 0),
        ["bottom-right"] = At(1, 0),
        ["stretch-top"] = (new(0, 1), new(1, 1)),
        ["stretch-middle"] = (new(0, 0.5f), new(1, 0.5f)),
        ["stretch-bottom"] = (new(0, 0), new(1, 0)),
        ["stretch-left"] = (new(0, 0), new(0, 1)),
        ["stretch-center"] = (new(0.5f, 0), new(0.5f, 1)),
        ["stretch-right"] = (new(1, 0), new(1, 1)),
        ["fill"] = (new(0, 0), new(1, 1)),
    };

    private static (Vector2, Vector2) At(float x, float y) => (new(x, y), new(x, y));
}
