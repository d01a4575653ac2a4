namespace Lightbox;

/// <summary>The colour that a gradient has at a time from 0 to 1; its alpha says nothing.</summary>
public readonly record struct GradientColorKey(float Time, Color Color);
