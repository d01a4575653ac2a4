namespace Lightbox;

[Flags]
public enum Axes
{
    None = 0,
    Horizontal = 1,
    Vertical = 2,
    Both = Horizontal | Vertical,
}

internal static class AxesExtensions
{
    public static bool Includes(this Axes axes, int axis) => ((int)axes & (1 << axis)) != 0;
}
