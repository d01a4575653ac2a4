namespace Lexaloo.Ui;

/// <summary>What of a carousel is smaller while it is away from its page.</summary>
public enum ScaleType
{
    None,
    ScaleWholeContent,

    /// <summary>Each page for itself: only the one that is seen has its full size.</summary>
    ScaleComponents,
}
