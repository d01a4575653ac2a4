namespace Lightbox;

/// <summary>What submits a text of several lines; every other enter key begins a line.</summary>
public enum SubmitKey
{
    None,

    /// <summary>Together with Shift it begins a line.</summary>
    Enter,
    CommandEnter,
}
