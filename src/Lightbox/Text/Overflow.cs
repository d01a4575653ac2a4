namespace Lightbox;

/// <summary>What happens to a text that is larger than its box, at its smallest size.</summary>
public enum Overflow
{
    /// <summary>It is cut, and an ellipsis says so.</summary>
    Ellipsis,

    /// <summary>It is shown whole, across the box's edges.</summary>
    Show,
}
