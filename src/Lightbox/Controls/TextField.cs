namespace Lightbox;

/// <summary>The usual field of a screen, with a <see cref="Label"/> for its text.</summary>
public class TextField : TextInput;
