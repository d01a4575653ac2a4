namespace Lightbox;

/// <summary>Looks like a <see cref="Label"/>, for code that tells several texts on one object apart by their class.</summary>
public class PlainLabel : TextGraphic;
