namespace Lightbox;

/// <param name="Command">The key for commands is held: Control, or its like.</param>
/// <param name="IsRepeat">The key has been down for a while.</param>
public readonly record struct KeyPress(Key Key, bool Shift = false, bool Command = false, bool IsRepeat = false);
