using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The right side of a tablet that lies, where a second screen stands beside the main one.</summary>
public sealed class SidePane : Component
{
    public const float Width = 384;

    /// <summary>Of each tablet, in units.</summary>
    private const float ShortSide = 768;

    /// <summary>What lies between both screens.</summary>
    public const float Line = 1;

    /// <summary>There is none from here.</summary>
    [Set]
    public Placement? WayBack { get; set; }

    /// <summary>Begins where the way back was.</summary>
    [Set]
    public Box? Title { get; set; }

    /// <summary>Would cover the screen beside it.</summary>
    [Set]
    public Picture? Around { get; set; }

    public static bool Exists => Display.IsTablet && Display.Width >= Display.Height;

    /// <summary>Whether there is one beside a screen that needs so much itself.</summary>
    public static bool LeavesRoomFor(float width) =>
        Exists && Display.Width * ShortSide / Display.Height - Width - Line >= width;

    /// <summary>Lays this object there, whatever place its screen would have.</summary>
    public void Take()
    {
        Object.Get<ScreenArea>()?.Enabled = false;
        (Box!.AnchorMin, Box.AnchorMax, Box.Pivot) = (new(1, 0), Vector2.One, new(1, 0.5f));
        (Box.SizeDelta, Box.AnchoredPosition) = (new(Width, 0), Vector2.Zero);
        WayBack?.Object.Active = false;
        Around?.Enabled = false;
        Title?.OffsetMin = new(-Title.OffsetMax.X, Title.OffsetMin.Y);
    }
}
