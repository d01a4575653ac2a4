namespace Lightbox;

/// <summary>
/// Its object lies on whole pixels wherever it is moved, so that gaps between its parts don't flicker meanwhile.
/// </summary>
public sealed class Steady : Component;
