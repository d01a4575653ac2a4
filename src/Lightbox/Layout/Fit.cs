namespace Lightbox;

public enum Fit
{
    /// <summary>The size stays as it is set.</summary>
    Free,
    Min,
    Preferred,
}
