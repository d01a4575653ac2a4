namespace Lightbox;

/// <summary>A distance for each side of a rectangle.</summary>
[Written("one number, or four: left, top, right, bottom")]
public readonly record struct Edges(float Left, float Top, float Right, float Bottom);
