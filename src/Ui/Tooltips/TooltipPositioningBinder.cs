using System.Numerics;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Lays a hint beside the object that it hangs on, within what the screen shows, with its arrow on the middle of that
/// object, wherever that moves. Without a veil the player may go on meanwhile, so it leaves free what he needs if it can.
/// </summary>
public sealed class TooltipPositioningBinder : UIBinderBase, ILateStep
{
    private const float ScreenMargin = 6;

    // Room for the ring round what the hint is about.
    private const float Gap = 8;

    /// <summary>What it could cover, what it is about, and what had to stay free, when it was last laid.</summary>
    private Area[] _laid = [];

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

    /// <summary>A page may still slide in while a hint comes, and a list may be scrolled. It leaves with its page as it is.</summary>
    void ILateStep.LateStep()
    {
        if (Object.Above<DialogBase>() is { DialogState.Value: >= DialogLifecycle.AnimatingOut })
            return;
        if (_laid.Length > 0 && Object.Parent?.Box is { } target && !AreNear(_laid, LookAround(target)))
            ForceBind();
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (
            IsAbout(propertyName, nameof(TooltipViewModel.VerticalPosition))
            || IsAbout(propertyName, nameof(TooltipViewModel.HasVeil))
        )
            ForceBind();
    }

    protected override void OnBind()
    {
        if (Tooltip is null || Object.Parent?.Box is not { } target)
            return;
        var own = Box!;
        _laid = LookAround(target);
        var (room, about) = (_laid[0], _laid[1]);
        own.AnchorMin = own.AnchorMax = new Vector2(0.5f);
        LayoutPass.Now(own);
        var width = Math.Min(_width ??= own.Area.Width, room.Width);
        if (!DontResize && own.Area.Width != width)
        {
            own.SetSize(0, width);
            LayoutPass.Now(own);
        }
        var size = own.Area.Size;
        var offset = Tooltip.SpawnOffset;
        var arrow = ArrowReference?.Area.Size ?? default;
        var places = new TooltipPlaces(
            room,
            about,
            needed: [.. NeededAround(target)],
            wished: [.. WishedAround(target)],
            size,
            distance: Gap + arrow.Y + offset.Y,
            offset: offset.X,
            reach: size.X / 2 - TooltipRadius - arrow.X / 2
        );
        var (side, corner, isApart) = places.Find(Tooltip.VerticalPosition);
        var middle = about.Center.X - corner.X;
        PointArrow(side, middle, size.X, isApart);
        // It grows from its arrow.
        own.Pivot = new Vector2(
            Math.Clamp(middle / size.X, 0, 1),
            side switch
            {
                TooltipVerticalPosition.Above => 0,
                TooltipVerticalPosition.Below => 1,
                _ => 0.5f,
            }
        );
        own.AnchoredPosition = corner + size * own.Pivot - about.Center;
        Tooltip.PlaceHand();
    }

    private static bool AreNear(Area[] some, Area[] others) =>
        some.Length == others.Length && some.Zip(others).All(static pair => IsNear(pair.First, pair.Second));

    private static bool IsNear(Area one, Area other) =>
        Vector2.DistanceSquared(one.Corner, other.Corner) + Vector2.DistanceSquared(one.Size, other.Size) < 0.01f;

    private void PointArrow(TooltipVerticalPosition side, float at, float width, bool isApart)
    {
        if (ArrowReference is not { } arrow)
            return;
        // Else it would point at what lies between.
        arrow.Object.Active = side != TooltipVerticalPosition.Center && !isApart;
        var isBelow = side == TooltipVerticalPosition.Below;
        var margin = TooltipRadius + arrow.Area.Width / 2;
        arrow.AnchorMin = arrow.AnchorMax = new Vector2(0, isBelow ? 1 : 0);
        arrow.Pivot = new Vector2(0.5f, 0);
        arrow.LocalEuler = new Vector3(0, 0, isBelow ? 0 : 180);
        arrow.AnchoredPosition = new Vector2(Math.Max(Math.Min(at, width - margin), margin), 0);
    }

    private Area[] LookAround(Box target) =>
        [RoomAround(target), target.Area, .. NeededAround(target), .. WishedAround(target)];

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

    private IEnumerable<Area> NeededAround(Box target) =>
        Around<BasicButtonBase>(target, static button =>
                button is { Purpose: ButtonPurpose.Main, InteractableState: InteractableState.Interactable }
                && button.Object.Above<TooltipViewModel>() is null
            )
            .Concat(Around<FreeOfHints>(target, static free => !free.IfNear));

    private IEnumerable<Area> WishedAround(Box target) => Around<FreeOfHints>(target, static free => free.IfNear);

    /// <summary>A veil keeps the player from all of it.</summary>
    private IEnumerable<Area> Around<T>(Box target, Func<T, bool> isMeant)
        where T : Component =>
        Tooltip is { HasVeil: false }
            ? Object.Above<Canvas>()!.Root.Object.Below<T>().Where(isMeant).Select(item => InSpaceOf(target, item.Box!))
            : [];

    private static Area InSpaceOf(Box target, Box other)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        other.Corners(corners);
        var (lower, upper) = (target.ToLocal(corners[0]), target.ToLocal(corners[2]));
        return Area.Between(new(lower.X, lower.Y), new(upper.X, upper.Y));
    }
}
