using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Lays a hint beside the object that it hangs on, within what the screen shows, with its arrow on the middle of that
/// object, wherever that moves.
/// </summary>
public sealed class TooltipPositioningBinder : UIBinderBase, ILateStep
{
    private const float ScreenMargin = 6;

    // Room for the ring round what the hint is about.
    private const float Gap = 8;

    /// <summary>What it could cover, and what it is about, when it was last laid.</summary>
    private (Area Room, Area About)? _laid;

    /// <summary>Its own, where there is room for that. The window may be wider later.</summary>
    private float? _width;

    /// <summary>Points up when the hint lies below.</summary>
    [Set]
    public Box? ArrowReference { get; set; }

    /// <summary>The arrow keeps this far from the corners.</summary>
    [Set]
    public float TooltipRadius { get; set; } = 5;

    [Set]
    public bool DontResize { get; set; }

    protected internal override bool NeedsBindEvents => false;

    private TooltipViewModel? Tooltip => HostViewModel as TooltipViewModel;

    /// <summary>A page may still slide in while a hint comes, and a list may be scrolled.</summary>
    void ILateStep.LateStep()
    {
        if (_laid is { } laid && Object.Parent?.Box is { } target && !IsNear(laid, (RoomAround(target), target.Area)))
            ForceBind();
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (IsAbout(propertyName, nameof(TooltipViewModel.VerticalPosition)))
            ForceBind();
    }

    protected override void OnBind()
    {
        if (Tooltip is null || Object.Parent?.Box is not { } target)
            return;
        var own = Box!;
        var room = RoomAround(target);
        own.AnchorMin = own.AnchorMax = new Vector2(0.5f);
        LayoutPass.Now(own);
        var width = Math.Min(_width ??= own.Area.Width, room.Width);
        if (!DontResize && own.Area.Width != width)
        {
            own.SetSize(0, width);
            LayoutPass.Now(own);
        }
        var size = own.Area.Size;
        var about = target.Area;
        _laid = (room, about);
        var offset = Tooltip.SpawnOffset;
        var distance = Gap + (ArrowReference?.Area.Height ?? 0) + offset.Y;
        var side = Tooltip.VerticalPosition;
        if (side != TooltipVerticalPosition.Above && Bottom(side) < room.Y)
            side = TooltipVerticalPosition.Above;
        else if (side == TooltipVerticalPosition.Above && Bottom(side) + size.Y > room.Top)
            side = TooltipVerticalPosition.Below;

        var left = about.Center.X + offset.X - size.X / 2;
        left = Math.Max(Math.Min(left, room.Right - size.X), room.X);
        PointArrow(side, about.Center.X - left, size.X);
        // It grows from its arrow.
        own.Pivot = new Vector2(
            Math.Clamp((about.Center.X - left) / size.X, 0, 1),
            side switch
            {
                TooltipVerticalPosition.Above => 0,
                TooltipVerticalPosition.Below => 1,
                _ => 0.5f,
            }
        );
        own.AnchoredPosition = new Vector2(left, Bottom(side)) + size * own.Pivot - about.Center;
        Tooltip.PlaceHand();

        float Bottom(TooltipVerticalPosition at) =>
            at switch
            {
                TooltipVerticalPosition.Above => about.Top + distance,
                TooltipVerticalPosition.Below => about.Y - distance - size.Y,
                _ => about.Center.Y - size.Y / 2,
            };
    }

    private static bool IsNear((Area Room, Area About) one, (Area Room, Area About) other) =>
        IsNear(one.Room, other.Room) && IsNear(one.About, other.About);

    private static bool IsNear(Area one, Area other) =>
        Vector2.DistanceSquared(one.Corner, other.Corner) + Vector2.DistanceSquared(one.Size, other.Size) < 0.01f;

    private void PointArrow(TooltipVerticalPosition side, float at, float width)
    {
        if (ArrowReference is not { } arrow)
            return;
        arrow.Object.Active = side != TooltipVerticalPosition.Center;
        var isBelow = side == TooltipVerticalPosition.Below;
        var margin = TooltipRadius + arrow.Area.Width / 2;
        arrow.AnchorMin = arrow.AnchorMax = new Vector2(0, isBelow ? 1 : 0);
        arrow.Pivot = new Vector2(0.5f, 0);
        arrow.LocalEuler = new Vector3(0, 0, isBelow ? 0 : 180);
        arrow.AnchoredPosition = new Vector2(Math.Max(Math.Min(at, width - margin), margin), 0);
    }

    /// <summary>What a hint may cover, in the space of a box.</summary>
    private Area RoomAround(Box target)
    {
        var room = InSpaceOf(target, Object.Above<SafeArea>()?.Box ?? Object.Above<Canvas>()!.Root.Box!);
        // Beside a screen is nothing, or another one that would cover the hint.
        if (Object.Above<ScreenArea>() is { } screen)
            room = room.Within(InSpaceOf(target, screen.Box!));
        var margin = new Vector2(ScreenMargin);
        return new(room.Corner + margin, room.Size - 2 * margin);
    }

    private static Area InSpaceOf(Box target, Box other)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        other.Corners(corners);
        var (lower, upper) = (target.ToLocal(corners[0]), target.ToLocal(corners[2]));
        return Area.Between(new(lower.X, lower.Y), new(upper.X, upper.Y));
    }
}
