namespace Lightbox;

/// <summary>A <see cref="PlainLabel"/> that stands in the world instead of on a screen.</summary>
public class PlainWorldLabel : TextGraphic;
