namespace Lightbox;

public enum PictureShape
{
    /// <summary>Stretched to the box.</summary>
    Simple,

    /// <summary>The sprite's borders keep their size; only what lies between is stretched.</summary>
    Sliced,

    /// <summary>A share of the picture, as <see cref="Picture.Fill"/> says.</summary>
    Filled,
}
