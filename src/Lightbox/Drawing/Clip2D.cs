namespace Lightbox;

/// <summary>Shows and lets touch what lies below its object only within the object's box.</summary>
public sealed class Clip2D : Component;
