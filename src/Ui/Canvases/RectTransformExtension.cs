using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

public static class RectTransformExtension
{
    /// <summary>The box turns and grows about another point, and stays where it is.</summary>
    public static void SetPivotKeepPosition(this Box transform, Vector2 pivot)
    {
        var (min, max) = (transform.OffsetMin, transform.OffsetMax);
        transform.Pivot = pivot;
        (transform.OffsetMin, transform.OffsetMax) = (min, max);
    }
}
