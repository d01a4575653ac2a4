namespace Lightbox.Typesetting;

/// <summary>Where a caret stands: before a character.</summary>
/// <param name="IsAtLineEnd">At the end of a line, although the character begins the next one.</param>
internal readonly record struct CaretPlace(int Character, bool IsAtLineEnd = false);
