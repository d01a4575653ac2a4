namespace Lightbox;

/// <summary>
/// Its object keeps a scale of its own, so that what is <see cref="Baked"/> below is painted for that one at once.
/// </summary>
public sealed class Zoomed : Component;
