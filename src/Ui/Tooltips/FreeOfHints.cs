using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The player needs its object while he reads a hint, which leaves it free like a main button.</summary>
public sealed class FreeOfHints : Component
{
    /// <summary>No hint leaves the side of what it is about for this one.</summary>
    [Set]
    public bool IfNear { get; set; }
}
