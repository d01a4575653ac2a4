namespace Lightbox.Typesetting;

/// <summary>A text that was set, and for what.</summary>
internal readonly record struct SetText(TextKey Key, TextFrame Frame, TextLayout? Layout);
