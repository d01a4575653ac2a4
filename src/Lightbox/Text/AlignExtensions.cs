namespace Lightbox;

internal static class AlignExtensions
{
    /// <summary>The share of the free width that lies to the left.</summary>
    public static float FromLeft(this Align align) =>
        align switch
        {
            Align.Left or Align.TopLeft or Align.BottomLeft => 0,
            Align.Right or Align.TopRight or Align.BottomRight => 1,
            _ => 0.5f,
        };

    /// <summary>The share of the free height that lies above.</summary>
    public static float FromTop(this Align align) =>
        align switch
        {
            Align.Top or Align.TopLeft or Align.TopRight => 0,
            Align.Bottom or Align.BottomLeft or Align.BottomRight => 1,
            _ => 0.5f,
        };
}
