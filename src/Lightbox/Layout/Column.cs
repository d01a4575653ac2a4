namespace Lightbox;

/// <summary>Places its children one below the other, the first at the top.</summary>
public class Column() : LinearGroup(along: 1);
