namespace Lightbox;

/// <summary>A <see cref="Label"/> that stands in the world instead of on a screen.</summary>
public class WorldLabel : TextGraphic;
