namespace Lightbox;

public enum ScaleMode
{
    /// <summary>A fixed number of pixels for each unit.</summary>
    Factor,

    /// <summary>As many as make the reference size fit the view.</summary>
    ReferenceSize,
}
