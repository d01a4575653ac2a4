namespace Lightbox;

/// <summary>Says how large its object wants to be. Of several on one object the highest priority wins, value by value.</summary>
public interface IMeasured
{
    int Priority => 0;

    /// <param name="axis">0 for the width, 1 for the height; the width is settled before the height is asked for.</param>
    Measure Measure(int axis);
}
