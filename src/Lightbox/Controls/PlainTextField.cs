namespace Lightbox;

/// <summary>Works like a <see cref="TextField"/>, for code that tells several on one object apart by their class.</summary>
public class PlainTextField : TextInput;
