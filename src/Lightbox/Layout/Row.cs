namespace Lightbox;

/// <summary>Places its children side by side, the first on the left.</summary>
public class Row() : LinearGroup(along: 0);
