namespace Lightbox;

/// <summary>What a <see cref="Motion"/> changes.</summary>
public enum MotionKind
{
    /// <summary>The anchored position of a box, the world position of anything else.</summary>
    Move,
    LocalMove,
    Turn,
    Scale,
    Size,
    Fade,
    Color,
    Fill,
}
