namespace Lightbox;

/// <summary>The usual text of a screen.</summary>
public class Label : TextGraphic;
