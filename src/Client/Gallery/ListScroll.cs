/*
 * Turns drags and wheel steps into a shift of the list, divided by the canvas's scale so that
 * pixels of the pointer become units of the layout.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Moves a list up and down within its window, by finger or wheel.</summary>
public sealed class ListScroll : Component, IDrag, IScrolled
{
    [Set]
    public Box? List { get; set; }

    public void OnDrag(PointerEvent e) => Move(e.Delta.Y / Object.Above<Canvas>()!.Root.Scale);

    public void OnScroll(PointerEvent e) => Move(-e.Wheel.Y / Object.Above<Canvas>()!.Root.Scale);

    private void Move(float up)
    {
        if (!List.IsAlive())
            return;
        // A list of 900 in a window of 600 moves between 0 and 300, and one shorter than its
        // window stays at 0.
        var most = MathF.Max(List.Area.Height - Box!.Area.Height, 0);
        List.AnchoredPosition = new Vector2(0, Math.Clamp(List.AnchoredPosition.Y + up, 0, most));
    }
}
